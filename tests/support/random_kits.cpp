/*
 * Builds random battles that one seed repeats exactly. The unit lists come first, with a row in
 * the unit table for each unit; SetPlayInfo then equips each unit with skills and passives, and
 * CreatePlayUnit gives it its abilities. All draws come from one generator and all ids from one
 * counter, so adding, removing or moving a draw changes everything that is drawn after it. The
 * turn hook ends a battle that goes on past the limit.
 */
#include "support/random_kits.h"

#include "base/play_unit_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_end.h"
#include "battle/core/unit_loading.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/units/unit_setup.h"
#include "battle/units/unit_stats.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/heroes/tables.h"

namespace {

Ref<PassiveGroupTargetEffectInfo> PassiveFor(PassiveTargetType target)
{
    return Ref<PassiveGroupTargetEffectInfo>::Of({.targetGroup = {Ref<PassiveTargetInfo>::Of({target})}});
}

} // namespace

RandomKits::RandomKits(std::int32_t seed, std::int32_t turnLimit, Edit edit)
    : random(seed), turnLimit(turnLimit), edit(std::move(edit))
{
}

Ref<PassiveEffectInfo> RandomKits::Fires(Ref<UnitSkillData> skill, std::int32_t id)
{
    // The id is written into the skill as well as used as its key, so that both agree. An entry
    // already under that id is replaced.
    skill->skillID = id;
    BMUnit::heroTables->skillInfo[id] = skill;
    return Ref<PassiveEffectInfo>::Of({.type = PassiveEffectType::ActiveSkill, .intValue = id});
}

std::vector<PlayUnitInfo> RandomKits::CreatePlayUnitInfoMyTeam(Battle&, UnitTeam team)
{
    std::vector<PlayUnitInfo> units;
    AddWave(units, team, 0);
    return units;
}

std::vector<PlayUnitInfo> RandomKits::CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team)
{
    // The other team gets a wave 0 made like the first team's, then a wave 1 on top of it.
    auto units = CreatePlayUnitInfoMyTeam(battle, team);
    AddWave(units, team, 1);
    return units;
}

void RandomKits::AddWave(std::vector<PlayUnitInfo>& units, UnitTeam team, std::int32_t wave)
{
    using enum EUnitPosition;
    for (const auto place : {EBack_1, EFront_1, EFront_2, EBack_2, EBack_3}) {
        // The first place is always filled, so no wave is empty; each other place is left out in
        // one case of three. A wave thus has one to five units.
        if (place != EBack_1 && OneIn(3))
            continue;
        // Units, skills and passives all take their ids from this counter, which starts at
        // FirstID, so no two entries made here share one.
        const std::int32_t id = nextID++;
        BMUnit::heroTables->unitInfo[id] = Ref<UnitInfo>::Of({.UnitID = id,
                                                              .Boss = OneIn(4),
                                                              .GroupID = Number(3),
                                                              .ElementID = Number(6),
                                                              .RoleType = Number(6),
                                                              .IsHero = Number(2),
                                                              .dieCountPoint = 1});
        units.push_back({.waveTurn = wave, .team = team, .pos = place, .unitInfo = NPCUnitCreate(id, 1 + Number(60), 0, 0, 0)});
    }
}

Ref<UnitSkillPartData> RandomKits::NewPart()
{
    // Initialisers in braces are evaluated from left to right, which keeps the order of the draws
    // fixed for a seed. Some ranges are skewed on purpose of variety: count runs from -1 to 3, and
    // EffectPer stays below 1 in three cases of four but reaches up to 3.96 in the fourth.
    return Ref<UnitSkillPartData>::Of({
        .conditionType = OneIn(8) ? Any<UnitSkillConditionType>() : UnitSkillConditionType::None,
        .conditionDefType = OneIn(8) ? Any<UnitSkillDefConditionType>() : UnitSkillDefConditionType::None,
        .atkConditionValue = Number(6),
        .atkConditionFloatValue = Share(),
        .defConditionValue = Number(6),
        .defConditionFloatValue = Share(),
        .type = Any<UnitSkillPartType>(),
        .targetPer = OneIn(4) ? Share() : 1,
        .turn = Number(4),
        .count = Number(5) - 1,
        .tickBuff = Number(3),
        .EffectPer = Share(OneIn(4) ? 4 : 1),
        .EffectPer2 = OneIn(4) ? -1 : Share(2),
        .GroupID = Number(2),
        .CheckAddEffect = OneIn(2),
        .CheckTargetMe = OneIn(4),
        .CheckNotKillDamage = OneIn(8),
        .checkNotLossOfSight = OneIn(4),
    });
}

Ref<UnitSkillData> RandomKits::NewSkill(UnitSkillType type)
{
    const auto skill = Ref<UnitSkillData>::Of({.skillType = type});
    // One or two target groups, with two parts each.
    for (std::int32_t groups = 1 + Number(2); groups > 0; --groups)
        skill->skill.push_back(Ref<UnitSkillTargetData>::Of(
            {.targetType = Any<UnitSkillTargetType>(), .duplicate = OneIn(2), .effect = {NewPart(), NewPart()}}));
    // So that most battles are decided.
    if (type == UnitSkillType::ChainSkill) {
        // A chain skill gets one more group in front, whose first part is a plain strike with
        // EffectPer 1 that no draw can weaken.
        const auto strike = Ref<UnitSkillPartData>::Of({.EffectPer = 1, .CheckAddEffect = false});
        skill->skill.insert(skill->skill.begin(), Ref<UnitSkillTargetData>::Of({.effect = {strike, NewPart()}}));
    }
    return skill;
}

Ref<PassiveGroupTargetEffectInfo> RandomKits::NewPassive()
{
    // At least three passives in four are aimed at TargetMe; the rest draw from all targets, which
    // may give TargetMe again.
    const auto passive = PassiveFor(OneIn(4) ? Any<PassiveTargetType>() : PassiveTargetType::TargetMe);
    passive->isDieActive = OneIn(4);
    passive->isIgnoredPassiveLock = OneIn(4);
    // As in real tables, something keeps reactions from answering each other for ever.
    const auto limit = OneIn(2) ? PassiveActiveType::ConditionMaxCountEffect : PassiveActiveType::ConditionMaxTurnCountEffect;
    // The limit is 1 to 3 and is the first condition of each random passive, whatever is added
    // below.
    passive->activeGroup = {Ref<PassiveActiveInfo>::Of({limit, 0, 1 + Number(3)})};

    // Half of the passives fire a newly made skill. Those get a second, random condition in any
    // case, the others only in one case of three, and two random effects follow for both. The
    // effect group therefore ends with two or three entries.
    if (OneIn(2)) {
        const auto effect = Fires(NewSkill(OneIn(4) ? UnitSkillType::ChainSkill : UnitSkillType::PassiveSkill), nextID++);
        effect->targetPer = Share(2);
        effect->actionType = Any<PassiveEffectActionType>();
        passive->effectGroup.push_back(effect);
    }
    if (!passive->effectGroup.empty() || OneIn(3))
        passive->activeGroup.push_back(Ref<PassiveActiveInfo>::Of({Any<PassiveActiveType>(), Share(), Number(4)}));
    for (int effects = 0; effects < 2; ++effects)
        passive->effectGroup.push_back(Ref<PassiveEffectInfo>::Of({Any<PassiveEffectType>(), Share(4), Share(0.5f), -1}));
    return passive;
}

void RandomKits::Equip(BasePlayUnit& unit)
{
    using enum UnitSkillType;
    const auto passives = Ref<PassiveGroupInfo>::Of(
        {nextID++,
         {PassiveFor(PassiveTargetType::TargetMe), PassiveFor(PassiveTargetType::TargetTeamAlly), NewPassive(), NewPassive()}});
    // The kit's references point into the passive group that is entered in the table below, so
    // what an edit writes there reaches the battle. The kit is const: an edit can change what its
    // skills hold, but not how many there are.
    const Kit kit{{NewSkill(ChainSkill), NewSkill(ChainSkill), NewSkill(ChainSkill), NewSkill(SpecialSkill)},
                  *passives->targetEffectGroup[0],
                  *passives->targetEffectGroup[1]};
    // By now this unit's draws are done, and the edit has no access to the generator. Later units
    // therefore get the same kits with or without an edit.
    if (edit && unit.team == UnitTeam::Team1p)
        edit(kit);

    BMUnit::heroTables->passiveInfo[passives->passiveID] = passives;
    unit.bonusPassive.push_back(passives->passiveID);
    // The position in the list is the slot: three chain skills in slots 0 to 2, the special skill
    // in slot 3.
    for (std::int32_t slot = 0; slot < std::ssize(kit.skills); ++slot) {
        BMUnit::heroTables->skillInfo[nextID] = kit.skills[slot];
        SetSkillSlot(unit, nextID++, static_cast<SkillSlot>(slot), -1);
    }
    unit.maxSKP = 5;
}

void RandomKits::SetPlayInfo(Battle& battle)
{
    // Kits are given before the base mode's own step, so that it works on units that already have
    // their skills and passives.
    for (const auto& unit : battle.unitList)
        Equip(*unit);
    BattleMode::SetPlayInfo(battle);
}

void RandomKits::CreatePlayUnit(BasePlayUnit& unit)
{
    using enum EUnitAbilityType;
    // Every ability first gets a share from 0 to 0.297. The four below are then overwritten with
    // whole numbers, so this loop has to come first.
    for (double& ability : unit.baseAbility)
        ability = Share(0.3f);
    // Each value lies between its least and just under twice that: AP from 150 to 299, HP from 600
    // to 1199, Armor from 50 to 99, SPEED from 20 to 39.
    for (const auto& [type, least] : {std::pair(AP, 150), {HP, 600}, {Armor, 50}, {SPEED, 20}})
        unit.baseAbility[ToInt(type)] = least + Number(least);
    // HP is replaced by its total with passives, and never falls below 1. This needs the base
    // value from the loop above and has to be done before InitUnitAbility.
    unit.baseAbility[ToInt(HP)] = std::max(1.0, GetTotalPassiveAbility(unit, HP));
    InitUnitAbility(unit);
}

bool RandomKits::RM_NextTurnBegin(Battle& battle, NextTrunSync&)
{
    // The limit itself is still played: with a limit of 30, turn 30 goes on and turn 31 ends the
    // battle as lost.
    if (battle.currentTurn <= turnLimit)
        return true;
    EndAtTurnLimit(battle, DungeonClear::Lost);
    return false;
}

void KitsWithSP::CreatePlayUnit(BasePlayUnit& unit)
{
    RandomKits::CreatePlayUnit(unit);
    // Equip sets the same maximum, but only from SetPlayInfo; here the unit has it as soon as it
    // is created.
    unit.maxSKP = 5;
}
