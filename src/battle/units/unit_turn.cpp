/*
 * Plays a unit's turn and its counterattack. RM_StartTurn stops for a dead or disabled unit;
 * otherwise it runs the slot's voice, SP gain and passives and then its skill, with the target
 * that AttackOrder finds. TargetCounterAttack checks who may be struck back, weighs one draw
 * against the chance, and fires the Chain1 skill at currentUnit alone. Both gather their results
 * in the deltas and actions that the caller passes in.
 */
#include "battle/units/unit_turn.h"

#include "battle/core/play_base_team.h"
#include "battle/skills/unit_skill_calc.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/steps/play_skill_action.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/chance.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/held_skills.h"
#include "battle/units/hp_change.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_stats.h"

namespace {

// What comes before the skill of a slot.
struct Opening {
    SkillSlot slot;
    VoiceType voice;
    std::int32_t gainedSP;
    UnitPassiveCheckTime time;
};

constexpr Opening Openings[] = {
    {SkillSlot::Chain1, VoiceType::vChainSkill_1, 1, UnitPassiveCheckTime::Active_Chain1},
    {SkillSlot::Chain2, VoiceType::vChainSkill_2, 2, UnitPassiveCheckTime::Active_Chain2},
    {SkillSlot::Chain3, VoiceType::vChainSkill_3, 3, UnitPassiveCheckTime::Active_Chain3},
    {SkillSlot::ChainSkill, VoiceType::vSpecialSkill, 0, UnitPassiveCheckTime::Active_Skill},
};

void LoseTurn(BasePlayUnit& unit, MultiPlayUnitChangeInfo& delta)
{
    if (const auto stigma = GetBuff(unit, UnitBuffType::StigmaSturn))
        EraseBuff(unit, *stigma, delta);
    // Sturn is noted whichever disabling buff cost the turn; a StigmaSturn is erased along with
    // it.
    delta.AddSkillUnitBuff(UnitBuffType::Sturn, BuffSkillColorType::None);
}

Link<BasePlayUnit> AttackOrder(const BasePlayUnit& unit)
{
    // A provoker comes before the target the team has selected, and with neither the order is
    // null.
    if (const auto provoker = GetProvoker(unit))
        return provoker;
    return unit.teamInfo ? unit.teamInfo->selectUnit : nullptr;
}

} // namespace

void RM_StartTurn(BasePlayUnit& unit, const UnitList& all, SkillSlot slot, NextPlayChainSync& syncInfo)
{
    if (unit.IsDie())
        return;
    if (ContainsCCBuff(unit))
        return LoseTurn(unit, *syncInfo.nextPlayChainUnit);

    const auto action = PlaySkillAction::Of(unit);
    unit.currentSlot = slot;
    // A slot with no row in Openings skips voice, SP and passives but still reaches its skill.
    if (const auto opening = std::ranges::find(Openings, slot, &Opening::slot); opening != std::end(Openings)) {
        syncInfo.unitSound = opening->voice;
        if (opening->gainedSP > 0)
            AddSPCalc(unit, opening->gainedSP, *syncInfo.nextPlayChainUnit);
        EffectPassiveSkillCalc(unit, opening->time, &unit, nullptr, *action->skillUnit, syncInfo.actionSkill, true);
    }

    const auto skill = GetSkillInfo(unit, slot);
    // The opening has taken effect by now, even when the slot holds no skill.
    if (!skill)
        return;
    skill->SkillCalc({&unit, &unit, nullptr, AttackOrder(unit), UnitAttackType::Attack}, all, action, syncInfo.actionSkill, true);
}

bool TargetCounterAttack(BasePlayUnit& unit, BasePlayUnit& currentUnit, MultiPlayUnitChangeInfo& attackDelta,
                         SkillActions& actions)
{
    if (ContainsCCBuff(unit) || currentUnit.team == unit.team)
        return false;
    // A provoked unit strikes back at its provoker and at nobody else.
    if (const auto provocation = GetBuff(unit, UnitBuffType::Provocation);
        provocation && provocation->CreateUnit.Get() != &currentUnit)
        return false;

    // Drawn before the buff and the skill are looked at, so each call that gets this far takes one
    // draw here whatever they turn out to be.
    const float draw = DrawFineChance();
    const auto action = PlaySkillAction::Of(unit);
    const auto buff = GetBuff(unit, UnitBuffType::CountCounterAttack);
    // The attempt costs a use of the buff, even if the chance then fails.
    if (buff)
        UseBuff(unit, *buff, *action->skillUnit);
    // A buff of 0.2 and a counter ratio of 0.3 against a block of 0.1 give 0.4, which passes a
    // draw of up to 0.4.
    const float chance = (buff ? buff->GetEffectValue() : 0) + GetCountAttack(unit) - GetBlockCountAttack(currentUnit);
    const auto skill = GetSkillInfo(unit, SkillSlot::Chain1);
    // Unlike every other chance, this one passes when it equals the draw.
    if (chance < draw || !skill) {
        // The use of the buff must travel all the same.
        if (buff)
            attackDelta.changeUnit.push_back(action->skillUnit);
        return false;
    }

    const Link<BasePlayUnit> foe = &currentUnit;
    // These passives fire once the counterattack is certain, and before its skill is worked out.
    EffectPassiveSkillCalc(unit, UnitPassiveCheckTime::Active_CountAttack, foe, &unit, *action->skillUnit, actions, false);
    skill->SkillCalc({&unit, foe, foe, foe, UnitAttackType::CountAttack}, {foe}, action, actions, true);
    return true;
}
