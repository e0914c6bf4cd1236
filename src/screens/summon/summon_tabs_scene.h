#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "screens/summon/dimension_gacha_tab_equip_item_ui.h"
#include "screens/summon/dimension_gacha_tab_hero_ui.h"
#include "screens/summon/dimension_gacha_tab_premium_hero_ui.h"
#include "screens/summon/dimension_gacha_tab_ui.h"

// The base of the summon screen: a row of tabs and their panels. While a cube opens, the row is gone and nothing leads away.
class SummonTabsScene : public BaseScene {
public:
    Link<Button> backBtn;
    Link<DimensionGachaTabUI> tabUI;
    Link<DimensionGachaTabHeroUI> tabHero;
    Link<DimensionGachaTabPremiumHeroUI> tabPremium;
    Link<DimensionGachaTabEquipItemUI> tabItem;
    Link<SceneObject> tabShop;
    Link<SceneObject> tabClickObj; // slides under the chosen tab
    Link<SceneObject> underBar;
    Link<Image> tabTouchLock;
    FIELDS_OF(BaseScene, backBtn, tabUI, tabHero, tabPremium, tabItem, tabShop, tabClickObj, underBar, tabTouchLock)

protected:
    void Start() override;
    void GoBack() override;
    virtual bool MayTurnTabs() const { return true; }

private:
    void MakeWayForOpening(EDimensionGachaTabItemType type);
    void EndOpening(EDimensionGachaTabItemType type);
    void LockTabs(bool locked);
    void ShowTab(EDimensionGachaTabItemType type);

    EDimensionGachaTabItemType currentTabType = EDimensionGachaTabItemType::None;
    std::set<EDimensionGachaTabItemType> openings; // late replies can open a cube on both tabs at once
};
