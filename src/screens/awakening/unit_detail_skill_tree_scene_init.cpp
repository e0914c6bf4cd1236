/*
 * Holds the hero selected when the screen starts and feeds him to the panels, then turns several
 * server replies into one stream of changes. Without a selected hero only the way back is wired.
 */
#include "screens/awakening/unit_detail_skill_tree_scene_init.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/awakening.h"
#include "net/game_server/heroes.h"
#include "net/game_server/login.h"
#include "widgets/small/group_backgound.h"

COMPONENT(UnitDetailSkillTreeSceneInit)

void UnitDetailSkillTreeSceneInit::Start()
{
    backBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
    SetBackPressKey();

    const auto hero = BMUserInfo::GetSelectUnitInfo();
    if (!hero)
        return;
    // Set before the subscriptions below, since PublishChange reads the UID from it.
    selectUnit.Set(hero);
    background->SetBackground(BMUnit::GetUnitGroup(hero->ID));

    GameServer::OnUnitDetailUpdateObservable()
        .Merge(GameServer::OnUnitRarenessUpgradeAck())
        .Merge(GameServer::OnUnitAwakenRewardAck())
        .Subscribe(this, [this] { PublishChange(); });
    GameServer::OnAwakenStatOpenAck().Merge(GameServer::OnLogin()).Subscribe(this, [this] { PublishChange(); });
}

void UnitDetailSkillTreeSceneInit::PublishChange()
{
    // The hero is looked up anew by UID, so that the panels get his current record; if he isn't
    // found, nothing is published.
    if (const auto hero = BMUserInfo::GetUnitInfo(selectUnit.Value()->UID))
        changes.Publish(hero);
}
