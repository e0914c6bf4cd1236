/*
 * Shows one notice at a time out of a list, with its picture and a button that leads on. Start
 * sorts the list before it makes the tabs, because tabs, pictures and listEvents share one index
 * from then on. A press on a tab or on the picture goes through Select, which stores the index and
 * sets the highlight, the picture and the fitting button. Meanwhile LoadPictures fills the
 * pictures slot by slot, and ShowPicture reads the slot of the chosen notice whether it has been
 * filled or not.
 */
#include "base/records/events/br_event_info.h"
#include "data/player/br_local_data.h"
#include "data/rules/events/event_arguments.h"
#include "engine/core/sort.h"
#include "engine/platform/web_request.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/events.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "screens/events/event_target.h"
#include "screens/events/scene_move_button_info.h"

namespace {

constexpr double SecondsBetweenMoves = 1;
constexpr double ScrollSeconds = 1.0 / 3;

} // namespace

// The tab of one of several notices.
class EventCombinedTab : public Component {
public:
    Link<Button> UIButton;
    Link<BCTMPro> text;
    Link<Image> selectedImage;
    Ref<Sprite> sprOddTab, sprEvenTab;
    Color chosenColor = Color::White(), idleColor = Color::White(); // of the text
    FIELDS_OF(Component, UIButton, text, selectedImage, sprOddTab, sprEvenTab, chosenColor, idleColor)

    void init(bool isOdd, std::int32_t stringID)
    {
        selectedImage->SetSprite(isOdd ? sprOddTab : sprEvenTab);
        text->SetStringID(stringID);
        // Each copy begins unhighlighted; the popup's own Select picks one later.
        Select(false);
    }

    void Select(bool on)
    {
        selectedImage->Object()->Show(on);
        text->SetColor(on ? chosenColor : idleColor);
    }
};
COMPONENT(EventCombinedTab)

// Several notices, each with its tab. A touch on the picture leafs on.
class PopupBoxEventCombined : public PopupBoxBase {
public:
    Link<Button> btnClose, moveBtn, btnMainImage;
    Link<SceneMoveButtonInfo> moveBtnScene;
    Link<EventCombinedTab> tabOrigin;
    Link<ScrollArea> scrollViewRect;
    FIELDS_OF(PopupBoxBase, btnClose, moveBtn, btnMainImage, moveBtnScene, tabOrigin, scrollViewRect)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBEventCombined>(boxArg); }

protected:
    void Start() override
    {
        // The flag is set by the press on the close button, not by the opening.
        CloseOnPress(btnClose, [] { BRLocalData::Instance().bCombinedPopupAleadyShown = true; });
        // The latest start comes first; among equal starts the higher UID does.
        SortByDescending(arg->listEvents, [](const auto& event) { return std::pair(event->tmStart, event->UID); });
        MakeTabs();
        btnMainImage->OnPress().Subscribe(this, [this] { LeafOn(); });
        // ThrottleFirst lets the first press through and drops those of the next second, so a
        // double tap opens the target once. Target is worked out at the press and so follows the
        // selection.
        moveBtn->OnPress().ThrottleFirst(SecondsBetweenMoves).Subscribe(this, [this] { Target().Open(); });
        // Nothing else starts on the way to a scene.
        Watch([way = moveBtnScene->moveBtn] { return way->IsLeading(); }).Subscribe(this, [this](bool isLeading) {
            moveBtn->SetUsable(!isLeading);
            btnMainImage->SetUsable(!isLeading);
        });
        // Without notices there is no slot in pictures or listEvents that Select could read.
        if (!tabs.empty())
            Select(0);
        Run(LoadPictures());
    }

private:
    void MakeTabs()
    {
        tabOrigin->Object()->Show(false);
        // An empty slot for each notice up front lets Select ask for a picture before the first
        // download ends.
        pictures.resize(arg->listEvents.size());
        for (const auto& event : arg->listEvents) {
            const auto tab = tabOrigin->Object()->Copy(scrollViewRect->content)->Get<EventCombinedTab>();
            const std::size_t index = tabs.size();
            tab->Object()->Show(true);
            // Index 0 is the first tab and counts as odd, index 1 as even. Arg5 holds the number
            // of the tab's text.
            tab->init(index % 2 == 0, BMEvent::ArgumentToInt(event->Arg5));
            tab->UIButton->OnPress().Subscribe(this, [this, index] { Select(index); });
            tabs.push_back(tab);
        }
    }

    void Select(std::size_t index)
    {
        selected = index;
        for (std::size_t place = 0; place < tabs.size(); ++place)
            tabs[place]->Select(place == index);
        ShowPicture();

        // Two buttons take turns. A scene goes to moveBtnScene, whose SetMoveBtn also decides
        // whether it is seen; for other targets moveBtn appears if there is a link or a value
        // other than -1.
        const EventTarget target = Target();
        const bool isScene = target.kind == EventTarget::Scene;
        moveBtn->Object()->Show(!isScene && (target.HasLink() || target.value != -1));
        if (isScene)
            moveBtnScene->SetMoveBtn(target.value);
        else
            moveBtnScene->Object()->Show(false);
    }

    void LeafOn()
    {
        if (tabs.empty())
            return;
        // The remainder wraps from the last notice to the first: of five, index 4 is followed by
        // 0.
        Select((selected + 1) % tabs.size());
        // The list runs to one of its ends, not to the tab itself. Of five tabs, index 2 gives 4
        // <= 5 and position 1, while index 3 gives 6 and position 0.
        const bool isInUpperHalf = selected * 2 <= tabs.size();
        const float from = scrollViewRect->NormalizedPosition().y;
        // An earlier scroll still under way would go on setting the position against the new one.
        scrolling.Kill();
        scrolling =
            Tween::To(this, "tabs", from, isInUpperHalf ? 1.0f : 0.0f, ScrollSeconds, [area = scrollViewRect](float share) {
                area->SetVerticalPosition(share);
            }).SetEase(Ease::Linear);
    }

    // One after another, in the order of the tabs.
    Sequence LoadPictures()
    {
        for (std::size_t index = 0; index < pictures.size(); ++index) {
            const Ref<Texture> picture = co_await NextValue(WebRequest::GetPicture(arg->listEvents[index]->Arg2));
            pictures[index] = Sprite::FromTexture(picture);
            // Runs after each download, whichever notice it was for. It redraws the chosen one, so
            // that picture appears without another press.
            ShowPicture();
        }
    }

    // While it has not come, the painting below is seen.
    void ShowPicture()
    {
        const auto image = btnMainImage->Object()->Get<Image>();
        image->SetSprite(pictures[selected]);
        image->SetEnabled(bool(pictures[selected]));
    }

    EventTarget Target() const { return EventTarget::Of(*arg->listEvents[selected]); }

    Ref<PBEventCombined> arg;
    std::vector<Link<EventCombinedTab>> tabs;
    std::vector<Ref<Sprite>> pictures; // none while one has not come
    std::size_t selected = 0;
    Tween scrolling;
};
COMPONENT(PopupBoxEventCombined)
