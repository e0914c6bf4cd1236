#include "data/player/br_local_data.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "screens/summon/dimension_gacha_tab_equip_item_ui.h"
#include "screens/summon/dimension_gacha_tab_hero_ui.h"
#include "screens/summon/dimension_gacha_tab_premium_hero_ui.h"
#include "screens/summon/dimension_gacha_tab_ui.h"

namespace {

using enum EDimensionGachaTabItemType;

constexpr double MarkerSeconds = 0.5;

} // namespace

// The summon screen: a row of tabs and their panels. While a cube opens, the row is gone and nothing leads away.
class DimensionGachaSceneInit2 : public BaseScene {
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
    void Start() override
    {
        // A summon that can't be paid asks for the shop's offers. The shortcut to a shop opens a shop of its own.
        BRNetGameServer::Instance().OnGetLimitedShopInfoAck().Subscribe(this, [] {
            if (!BMPopupBox::CheckContainPopupbox(EPopupboxType::PopupboxMoveShopScene))
                BMScene::LoadScene(SceneType::EStore);
        });
        backBtn->OnPress().Subscribe(this, [this] { GoBack(); });
        SetBackPressKey({.duringTutorial = true});

        tabHero->OnGachaAnimationBegin().Subscribe(this, [this] { MakeWayForOpening(Hero); });
        tabItem->OnGachaAnimationBegin().Subscribe(this, [this] { MakeWayForOpening(EquipItem); });
        tabHero->OnGachaAnimationEnded().Merge(tabItem->OnGachaAnimationEnded()).Subscribe(this, [this] { LockTabs(false); });
        tabUI->OnClickToggleOn().Subscribe(this, [this](EDimensionGachaTabItemType type) { ShowTab(type); });

        const auto wanted = BRLocalData::Instance().dimensionGachaSceneTab;
        tabUI->tabInit();
        tabUI->SetOn(tabUI->Find(wanted) ? wanted : Hero);
    }

    void GoBack() override
    {
        if (tabTouchLock->CatchesTouches())
            return;
        switch (currentTabType) {
        case Hero: return tabHero->HandleBackButton();
        case PrimiumHero: return tabPremium->HandleBackButton();
        case EquipItem:
        case Shop: return BMScene::PreScene();
        case None: return;
        }
    }

private:
    // The player may have turned to another tab while the reply was on its way.
    void MakeWayForOpening(EDimensionGachaTabItemType type)
    {
        if (currentTabType != type)
            tabUI->SetOn(type);
        LockTabs(true);
    }

    void LockTabs(bool locked)
    {
        tabTouchLock->SetCatchesTouches(locked);
        tabUI->Object()->Parent()->Show(!locked);
        underBar->Show(!locked);
        if (!locked)
            tabUI->tabInit();
    }

    void ShowTab(EDimensionGachaTabItemType type)
    {
        if (type == Hero) {
            auto& local = BRLocalData::Instance();
            local.gachaRewardPopupDisplay.clear();
            if (local.dimensionGachaSceneTab != None)
                local.dimensionGachaSceneTab = Hero;
        }
        tabHero->Object()->Show(type == Hero);
        tabPremium->Object()->Show(false);
        tabItem->Object()->Show(type == EquipItem);
        tabShop->Show(type == Shop);
        currentTabType = type;

        const float x = tabUI->Find(type)->Object()->transform.WorldPosition().x;
        Tweens::MoveX(tabClickObj, x, MarkerSeconds, Tweens::Space::World).SetEase(Ease::OutBack);
    }

    EDimensionGachaTabItemType currentTabType = None;
};
COMPONENT(DimensionGachaSceneInit2)
