/*
 * Turns one use of a skill into actions: it picks the targets of each group, records them in the
 * use's action, then runs the groups' effects in order. SkillCalc picks for the whole skill before
 * the first of its effects runs, so a foe that the first group fells is still a target of the
 * second. The action's playEffect tells whether its effects have been started. SkillNextPartCalc
 * walks a list for actions where it is still false and hands them to SkillPartCalc, which finds
 * its user in the member that SkillCalc has set.
 */
#include "battle/skills/unit_skill_calc.h"

#include "battle/skills/effect_rows.h"
#include "battle/skills/part_use.h"
#include "battle/skills/skill_conditions.h"
#include "battle/skills/target_selectors.h"
#include "battle/units/held_buffs.h"
#include "battle/units/held_passives.h"
#include "battle/units/hp_change.h"
#include "battle/units/play_log.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_turn.h"

namespace {

constexpr std::int32_t MotionsPerSkin = 100;

// Far beyond anything that a battle needs.
constexpr int MaxPasses = 300;
// The passes bound a chain that goes on one by one, the actions one in which each sets off
// several.
constexpr std::size_t MaxActions = 3000;

// Those whom the groups of one use may pick.
class Candidates {
public:
    // A provoked user sees no foe but its provoker.
    Candidates(const BasePlayUnit& user, const UnitList& all) : all(all)
    {
        const auto provoker = GetProvoker(user);
        for (const auto& unit : all)
            if (!unit->IsDie() && (!provoker || unit == provoker || unit->IsAllyOf(user)))
                living.push_back(unit);
        unpicked = living;
    }

    // Picks are taken out of unpicked even when the group itself may repeat. If the first group
    // takes foe 1, a second without duplicate chooses among the others, while one with duplicate
    // may take foe 1 again.
    UnitList Pick(const UnitSkillTarget& group, const SkillUse& use)
    {
        // The fallen are not in living, so these two types need the whole list, which a provoker
        // does not narrow either.
        const bool seeksFallen =
            group.targetType == UnitSkillTargetType::Ally1Die || group.targetType == UnitSkillTargetType::AllyDieAll;
        const UnitList targets = GetTarget(group.targetType, use, seeksFallen ? all : group.duplicate ? living : unpicked);
        for (const auto& target : targets)
            std::erase(unpicked, target);
        return targets;
    }

private:
    // Refers to the caller's list, which must outlive this object.
    const UnitList& all;
    UnitList living;
    UnitList unpicked;
};

Ref<PlayTargetSkillPart> NewGroupRecord(const UnitSkillTarget& group, const UnitList& targets)
{
    const auto record =
        Ref<PlayTargetSkillPart>::Of({.unitTaget = targets, .effectList = group.effectList, .motionID = group.MotionID});
    for (const auto& target : targets)
        record->unitTagetPacket.push_back(MultiPlayUnitChangeInfo::Of(*target));
    return record;
}

bool CheckAttackType(const Ref<UnitPartSkill>& part)
{
    using enum UnitSkillPartType;
    return part->type == Attack || part->type == TrueDamageAttack || part->type == AttackOneTargetCritical;
}

// The foes of a chain skill may strike back, and its attacks set off the user's passives before they land.
void BeginChainAttack(const SkillUse& use, const PlayTargetSkillPart& group, PlaySkillAction& action, SkillActions& actions)
{
    // Runs before SkillCalc appends the action, so what the passives append to the list stands
    // ahead of it.
    BasePlayUnit& user = *use.skillUnit;
    for (const auto& target : group.unitTaget)
        if (!target->IsAllyOf(user))
            action.counterUnit.push_back(target);
    // One attack among the effects is enough, and the passives run once for each target, not once
    // for each attack.
    if (std::ranges::any_of(group.effectList, CheckAttackType))
        for (const auto& target : group.unitTaget)
            EffectPassiveSkillCalc(user, UnitPassiveCheckTime::Active_AttackStart, use.attackUnit, target, *action.skillUnit,
                                   actions, true);
}

// After a group of a chain skill has dealt damage.
void EndChainAttack(BasePlayUnit& user, BasePlayUnit& target, MultiPlayUnitChangeInfo& userDelta, SkillActions& actions)
{
    if (const auto stigma = GetBuff(target, UnitBuffType::StigmaGuardian)) {
        // The heal is measured by the max HP of the unit that created the buff, not by the
        // target's: 2000 HP and a value of 0.05 give 100. Without a creator it is 0.
        const double maxHP = stigma->CreateUnit ? stigma->CreateUnit->GetMaxHP() : 0;
        const auto heal = static_cast<float>(maxHP * stigma->GetEffectValue());
        AddHPCalc(user, {.amount = heal, .skillUnit = &user, .hpCalcType = ChangetHPType::Heal}, userDelta, actions);
    }
    EffectPassiveSkillCalc(user, UnitPassiveCheckTime::Active_AttackDamage, &user, &target, userDelta, actions, false);
    EffectPassiveSkillCalc(target, UnitPassiveCheckTime::Active_DeffenceDamage, &target, &user, userDelta.GetUnitTarget(target),
                           actions, false);
}

bool DrawMiss(const PartUse& use)
{
    constexpr auto Blind = UnitBuffType::LossOfSight;
    if (use.part.checkNotLossOfSight || !ContainsBuff(use.user, Blind))
        return false;
    const float chance = use.part.CheckAddEffect ? GetBuffEffectPer2(use.user, Blind) : GetBuffEffectPer(use.user, Blind);
    // The draw comes before the look at the chance, so a chance of 0 uses one up too, but leaves
    // no line in the log.
    const bool misses = chance > DrawFineChance();
    if (chance > 0)
        PlayLog::QaLine(use.user, "LossOfSight {} : {}", misses ? "Suc" : "Fail", chance);
    return misses;
}

// Runs one effect on those of the group who meet its condition, unless it misses, is silenced, or the user's condition fails.
void SkillEndActionTimeCalc(PartUse use, UnitSkillType skillType)
{
    for (const auto& target : use.group.unitTaget)
        if (CheckUnitSkillDefCondition(*target, use.part, use.user))
            use.targets.push_back(target);

    // The miss is drawn for each effect, so one effect of a chain skill may miss and the next
    // land. After a miss, neither silence nor the user's condition is looked at. Silence stops
    // just the effects with CheckAddEffect.
    if (skillType == UnitSkillType::ChainSkill && DrawMiss(use))
        use.DeltaOf(use.user).AddSkillUnitBuff(UnitBuffType::LossOfSight, BuffSkillColorType::Red);
    else if (use.part.CheckAddEffect && ContainsBuff(use.user, UnitBuffType::Silence))
        use.DeltaOf(use.user).AddSkillUnitBuff(UnitBuffType::Silence, BuffSkillColorType::Red);
    else if (CheckUnitSkillAtkCondition(use.user, use.part))
        SkillEndActionPart(use);
}

// At most one of those who were attacked strikes back.
void SkillPartCounterCalc(BasePlayUnit& user, PlaySkillAction& action, SkillActions& actions)
{
    // A unit whose TargetCounterAttack returns false passes the chance on to the next, in the
    // order in which the groups picked them.
    for (const auto& unit : action.counterUnit)
        if (!unit->IsDie() && !ContainsBuff(*unit, UnitBuffType::Confusion) &&
            TargetCounterAttack(*unit, user, *action.skillUnit, actions))
            return;
}

// Appends what the stage produces, and all that follows from that.
template<class F> void ResolveStage(SkillActions& actions, F stage)
{
    // With a list of its own, SkillNextPartCalc runs only what this stage has set off, and actions
    // that already wait in the caller's list go on waiting.
    SkillActions produced;
    stage(produced);
    SkillNextPartCalc(produced);
    actions.insert(actions.end(), produced.begin(), produced.end());
}

} // namespace

Ref<UnitSkillCalc> UnitSkillCalc::InitSkill(const UnitSkillData& row, std::int32_t skinIndex)
{
    const auto built = Ref<UnitSkillCalc>::Make();
    built->skillID = row.skillID;
    built->skillType = row.skillType;
    built->alramType = row.alramType;
    built->alramStringID = row.alramStringID;
    for (const auto& group : row.skill) {
        if (!HasSelector(group->targetType))
            continue;
        // The sum is made in 64 bits and then saturated, so a large skin index cannot wrap around.
        // Motion 7 with skin 2 gives 207; a negative index counts as skin 0.
        const std::int32_t motionID = Saturate32(group->MotionID + std::int64_t{std::max(skinIndex, 0)} * MotionsPerSkin);
        built->skill.push_back({group->targetType, group->duplicate, motionID});
        // A group left without effects stays in the skill, and still picks targets and uses them
        // up.
        for (const auto& part : group->effect)
            if (HasEffect(part->type))
                built->skill.back().effectList.push_back(Ref<UnitPartSkill>::Of({*part}));
    }
    return built;
}

void UnitSkillCalc::SkillCalc(const SkillUse& use, const UnitList& all, const Ref<PlaySkillAction>& action, SkillActions& actions,
                              bool effect)
{
    // Kept for SkillPartCalc, which gets only the action and may run later, out of
    // SkillNextPartCalc.
    skillUnit = use.skillUnit;
    BasePlayUnit& user = *skillUnit;
    Candidates candidates(user, all);
    if (use.attackType != UnitAttackType::PassiveAction)
        user.InitSkillNeedUnitState(SkillNeedUnitState::CriticalCount);

    for (const auto& group : skill) {
        const UnitList targets = candidates.Pick(group, use);
        if (targets.empty())
            continue;
        action->addAction.push_back(NewGroupRecord(group, targets));
        if (skillType == UnitSkillType::ChainSkill)
            BeginChainAttack(use, *action->addAction.back(), *action, actions);
    }

    actions.push_back(action);
    // This Ref keeps the skill alive for as long as the action may wait.
    action->useSkill = Ref<UnitSkillCalc>::From(this);
    action->playEffect = effect;
    action->alramType = alramType;
    action->alramStringID = alramStringID;
    if (!effect)
        return;

    // The skill's own effects and all that they set off are done before a foe strikes back. Only
    // an Attack gets the second stage, so a counterattack is not countered in turn.
    ResolveStage(actions, [&](SkillActions& produced) { SkillPartCalc(*action, produced); });
    if (use.attackType == UnitAttackType::Attack)
        ResolveStage(actions, [&](SkillActions& produced) { SkillPartCounterCalc(user, *action, produced); });
}

void UnitSkillCalc::SkillPartCalc(PlaySkillAction& action, SkillActions& actions) const
{
    BasePlayUnit& user = *skillUnit;
    for (const auto& group : action.addAction) {
        // Cleared for each group, so that the check after the effects tells of this group alone.
        // Otherwise a heal in the second group would pass for an attack because the first group
        // was one.
        user.InitSkillNeedUnitState(SkillNeedUnitState::RealAttackSkill);
        user.InitSkillNeedUnitState(SkillNeedUnitState::RealHealSkill);
        for (const auto& part : group->effectList)
            SkillEndActionTimeCalc({*part, user, {}, *action.skillUnit, *group, actions}, skillType);
        if (skillType == UnitSkillType::ChainSkill && user.IsSkillNeedUnitState(SkillNeedUnitState::RealAttackSkill))
            for (const auto& target : group->unitTaget)
                EndChainAttack(user, *target, *action.skillUnit, actions);
    }
}

std::vector<UnitSkillAniNotInGame> UnitSkillCalc::GetTargetNotInGame(BasePlayUnit& user, const UnitList& units) const
{
    std::vector<UnitSkillAniNotInGame> steps;
    // No Candidates here: each group chooses from all the units, so earlier picks, deaths and a
    // provoker narrow nothing before GetTarget.
    for (const auto& group : skill)
        steps.push_back({group.MotionID, GetTarget(group.targetType, {.skillUnit = &user, .attackUnit = &user}, units)});
    return steps;
}

void SkillNextPartCalc(SkillActions& actions)
{
    // The list grows at its end, so walking it once takes the passes in their order.
    std::size_t passEnd = actions.size();
    // With two actions at the start, the first pass ends at index 2. If they append three, the
    // second pass runs from 2 to 5.
    int passes = 1;
    for (std::size_t next = 0; next < actions.size(); ++next) {
        if (next == passEnd) {
            passEnd = actions.size();
            ++passes;
        }
        // A copy of the Ref, since SkillPartCalc appends to this same list and may move its
        // elements.
        const auto action = actions[next];
        if (action->playEffect)
            continue;
        if (passes > MaxPasses || actions.size() > MaxActions) {
            Log::Error("skill {} and those that answer it set each other off without end", action->useSkill->skillID);
            // Those whose effects have run stay, as their results already stand. Only the waiting
            // ones are dropped.
            std::erase_if(actions, [](const auto& waiting) { return !waiting->playEffect; });
            return;
        }
        action->playEffect = true;
        action->useSkill->SkillPartCalc(*action, actions);
    }
}
