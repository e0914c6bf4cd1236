#pragma once

#include "framework/actions/doors.h"
#include "framework/lists/empty_scroll_view_ui.h"
#include "framework/scenes/base_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/inventory/inventory_filter_ui.h"
#include "screens/inventory/inventory_list.h"
#include "screens/inventory/inventory_tabs.h"

// All that the player owns but his heroes, in seven tabs. It keeps the list up to date; what a touch on an item does is the
// business of the side menu and its panels.
class InventorySceneInit : public BaseScene {
public:
    Link<Button> BackSceneBtn, dimensionShopBtn;
    Link<Button> heroPieceBtn, weaponBtn, artipactBtn, etcBtn, relicBtn, accessoryBtn, exclusiveLookItemBtn;
    Link<InventoryList> list;
    Link<EmptyScrollViewUI> noItems;
    Link<BCTMPro> noItemsText;
    Link<SceneObject> relicCountBox;
    Link<BCTMPro> relicCount;
    Link<Button> sortFilterBtn, visibleEquipedHeroBtn;
    Link<BCTMPro> sortFilterBtnText, visibleEquipedHeroBtnText;
    Link<WeaponArtipactFilterUI> weaponSortFilterUI;
    Link<SceneCardFilterUI> scenecardFilterUI;
    Link<AccessoryExclusiveItemFilterUI> accessoryFilterUI;
    FIELDS_OF(BaseScene, BackSceneBtn, dimensionShopBtn, heroPieceBtn, weaponBtn, artipactBtn, etcBtn, relicBtn, accessoryBtn,
              exclusiveLookItemBtn, list, noItems, noItemsText, relicCountBox, relicCount, sortFilterBtn, visibleEquipedHeroBtn,
              sortFilterBtnText, visibleEquipedHeroBtnText, weaponSortFilterUI, scenecardFilterUI, accessoryFilterUI)

    ETAP_TYPE GetTabType() const { return selectTab.Value(); }
    const InventoryTab& Tab() const { return TabOf(GetTabType()); }
    Stream<ETAP_TYPE> OnSelectTabAsObserable() const { return selectTab; }
    // Closes the side panel and the filter panel first.
    void SetEnableTab(ETAP_TYPE tab);

    // While the tab's side panel is open, touches choose items for it.
    const ReactiveView<bool>& IsSideOpen() const { return isSideOpen; }
    void SetSideOpen(bool isOpen) { isSideOpen.Set(isOpen); }

    // Builds the list anew from the player's state.
    void UpdateList();
    Stream<> OnListRebuilt() const { return rebuilds; }

protected:
    void Start() override;
    void Destroyed() override;
    bool CloseOwnPanel() override;
    bool ClosesPanelFirst() const override { return true; }

private:
    std::array<Link<Button>, 7> TabButtons() const;
    std::array<Link<InventoryFilterUI>, 3> FilterPanels() const;

    void WireTabs();
    void WireFilters();
    void WireWearers();
    void FollowReplies();
    void AskAboutPendingRoll();

    void ShowTab();
    Link<InventoryFilterUI> LoadFilterPanel();
    void ShowGradedUpLooks();
    void ShowCounter(std::int64_t owned);
    void ShowEmptiness(std::int32_t text);
    void MarkFusionResults();
    void UpdateVisibleEquipedHeroButton();

    Reactive<ETAP_TYPE> selectTab{ETAP_TYPE::HERO_PIECE};
    Reactive<bool> isSideOpen{false};
    Link<InventoryFilterUI> filterPanel; // of the tab, if it has one
    std::set<std::int64_t> accessoryFusionResult;
    Subject<> rebuilds;
    Doors doors;
};
