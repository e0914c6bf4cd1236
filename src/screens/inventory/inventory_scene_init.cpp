/*
 * Runs the inventory screen, where the selected tab decides which items are listed, which filter
 * panel applies and which buttons are seen. Changes of tab, filter, side panel and server data
 * lead to UpdateList, which takes the tab's items afresh, filters them, lets an open side panel
 * narrow them and hands the rest to the list. Start wires the filters and wearers first, then the
 * tabs, whose wiring shows the opening tab. The tab is also kept in the scene argument, from which
 * Start reads it.
 */
#include "screens/inventory/inventory_scene_init.h"

#include "base/colors.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/rules/events/locks.h"
#include "engine/core/sort.h"
#include "engine/core/text_id.h"
#include "framework/popup_args/accessories.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/accessories.h"
#include "net/game_server/blacksmith.h"
#include "net/game_server/heroes.h"
#include "net/game_server/items.h"
#include "net/game_server/recall.h"
#include "net/game_server/scene_cards.h"

COMPONENT(InventorySceneInit)

namespace {

constexpr std::int32_t FilterActiveText = 33877;
constexpr std::int32_t NoFilterText = 33878;
constexpr std::int32_t WearersShownText = 33977;
constexpr std::int32_t WearersHiddenText = 33978;

constexpr double FilterRestSeconds = 0.1;
constexpr std::string_view FullColor = "#ff002B";

} // namespace

void InventorySceneInit::Start()
{
    BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
    dimensionShopBtn->OnPress().Subscribe(this, [this] { doors.ToSummons(EDimensionGachaTabItemType::Shop); });
    SetBackPressKey();
    WireFilters();
    WireWearers();
    WireTabs();
    FollowReplies();
    AskAboutPendingRoll();
}

void InventorySceneInit::Destroyed()
{
    // Filter flags and the choice about wearers are changed in memory while the screen is open,
    // and the local data is saved here on leaving.
    BMUserInfo::SaveUserLocalInfo();
}

// In the order of ETAP_TYPE.
std::array<Link<Button>, 7> InventorySceneInit::TabButtons() const
{
    return {heroPieceBtn, weaponBtn, artipactBtn, etcBtn, relicBtn, accessoryBtn, exclusiveLookItemBtn};
}

std::array<Link<InventoryFilterUI>, 3> InventorySceneInit::FilterPanels() const
{
    return {weaponSortFilterUI, scenecardFilterUI, accessoryFilterUI};
}

void InventorySceneInit::WireTabs()
{
    exclusiveLookItemBtn->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::ExclusiveLooks));
    // The place in the array becomes the tab's value, so a button out of order would open another
    // tab.
    for (std::int32_t place = 0; const auto& button : TabButtons()) {
        const auto tab = static_cast<ETAP_TYPE>(place++);
        button->OnPress().Subscribe(this, [this, tab] { SetEnableTab(tab); });
        selectTab.Subscribe(this, [button, tab](ETAP_TYPE selected) { button->SetUsable(tab != selected); });
    }
    // Set before ShowTab is subscribed, so that the list is first built for the tab in the
    // argument and not for the default one.
    selectTab.Set(BMScene::OwnArg<SAInventory>()->tab);
    selectTab.Subscribe(this, [this] { ShowTab(); });
    // Skips the value that a new subscriber gets at once, as ShowTab has already built the list.
    isSideOpen.Skip(1).Subscribe(this, [this] {
        UpdateVisibleEquipedHeroButton();
        UpdateList();
    });
}

void InventorySceneInit::WireFilters()
{
    // ShowTab hides this button whenever filterPanel is none, so a press finds a panel.
    sortFilterBtn->OnPress().Subscribe(this, [this] { filterPanel->SetVisible(!filterPanel->Visible()); });
    for (const auto& panel : FilterPanels()) {
        // Waits until the toggles have rested for 0.1 seconds, so three quick presses cost one
        // rebuild.
        panel->OnToggleChange().Debounce(FilterRestSeconds).Subscribe(this, [this] {
            list->ScrollToTop();
            UpdateList();
        });
    }
}

void InventorySceneInit::WireWearers()
{
    // The record is made when none is saved, unless the feature is off. Without a record the
    // button stays hidden.
    if (!BMEvent::CheckSystemFunctionOff(SystemFunction::WearersInTheInventory) &&
        !BMUserInfo::GetInventoryEquipedHeroVisibleData())
        BMUserInfo::SetInventoryEquipedHeroVisibleData(Ref<InventoryEquipedHeroVisibleData>::Make());

    visibleEquipedHeroBtn->OnPress().Subscribe(this, [this] {
        // The tab names the flag through a pointer to member, so each tab can have its own choice
        // in one record. The button is hidden for tabs without such a flag.
        if (const auto choice = BMUserInfo::GetInventoryEquipedHeroVisibleData())
            (*choice).*Tab().showsWearers ^= true;
        list->artifactScrollView->UpdateEquipHeroVisible();
        list->sceneCardScrollView->UpdateEquipHeroVisible();
        list->accessoryScrollView->UpdateEquipHeroVisible();
        UpdateVisibleEquipedHeroButton();
    });
}

void InventorySceneInit::FollowReplies()
{
    // Subscribes the same rebuild to each reply passed in.
    const auto rebuildOn = [this](const auto&... replies) { (replies.Subscribe(this, [this] { UpdateList(); }), ...); };
    rebuildOn(GameServer::OnItemSell(), GameServer::OnArtifactSellAck(), GameServer::OnSceneCardSellAck(),
              GameServer::OnAccessorySellAck());
    rebuildOn(GameServer::OnPieceDecomposition(), GameServer::OnDecomItemRandomBoxAck(), GameServer::OnGetSelectBoxRewardAck());
    rebuildOn(GameServer::OnUnitRecallAck(), GameServer::OnUnitDetailUpdateObservable());
    rebuildOn(GameServer::OnArtifactLvUp(), GameServer::OnArtifactOptionEnhanceAck(), GameServer::OnAccessoryStatChangeFixAck());
    rebuildOn(GameServer::OnArtifactChangeLockAck(), GameServer::OnSceneCardChangeLockAck(),
              GameServer::OnAccessoryChangeLockAck());
    rebuildOn(GameServer::OnItemRefreshList());
    GameServer::OnItemUpGrade().Subscribe(this, [this] { ShowGradedUpLooks(); });

    // The rebuild waits one frame, while the subscription below notes the new UID at once. The UID
    // is therefore in the set when the cells are made and marked.
    rebuildOn(GameServer::OnAccessoryComposeAck().DelayFrames(1));
    GameServer::OnAccessoryComposeAck().NotNone().Subscribe(
        this, [this](const Ref<BRAccessoryInfo>& fused) { accessoryFusionResult.insert(fused->UID); });
    // The tabs are wired before this, so cells may exist already; StartWith marks those too.
    list->OnCellsMade().StartWith().Subscribe(this, [this] { MarkFusionResults(); });

    OnNewRecords().Subscribe(this, [this] {
        UpdateList();
        BMPopupBox::CloseAllPopupBox();
    });
}

void InventorySceneInit::AskAboutPendingRoll()
{
    if (!BMUserInfo::CheckAccessoryStatChangeFix())
        return;
    const auto roll = Ref<PBAccessoryStatChangeFix>::Make();
    // The rolled record comes first, because its UID finds the accessory as it was before.
    roll->afterAccessoryInfo = BMUserInfo::State().lastAccessoryResult.Clone();
    roll->beforeAccessoryInfo = BMUserInfo::GetAccessoryInfo(roll->afterAccessoryInfo->UID);
    BMPopupBox::ShowPopupBox(roll);
}

void InventorySceneInit::SetEnableTab(ETAP_TYPE tab)
{
    if (tab == GetTabType())
        return;
    // The order matters: filterPanel still belongs to the old tab here, and ShowTab replaces it.
    // Closing the side as well keeps the new tab's list from being narrowed by its check.
    CloseOwnPanel();
    SetSideOpen(false);
    selectTab.Set(tab);
}

bool InventorySceneInit::CloseOwnPanel()
{
    // False tells the caller that there was no open filter panel to close.
    if (!filterPanel || !filterPanel->Visible())
        return false;
    filterPanel->SetVisible(false);
    return true;
}

void InventorySceneInit::ShowTab()
{
    BMScene::OwnArg<SAInventory>()->tab = selectTab.Value();
    // Loading also sets the panel's toggles from the tab's saved filter, so it has to happen on
    // every change of tab.
    filterPanel = BMEvent::CheckSystemFunctionOff(SystemFunction::Filters) ? nullptr : LoadFilterPanel();
    sortFilterBtn->Object()->Show(bool(filterPanel));
    UpdateVisibleEquipedHeroButton();

    list->ScrollToTop();
    UpdateList();
}

Link<InventoryFilterUI> InventorySceneInit::LoadFilterPanel()
{
    using enum WeaponFilterData::SAVE_INDEX;
    // Weapons and artifacts share one panel, as do accessories and exclusive looks; what differs
    // is the saved record loaded into it.
    switch (GetTabType()) {
    case ETAP_TYPE::WEAPON: weaponSortFilterUI->LoadFilterData(WEAPON); return weaponSortFilterUI;
    case ETAP_TYPE::ARTIPACT: weaponSortFilterUI->LoadFilterData(ARTIPACT); return weaponSortFilterUI;
    case ETAP_TYPE::RELIC: scenecardFilterUI->LoadFilterData(); return scenecardFilterUI;
    case ETAP_TYPE::ACCESSORY: accessoryFilterUI->LoadAccessoryFilterUI(); return accessoryFilterUI;
    case ETAP_TYPE::EXCLUSIVE_LOOK_ITEM: accessoryFilterUI->LoadExclusiveLookItemFilterUI(); return accessoryFilterUI;
    default: return nullptr;
    }
}

// An empty list names the step that has emptied it.
void InventorySceneInit::UpdateList()
{
    const InventoryTab& tab = Tab();
    InventoryItems items = tab.owned();
    // Counted before filtering, since the counter compares all that is owned with the capacity.
    ShowCounter(std::ssize(items));
    // Chosen ahead and shown only if the list ends up empty. With 12 owned, 3 passing the filter
    // and none passing the side panel's check, the text chosen last wins.
    std::int32_t emptyText = items.empty() ? tab.emptyText : "inventory.empty.filtered"_text;

    const auto filter = tab.filter ? tab.filter() : std::nullopt;
    sortFilterBtnText->SetStringID(filter && filter->IsActive() ? FilterActiveText : NoFilterText);
    if (filter)
        std::erase_if(items, [&](const InventoryItem& item) { return !filter->Passes(item.itemID); });

    // A list that the filter has already emptied is left out, so that its message still names the
    // filter.
    if (isSideOpen.Value() && tab.check && !items.empty()) {
        tab.check(items);
        emptyText = "inventory.empty.noSpare"_text;
    }
    // ShowEmptiness reads the items back from the list, so the list must be filled first.
    list->SetItemList(std::move(items));
    ShowEmptiness(emptyText);
    rebuilds.Publish();
}

// The new grade comes to stand beside the old one.
void InventorySceneInit::ShowGradedUpLooks()
{
    if (GetTabType() != ETAP_TYPE::EXCLUSIVE_LOOK_ITEM)
        return;
    UpdateList();
    // Sorts a copy, as Items() gives read access alone. The order lasts until the next UpdateList,
    // which takes the items from the tab again.
    InventoryItems looks = list->Items();
    SortBy(looks, &InventoryItem::itemID);
    list->SetItemList(std::move(looks));
}

void InventorySceneInit::ShowCounter(std::int64_t owned)
{
    relicCountBox->Show(Tab().capacity != nullptr);
    if (!Tab().capacity)
        return;
    const std::int64_t capacity = Tab().capacity();
    relicCount->SetText(owned, capacity);
    // Reaching the capacity counts as full: 299 of 300 is white, 300 of 300 has the warning
    // colour.
    relicCount->SetColor(owned < capacity ? BromExtentions::white : BromExtentions::GetHexarColor(FullColor));
}

void InventorySceneInit::ShowEmptiness(std::int32_t text)
{
    noItems->Object()->Show(list->Items().empty());
    if (!list->Items().empty())
        return;
    noItemsText->SetStringID(text);
    noItems->PlayEffect();
}

void InventorySceneInit::MarkFusionResults()
{
    // Runs after each filling, because scrolling makes the cells anew. UIDs are not taken out of
    // the set, so a fused accessory stays marked while this screen lives.
    for (const auto& card : list->accessoryScrollView->item)
        card->SetGetUI(accessoryFusionResult.contains(card->GetUID()));
}

void InventorySceneInit::UpdateVisibleEquipedHeroButton()
{
    // A tab without a flag gives no choice here, which hides the button and keeps the null pointer
    // to member from being used below.
    const auto choice = Tab().showsWearers ? BMUserInfo::GetInventoryEquipedHeroVisibleData() : nullptr;
    visibleEquipedHeroBtn->Object()->Show(choice && !isSideOpen.Value());
    if (choice)
        visibleEquipedHeroBtnText->SetStringID((*choice).*Tab().showsWearers ? WearersShownText : WearersHiddenText);
}
