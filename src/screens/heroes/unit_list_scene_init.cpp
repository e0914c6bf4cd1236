#include "base/records/heroes/br_unit_info.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "widgets/heroes/sort_filter_ui.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

namespace {

constexpr double FilterLullSeconds = 0.1;
constexpr int MostFramesToScrollBack = 60;

} // namespace

// All the player's heroes. The order on show is the one in which the detail screen pages.
class UnitListSceneInit : public BaseScene {
public:
    Link<Button> BackSceneBtn;
    Link<UnitLongProfileScrollView> longProfileScrollView;
    Link<SortFilterUI> filterObj;
    Link<Button> sortFilterBtn;
    Link<Button> awakenPassiveBtn; // optional
    Link<SceneObject> emptyListObj;
    FIELDS_OF(BaseScene, BackSceneBtn, longProfileScrollView, filterObj, sortFilterBtn, awakenPassiveBtn, emptyListObj)

    void UpdateUI()
    {
        auto shown = BMUnit::GetSortUnitFilter(BMUserInfo::GetUnitList(), filterObj->Choices());
        auto& order = BMUserInfo::State().SortUnitInfo;
        order.clear();
        for (const auto& hero : shown)
            order.push_back(hero->UID);
        emptyListObj->Show(shown.empty());
        longProfileScrollView->SetLongItemList(std::move(shown));
        returning = Run(ScrollBackTo(std::exchange(BMScene::OwnArg<SAHeroList>()->depth, 0.0f)));
    }
    METHODS(UpdateUI)

protected:
    void Start() override
    {
        BMUserInfo::ResetSortUnit(/*change=*/true);
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        longProfileScrollView->OnItemSelect().Subscribe(this, [this](Link<UnitProfileLong> card) {
            NoteDepth();
            BMUserInfo::State().SelectUnitUID = card->unitInfo->UID;
            BMScene::LoadScene(SceneType::EUnitDetail);
        });

        filterObj->SlideBy(sortFilterBtn);
        filterObj->OnToggleChange().Debounce(FilterLullSeconds).Subscribe(this, [this] { UpdateUI(); });
        // The same heroes once more: the player stays where he was.
        GameServer::OnLogin().Subscribe(this, [this] {
            NoteDepth();
            UpdateUI();
        });
        filterObj->Init(SortFilterUI::HeroList);

        if (awakenPassiveBtn)
            awakenPassiveBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox("PopupBoxAwakenPassive"_popup); });
    }

    bool CloseOwnPanel() override { return filterObj->Close(); }
    bool ClosesPanelFirst() const override { return true; }

    void Destroyed() override { BMUserInfo::SaveUserLocalInfo(); }

private:
    void NoteDepth() const { BMScene::OwnArg<SAHeroList>()->depth = longProfileScrollView->scrollRect->ContentPosition().y; }

    // Further cards are made as the end of the list comes into sight.
    Sequence ScrollBackTo(float depth)
    {
        const auto area = longProfileScrollView->scrollRect;
        for (int frame = 0; frame < MostFramesToScrollBack && area->ContentPosition().y < depth && !area->IsDragged(); ++frame) {
            area->SetContentPosition({area->ContentPosition().x, depth});
            co_await NextFrame();
        }
    }

    RunSlot returning;
};
COMPONENT(UnitListSceneInit)

// Narrows its object while the sort and filter panel stands beside it, so that the panel hides nothing.
class UnitListScrollViewSizingAnimation : public Component {
public:
    Link<SortFilterUI> filterObj;
    FIELDS_OF(Component, filterObj)

protected:
    void Start() override
    {
        filterObj->OnVisible().Subscribe(this, [this, origin = Object()->transform.OffsetMax()](bool isOpen) {
            Transform& place = Object()->transform;
            place.SetOffsets(place.OffsetMin(), {isOpen ? -filterObj->Object()->transform.Width() : origin.x, origin.y});
        });
    }
};
COMPONENT(UnitListScrollViewSizingAnimation)
