/*
 * Shows one notice with its picture and decides what its button, its picture and the back key do.
 * InitPopupbox must have stored the notice before Start reads it. Start wires the buttons at once
 * and asks for the picture, which is shown, and made pressable if there is a link, when it
 * arrives. The button serves store pages, scenes and popups, while other links are left to the
 * picture.
 */
#include "base/records/events/br_event_info.h"
#include "base/settings.h"
#include "data/player/player_state.h"
#include "data/rules/events/seen_events.h"
#include "engine/platform/web_request.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/input/input.h"
#include "framework/menu/floating_objects.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/story/bm_tutorial.h"
#include "framework/text/bctm_pro.h"
#include "screens/events/event_target.h"
#include "screens/events/scene_move_button_info.h"

namespace {

constexpr std::int32_t LaterText = 34576;
constexpr std::int32_t ToTheStoreText = 34632;

// Where the platforms' stores are found, besides this application's own pages.
constexpr std::string_view StoreAddresses[] = {"https://play.google.com/store/apps/details", "https://apps.apple.com/",
                                               "https://itunes.apple.com/", "market://", "itms-apps://"};

// Whether the address is that of an application's page in a store.
bool IsStorePage(const std::string& link)
{
    const auto& settings = Settings::Current();
    for (const std::string& page : {settings.koreanStorePage, settings.globalStorePage})
        if (!page.empty() && link.starts_with(page.substr(0, page.find('?'))))
            return true;
    return std::ranges::any_of(StoreAddresses, [&](std::string_view store) { return link.starts_with(store); });
}

} // namespace

// One notice of the server: its picture, and a way to what it is about.
class PopupBoxEvent : public PopupBoxBase {
public:
    Link<Image> image; // hidden until the picture has come
    Link<Button> btnClose, btnCloseDay, moveBtn;
    Link<BCTMPro> strBtnClose, strBtnLink;
    FIELDS_OF(PopupBoxBase, image, btnClose, btnCloseDay, moveBtn, strBtnClose, strBtnLink)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { notice = Expect<PBEvent>(boxArg)->eventInfo; }

protected:
    void Start() override
    {
        image->Object()->Show(false);
        CloseOnPress(btnClose);
        CloseOnPress(btnCloseDay, [this] { BMEvent::SaveEvent(notice->UID); });
        WireMoveButton(EventTarget::Of(*notice));
        if (BMTutorial::IsPlaying()) // when scenes leave the back key alone
            Input::BackPresses().Subscribe(this, [this] { GoBack(); });
        WebRequest::GetPicture(notice->Arg2).Subscribe(this, [this](const Ref<Texture>& picture) { ShowPicture(picture); });
    }

private:
    void WireMoveButton(const EventTarget& target)
    {
        const bool leadsToStore = IsStorePage(target.link);
        // A link outside the stores does not bring up the button by itself: with a value of 0 the
        // button is hidden, though the picture can still lead to the page.
        moveBtn->Object()->Show(leadsToStore || (target.value >= 1 && target.kind >= EventTarget::Scene));
        if (leadsToStore) {
            BMEvent::SaveEvent(notice->UID); // it asks only once a day
            btnCloseDay->Object()->Show(false);
            strBtnClose->SetStringID(LaterText);
            strBtnLink->SetStringID(ToTheStoreText);
        } else if (target.kind == EventTarget::Scene) {
            return moveBtn->Object()->Get<SceneMoveButtonInfo>()->SetMoveBtn(target.value);
        }
        // Reached for a store page, whatever its kind, and for targets that are no scene. The
        // scene mover has to go, or a press could also change the scene.
        moveBtn->Object()->Get<UIButtonMoveScene>()->Remove();
        moveBtn->OnPress().Subscribe(this, [this, leadsToStore, target] {
            leadsToStore ? CloseSelf() : BMPopupBox::ClosePopupBox("PopupboxEvent"_popup);
            // Open() prefers a link to a popup, so a link that is no store page is dropped here to
            // let the button reach its popup.
            EventTarget{leadsToStore ? target.link : "", target.kind, target.value}.Open();
        });
    }

    void ShowPicture(const Ref<Texture>& picture)
    {
        // Without a picture the image stays hidden, and the buttons work all the same.
        if (!picture)
            return;
        image->SetSprite(Sprite::FromTexture(picture));
        image->Object()->Show(true);
        const auto target = EventTarget::Of(*notice);
        // The target is captured by value, so opening it does not depend on this box, which is
        // closing.
        if (const auto button = image->Object()->Get<Button>(); button && target.HasLink())
            CloseOnPress(button, [target] { target.Open(); });
    }

    // One press undoes one thing: the floating menu closes first, then the chat shrinks, and the
    // box closes when neither was open.
    void GoBack()
    {
        if (BMUserInfo::State().flotingMenuOpen)
            BMUserInfo::State()._flotingMenuOpen.Publish(false);
        else if (!FloatingObjects::ShrinkChat())
            CloseSelf();
    }

    Ref<BREventInfo> notice;
};
COMPONENT(PopupBoxEvent)
