#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/local_settings.h"
#include "data/player/possessions/collection.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/summons/summons.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "screens/collection/world_collection_intro_ui.h"
#include "widgets/cells/scene_card_scroll_view.h"
#include "widgets/heroes/sort_filter_ui.h"
#include "widgets/heroes/unit_long_profile_scroll_view.h"

// Also the book type of the table's rows.
ENUM(STATE_CATEGORY, HERO = 0, VILLAIN = 1, RELIC = 2)

namespace {

constexpr std::int32_t ComingSoonText = 7631;
constexpr double RedrawLullSeconds = 0.1;
constexpr double FocusSeconds = 0.5;

Ref<BRUnitInfo> SampleHero(std::int32_t unitID)
{
    const auto hero = BMUnit::FullyGrownHero(unitID);
    const bool isMissing = BMUnit::CheckUnitHero(unitID) && !BMUserInfo::HasEverOwned(unitID);
    hero->UID = ToInt(isMissing ? BRUnitInfo::ETYPE::NONE : BRUnitInfo::ETYPE::TEMP);
    return hero;
}

} // namespace

// The collection book: all heroes, villains and scene cards, fully grown. Heroes that the player has never owned are grey.
class WorldCollectionBookSceneInit : public BaseScene {
public:
    Link<Button> backSceneBtn;
    Link<Toggle> heroToggle, villainToggle, relicToggle;
    Link<SceneObject> focusItem; // slides under the chosen tab
    Link<UnitLongProfileScrollView> scrollViewUnitProfile;
    Link<SceneCardScrollView> scrollViewSceneCard;
    Link<SceneObject> emptyNote;
    Link<WorldCollectionIntroUI> introInfo;
    Link<SceneObject> book; // all that the intro covers
    Link<SortFilterUI> filterObj;
    Link<Button> sortFilterBtn;
    FIELDS_OF(BaseScene, backSceneBtn, heroToggle, villainToggle, relicToggle, focusItem, scrollViewUnitProfile,
              scrollViewSceneCard, emptyNote, introInfo, book, filterObj, sortFilterBtn)

protected:
    void Start() override
    {
        SetBackPressKey();
        backSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        filterObj->Init(SortFilterUI::CollectionBook);
        filterObj->SlideBy(sortFilterBtn);
        WireTabs();
        WireLists();

        introInfo->heroBtn->OnPress().Subscribe(this, [this] { OpenBook(heroToggle); });
        introInfo->relicBtn->OnPress().Subscribe(this, [this] { OpenBook(relicToggle); });
        introInfo->villianBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(ComingSoonText)); });
    }

    void Destroyed() override { BMUserInfo::SaveUserLocalInfo(); }

    bool CloseOwnPanel() override { return filterObj->Close(); }

private:
    void WireTabs()
    {
        using enum STATE_CATEGORY;
        for (const auto& [tab, category] : {std::pair(heroToggle, HERO), {villainToggle, VILLAIN}, {relicToggle, RELIC}})
            tab->OnSwitchedOn().Subscribe(this, [this, tab, category] { ChangeTab(*tab, category); });
    }

    void WireLists()
    {
        scrollViewUnitProfile->OnItemSelect().Subscribe(this, [](Link<UnitProfileLong> card) {
            const auto arg = Ref<PBCollectionUnitDetail>::Make();
            arg->unitID = card->unitInfo->ID;
            BMPopupBox::ShowPopupBox(arg);
        });
        scrollViewSceneCard->OnItemSelect().Subscribe(this, [](Link<SceneCardProfile> card) {
            const auto arg = Ref<PBCollectionSceneCardDetail>::Make();
            arg->sceneCard = card->info;
            BMPopupBox::ShowPopupBox(arg);
        });
        state.AsSignal().Merge(filterObj->OnToggleChange().AsSignal()).Debounce(RedrawLullSeconds).Subscribe(this, [this] {
            UpdateList();
        });
    }

    void OpenBook(Link<Toggle> tab)
    {
        introInfo->Object()->Show(false);
        book->Show(true);
        tab->SetOn(true);
    }

    void ChangeTab(const Toggle& tab, STATE_CATEGORY category)
    {
        Tween::KillAllOn(focusItem.Get());
        Tweens::MoveX(focusItem, tab.Object()->transform.AnchoredPosition().x, FocusSeconds).SetEase(Ease::OutBack);
        state.Set(category);
        filterObj->SetVisibleFilter(false);
    }

    void UpdateList()
    {
        const bool showsCards = state.Value() == STATE_CATEGORY::RELIC;
        sortFilterBtn->Object()->Show(!showsCards);
        scrollViewUnitProfile->Object()->Show(!showsCards);
        scrollViewSceneCard->Object()->Show(showsCards);

        std::vector<Ref<BRUnitInfo>> heroes;
        std::vector<Ref<BRSceneCard>> cards;
        for (const auto& entry : BMResource::GetCollectionBookInfo(ToInt(state.Value())))
            showsCards ? cards.push_back(BMUnit::FullyGrownSceneCard(entry->ResourceType2))
                       : heroes.push_back(SampleHero(entry->ResourceType2));
        heroes = BMUnit::GetSortUnitFilter(std::move(heroes), filterObj->Choices());
        emptyNote->Show(heroes.empty() && cards.empty());
        scrollViewSceneCard->SetItemList(std::move(cards));
        scrollViewUnitProfile->SetItemList(std::move(heroes));
        scrollViewUnitProfile->SetGrayScaleNoneUID();
        scrollViewUnitProfile->ScrollToStart();
    }

    Reactive<STATE_CATEGORY> state{STATE_CATEGORY::HERO};
};
COMPONENT(WorldCollectionBookSceneInit)
