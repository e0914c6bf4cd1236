#include "screens/awakening/unit_detail_skill_tree_scene_init.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"
#include "widgets/small/group_backgound.h"

COMPONENT(UnitDetailSkillTreeSceneInit)

void UnitDetailSkillTreeSceneInit::Start()
{
    backBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
    SetBackPressKey();

    const auto hero = BMUserInfo::GetSelectUnitInfo();
    if (!hero)
        return;
    selectUnit.Set(hero);
    background->SetBackground(BMUnit::GetUnitGroup(hero->ID));

    auto& session = BRNetGameServer::Instance();
    session.OnUnitDetailUpdateObservable()
        .Merge(session.OnUnitRarenessUpgradeAck())
        .Merge(session.OnUnitAwakenRewardAck())
        .Subscribe(this, [this] { PublishChange(); });
    session.OnAwakenStatOpenAck().Merge(session.OnLogin()).Subscribe(this, [this] { PublishChange(); });
}

void UnitDetailSkillTreeSceneInit::PublishChange()
{
    if (const auto hero = BMUserInfo::GetUnitInfo(selectUnit.Value()->UID))
        changes.Publish(hero);
}
