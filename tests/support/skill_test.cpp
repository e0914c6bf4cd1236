/*
 * Builds a battle by hand and runs single steps of it, with no screen. The constructor sets up two
 * teams and one unit row for each element, and AddHero and AddFoe make units from those rows.
 * Give, GivePassive and Act then hand buffs, passives and skills to the battle's own functions,
 * which write into a unit's delta and collect what they set off in the shared actions. Skills go
 * into the hero tables and stay there after a Reset. Chance comes from the player's random
 * numbers, so a test can repeat and count the draws.
 */
#include "support/skill_test.h"

#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/steps/step_route.h"
#include "battle/units/held_passives.h"
#include "battle/units/held_skills.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_turn.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/tables.h"

namespace {

// One unit for each element follows.
constexpr std::int32_t FirstUnitID = 900'000;

// Tests write rows as plain values, but the tables hold references. Each row gets an object of its
// own, so later changes to the argument don't reach it.
template<class T> std::vector<Ref<T>> Shared(const std::vector<T>& rows)
{
    std::vector<Ref<T>> shared;
    for (const T& row : rows)
        shared.push_back(Ref<T>::Of(row));
    return shared;
}

} // namespace

SkillTest::SkillTest() : battle(std::make_unique<BattleMode>())
{
    battle.teamInfo.push_back(std::make_unique<PlayBaseTeam>(UnitTeam::Team1p, TeamType::Ally));
    battle.teamInfo.push_back(std::make_unique<PlayBaseTeam>(UnitTeam::Team2p, TeamType::Enermy));
    // AddUnit finds a row again by the same sum, so the two must change together.
    for (const auto element : EnumValues<ElementType>())
        BMUnit::heroTables->unitInfo[FirstUnitID + ToInt(element)] = Ref<UnitInfo>::Of({.ElementID = ToInt(element)});
    battle.currentTurn = 1;
    // The base class has started the random numbers without a seed; this puts them on the fixed
    // one.
    Seed();
}

void SkillTest::Reset()
{
    // Only the list of plain pointers is emptied. unitList still owns the units, so references
    // from AddHero and AddFoe stay valid.
    battle.unitScriptList.clear();
    actions.clear();
    Seed();
}

BasePlayUnit& SkillTest::AddHero(Place place, ElementType element)
{
    return AddUnit(UnitTeam::Team1p, place, element);
}

BasePlayUnit& SkillTest::AddFoe(Place place, ElementType element)
{
    return AddUnit(UnitTeam::Team2p, place, element);
}

BasePlayUnit& SkillTest::AddUnit(UnitTeam team, Place place, ElementType element)
{
    // The unit lives behind a pointer, so the returned reference holds when more units make the
    // list grow.
    BasePlayUnit& unit = *battle.unitList.emplace_back(std::make_unique<BasePlayUnit>());
    battle.unitScriptList.push_back(&unit);
    unit.battle = &battle;
    unit.teamInfo = battle.GetBaseTeam(team);
    unit.team = team;
    unit.teamType = unit.teamInfo->teamType;
    unit.position = place;
    unit.unitInfo = BRUnitInfoAndItem::CreateUnitInfo(-1, FirstUnitID + ToInt(element), 10, 0, 0, 0);
    unit.unitTurnCount = 2;
    unit.dieCountPoint = 1;
    Set(unit, {{Ability::HP, 1000}, {Ability::AP, 100}});
    return unit;
}

void SkillTest::Set(BasePlayUnit& unit, std::initializer_list<std::pair<Ability, double>> abilities)
{
    for (const auto& [type, value] : abilities) {
        unit.baseAbility[ToInt(type)] = value;
        // The other abilities change the base value alone.
        if (type == Ability::HP)
            unit.calcHP = unit.currentHP = value;
    }
}

void SkillTest::Give(BasePlayUnit& unit, Buff type, float value, BasePlayUnit* creator)
{
    Give(unit, type, {.turn = 2, .count = 1, .EffectPer = value}, creator);
}

void SkillTest::Give(BasePlayUnit& unit, Buff type, const UnitSkillPartData& part, BasePlayUnit* creator)
{
    // The delta is dropped after the call, but what the buff sets off stays in actions. With no
    // creator given, the unit counts as its own.
    InitBuff(type, part, unit, creator ? creator : &unit, 1, *MultiPlayUnitChangeInfo::Of(unit), actions);
}

void SkillTest::GivePassive(BasePlayUnit& unit, std::vector<PassiveActiveInfo> triggers, std::vector<PassiveEffectInfo> effects)
{
    AddPassive(unit, {.activeGroup = Shared(triggers), .effectGroup = Shared(effects)});
}

std::int32_t SkillTest::AddSkill(std::vector<Group> groups, UnitSkillType type)
{
    // The first skill of a test gets 900000, the next 900001. Each test counts from the start
    // again, and a row already under that ID is replaced.
    const auto row = Ref<UnitSkillData>::Of({.skillID = nextSkillID++, .skillType = type});
    for (const Group& group : groups)
        row->skill.push_back(Ref<UnitSkillTargetData>::Of(
            {.targetType = group.target, .duplicate = group.duplicate, .effect = Shared(group.parts)}));
    BMUnit::heroTables->skillInfo[row->skillID] = row;
    return row->skillID;
}

// The passive carries only the skill's ID, so the skill is entered in the table at once, even if
// the passive never fires.
PassiveEffectInfo SkillTest::Fires(std::vector<Group> groups, PassiveEffectActionType when)
{
    return {
        .type = PassiveEffectType::ActiveSkill, .intValue = AddSkill(groups, UnitSkillType::PassiveSkill), .actionType = when};
}

NextPlayChainSync SkillTest::Act(BasePlayUnit& unit, std::vector<Group> groups, UnitSkillType type)
{
    // The slot filled here must be the one started below. Each call enters a new skill and puts it
    // in that same slot.
    SetSkillSlot(unit, AddSkill(groups, type), SkillSlot::Chain1, -1);
    NextPlayChainSync step{.nextPlayChainUnit = MultiPlayUnitChangeInfo::Of(unit)};
    RM_StartTurn(unit, battle.unitScriptList, SkillSlot::Chain1, step);
    return step;
}

Ref<MultiPlayUnitChangeInfo> SkillTest::ChangeHP(BasePlayUnit& unit, float amount, BasePlayUnit* cause)
{
    const auto delta = MultiPlayUnitChangeInfo::Of(unit);
    // The sign chooses the kind: -150 is damage, 150 is healing, and 0 counts as healing too.
    AddHPCalc(unit, {amount, cause, amount < 0 ? ChangetHPType::Damage : ChangetHPType::Heal}, *delta, actions);
    return delta;
}

Ref<MultiPlayUnitChangeInfo> SkillTest::EndTurn(BasePlayUnit& unit)
{
    const auto delta = MultiPlayUnitChangeInfo::Of(unit);
    // Both steps write into one delta, so TurnBuff works on what TurnBuffSealSoul has left.
    TurnBuffSealSoul(unit, *delta, actions);
    TurnBuff(unit, *delta, actions);
    unit.ClearDamageStringEffectValue();
    return delta;
}

void SkillTest::Seed()
{
    BMUserInfo::initPlayRand(0);
}

std::int32_t SkillTest::Draws()
{
    return BMUserInfo::State().playRandCount;
}

std::string SkillTest::Describe(const BasePlayUnit& unit)
{
    // The format drops a trailing ".0", so 900.0 reads "900", but it keeps six digits: 1234567
    // would read "1.23457e+06". A dead unit still lists its buffs, and a count shows only from 2
    // up.
    std::string text = unit.IsDie() ? "dead" : fmt::format("{:g}", unit.calcHP);
    for (const auto& buff : unit.currentBuff)
        text += fmt::format(" {}{}", buff->BuffType, buff->Count > 1 ? fmt::format("*{}", buff->Count) : "");
    return text;
}
