/*
 * Switches between the panels of the summon screen and shuts the ways out while a summon animation
 * runs. The hero and item panels report the beginning and the end of their animations; the running
 * ones are kept in a set, and the touch lock, tab row, bottom bar and menu follow whether that set
 * is empty. A press on a tab has to pass MayTurnTabs, which a subclass may refuse.
 */
#include "screens/summon/summon_tabs_scene.h"

#include "data/player/br_local_data.h"
#include "engine/ui/tweens.h"
#include "framework/menu/floating_objects.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"

namespace {

using enum EDimensionGachaTabItemType;

constexpr double MarkerSeconds = 0.5;

} // namespace

void SummonTabsScene::Start()
{
    backBtn->OnPress().Subscribe(this, [this] { GoBack(); });
    SetBackPressKey({.duringTutorial = true});

    tabHero->OnGachaAnimationBegin().Subscribe(this, [this] { MakeWayForOpening(Hero); });
    tabItem->OnGachaAnimationBegin().Subscribe(this, [this] { MakeWayForOpening(EquipItem); });
    tabHero->OnGachaAnimationEnded().Subscribe(this, [this] { EndOpening(Hero); });
    tabItem->OnGachaAnimationEnded().Subscribe(this, [this] { EndOpening(EquipItem); });
    tabUI->OnClickToggleOn().Subscribe(this, [this](EDimensionGachaTabItemType type) {
        if (MayTurnTabs())
            ShowTab(type);
    });
    // Comes after the subscriptions, so that a toggle event raised by it would find its listener.
    tabUI->tabInit();
}

void SummonTabsScene::GoBack()
{
    // The touch lock doubles as the flag for a running opening, so a back key that involves no
    // touch is held as well.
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

// The player may have turned to another tab while the reply was on its way.
void SummonTabsScene::MakeWayForOpening(EDimensionGachaTabItemType type)
{
    if (currentTabType != type)
        tabUI->SetOn(type);
    openings.insert(type);
    LockTabs(true);
}

void SummonTabsScene::EndOpening(EDimensionGachaTabItemType type)
{
    openings.erase(type);
    // When both tabs are opening, the first to end leaves one entry in the set, so the lock holds
    // until the second ends.
    LockTabs(!openings.empty());
}

void SummonTabsScene::LockTabs(bool locked)
{
    tabTouchLock->SetCatchesTouches(locked);
    tabUI->Object()->Parent()->Show(!locked);
    underBar->Show(!locked);
    FloatingObjects::SetMenuUIOnOff(!locked);
    if (!locked)
        tabUI->tabInit();
}

void SummonTabsScene::ShowTab(EDimensionGachaTabItemType type)
{
    if (type == Hero) {
        BRLocalData::Instance().gachaRewardPopupDisplay.clear();
        if (const auto shown = BMScene::CurrentArg().As<SASummons>())
            shown->tab = Hero;
    }
    tabHero->Object()->Show(type == Hero);
    tabPremium->Object()->Show(false);
    tabItem->Object()->Show(type == EquipItem);
    tabShop->Show(type == Shop);
    currentTabType = type;

    // Both the target and the tween use world space, so the marker need not share a parent with
    // the tab.
    const float x = tabUI->Find(type)->Object()->transform.WorldPosition().x;
    Tweens::MoveX(tabClickObj, x, MarkerSeconds, Tweens::Space::World).SetEase(Ease::OutBack);
}
