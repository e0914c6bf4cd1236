/*
 * Sets up a field and a battle without the usual course of play, so that figures can be tested by
 * themselves. Put adds a unit to the battle and its figure to the field, PartOf describes a change
 * of HP for such figures, and Play shows that part and then applies it to the battle. The time
 * each part took is kept in landings.
 */
#include "support/field_test.h"

#include "battle/core/battle_mode.h"
#include "battle/core/unit_loading.h"
#include "battle/steps/apply_deltas.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "content/assets/asset.h"
#include "data/player/battles/battle_random.h"
#include "data/player/selection.h"
#include "engine/ui/camera.h"
#include "engine/ui/canvas.h"

FieldTest::FieldTest() : battle(std::make_unique<BattleMode>())
{
    BMUserInfo::SetContentsInit();
    BMUserInfo::initPlayRand(0);
    battle.mode->CreateTeamInfo(battle);
    const auto stage = BMAsset::LoadAsObservable("common", "BattleField").Value()->Instantiate(nullptr);
    stage->AddChild("Hud")->Add<Canvas>();
    field = stage->Find("UnitRootObject");
    camera = stage->GetBelow<Camera>();
}

Link<UnitFigure> FieldTest::Put(std::int32_t unitID, UnitTeam team, EUnitPosition position)
{
    const auto unit = UnitLoading(battle, team, position, NPCUnitCreate(unitID, 1, 1, 0, 0));
    // The three values are set alike, so the unit starts at full health whatever the tables give
    // it.
    unit->calcHP = unit->currentHP = unit->baseAbility[ToInt(EUnitAbilityType::HP)] = 100'000;
    battle.unitScriptList.push_back(unit);
    const auto figure = UnitFigure::Create(unit, field);
    const auto hud = field->Find("../Hud");
    // The figure's loading is run to its end here, so that the entry animation and the test find
    // it complete.
    RunToEnd(figure->SetUnitObject(hud, hud, true));
    figure->EntryAni();
    return figure;
}

Ref<PlayTargetSkillPartPacket> FieldTest::PartOf(std::int32_t motionID, const FigureList& targets, double changeHP)
{
    const auto part = Ref<PlayTargetSkillPartPacket>::Make();
    part->motionID = motionID;
    for (const auto& target : targets) {
        const auto delta = MultiPlayUnitChangeInfo::Of(UnitOf(target));
        // The sign picks the kind: -30,000 on a target with 100,000 is damage and leaves 70,000,
        // while -150,000 stops at 0 and marks a death. A change of 0 counts as healing.
        delta->isChangeHP = changeHP < 0 ? ChangetHPType::Damage : ChangetHPType::Heal;
        delta->changeHP = changeHP;
        delta->currentHP = std::max(delta->currentHP + changeHP, 0.0);
        delta->isDie = delta->currentHP == 0;
        // Taken from the battle's own counter, so that no two changes made here share an id.
        delta->unitCalcChangeID = battle.unitCalcChangeID++;
        part->unitTagetPacket.push_back(delta);
    }
    return part;
}

void FieldTest::Play(Link<UnitFigure> attacker, Ref<PlayTargetSkillPartPacket> part)
{
    // The sequence runs on with the frames, so a test has to step them before it looks at the
    // result. The HP changes after the attacker's action has been awaited, and the landing is
    // noted just before that, in game time.
    RunWith(&lifetime, [this, attacker, part]() -> Sequence {
        const Micros start = Clock::GameTime();
        co_await attacker->SyncUnitActionPart(part);
        landings.push_back(ToSeconds(Clock::GameTime() - start));
        EffectSyncUnitActionPart(battle, *part);
    });
}
