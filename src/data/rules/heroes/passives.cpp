/*
 * Collects the passives a hero has and works out how their effects change an ability.
 * GetPassiveList fills the slots from awakening nodes first and scene cards second.
 * GetPassiveViewGroups then keeps the effect groups that hold for the hero at all times, and
 * GetTotalAbilityPassiveView adds up their effects. EffectsOn is the shared key: it names, for
 * each ability, the effect types that add or remove points and ratios, and both total formulas
 * depend on its order.
 */
#include "data/rules/heroes/passives.h"

#include "base/enums/battle/unit_skill_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/battle/passive_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"

namespace BMUnit {

namespace {

// The effects that change one ability, in the order of EUnitAbilityAddType.
using AbilityEffects = std::array<PassiveEffectType, 4>;

// The four places are points added, ratio added, points removed and ratio removed. None marks a
// way in which the ability cannot be changed.
AbilityEffects EffectsOn(EUnitAbilityType type)
{
    using Ability = EUnitAbilityType;
    using enum PassiveEffectType;
    // For abilities that change by points only: both ratio places stay None.
    const auto fixed = [](PassiveEffectType add, PassiveEffectType remove = None) {
        return AbilityEffects{add, None, remove, None};
    };
    // Maps an ability to the effect at the same distance from the first of its series: the ability
    // for RoleplayType2 gives the first effect's number plus 2. Both enums must therefore list the
    // roles without gaps and in the same order.
    const auto ofRole = [&](Ability firstAbility, PassiveEffectType firstEffect) {
        return fixed(static_cast<PassiveEffectType>(ToInt(firstEffect) + ToInt(type) - ToInt(firstAbility)));
    };

    if (type >= Ability::TargetAP_Ratio_RoleplayType0 && type <= Ability::TargetAP_Ratio_RoleplayType5)
        return ofRole(Ability::TargetAP_Ratio_RoleplayType0, StatAdd_TargetAP_Ratio_RoleplayType0);
    if (type >= Ability::Deffence_Ratio_RoleplayType0 && type <= Ability::Deffence_Ratio_RoleplayType5)
        return ofRole(Ability::Deffence_Ratio_RoleplayType0, DeffenceAdd_TargetAP_Ratio_RoleplayType0);

    // Only AP, HP, Armor and SPEED can change by ratio. Effects such as
    // StatAdd_CriticalDamage_Ratio stand in the place for points despite their names, so their
    // values are added to the ability and do not multiply it.
    switch (type) {
    case Ability::AP: return {StatAdd_AP, StatAdd_AP_Ratio, StatDel_AP, StatDel_AP_Ratio};
    case Ability::HP: return {StatAdd_HP, StatAdd_HP_Ratio, StatDel_HP, StatDel_HP_Ratio};
    case Ability::Armor: return {StatAdd_Armor, StatAdd_Armor_Ratio, StatDel_Armor, StatDel_Armor_Ratio};
    case Ability::SPEED: return {StatAdd_SPEED, StatAdd_SPEED_Ratio, StatDel_SPEED, StatDel_SPEED_Ratio};
    case Ability::SkillDamage: return fixed(StatAdd_SkillDamage, StatDel_SkillDamage);
    case Ability::Precision: return fixed(StatAdd_Precision, StatDel_Precision);
    case Ability::Block: return fixed(StatAdd_Block, StatDel_Block);
    case Ability::CriticalRatio: return fixed(StatAdd_Critical, StatDel_Critical);
    case Ability::CriticalDamage: return fixed(StatAdd_CriticalDamage_Ratio, StatDel_CriticalDamage_Ratio);
    case Ability::CCImmune: return fixed(StatAdd_CCImmune);
    case Ability::DamageReduction: return fixed(StatAdd_DamageReduction);
    case Ability::CountAttack: return fixed(StatAdd_CountAttack, StatDel_CountAttack);
    case Ability::ExtraHit: return fixed(StatAdd_ExtraHit, StatDel_ExtraHit);
    case Ability::PincerAttack: return fixed(StatAdd_PincerAttack, StatDel_PincerAttack);
    case Ability::BlockCountAttack: return fixed(StatAdd_BlockCountAttack, StatDel_BlockCountAttack);
    case Ability::BlockExtraHit: return fixed(StatAdd_BlockExtraHit, StatDel_BlockExtraHit);
    case Ability::BlockPincerAttack: return fixed(StatAdd_BlockPincerAttack, StatDel_BlockPincerAttack);
    case Ability::CCImmunePrecision: return fixed(StatAdd_CCImmunePrecision, StatDel_CCImmunePrecision);
    case Ability::TargetAP_Ratio_Hero: return fixed(StatAdd_SkillDamage_Ratio_Hero);
    // With None in all four places every sum is 0, and the totals give the base value back
    // unchanged.
    default: return fixed(None);
    }
}

// An effect of type None changes nothing.
template<class Sum> Sum SumOfKind(PassiveEffectType kind, const std::vector<Ref<PassiveEffectInfo>>& effects)
{
    // The caller chooses the type in which the values add up. Float and double round differently,
    // so changing it can shift the last digits of a total.
    Sum sum = 0;
    if (kind != PassiveEffectType::None)
        for (const auto& effect : effects)
            if (effect->type == kind)
                sum += effect->floatValue;
    return sum;
}

// Of two nodes for one slot the higher level counts, the earlier on a tie.
void AddAwakeningPassives(const BRUnitInfo& hero, PassiveMap& passives)
{
    for (const auto& node : GetActiveAwakenParts(hero)) {
        if (node->unitSkillType != ToInt(UnitSkillType::PassiveSkill))
            continue;
        // The index creates an empty entry for a new slot, which is why null is tested next. The
        // kind of the node is checked before this, so that other nodes leave no empty entries
        // behind.
        Ref<UnitSkillPassiveInfo>& passive = passives[static_cast<PassiveSkillSlot>(node->skillSlotType)];
        // A strict comparison keeps the earlier node on a tie: levels 2, 3, 3 for one slot end
        // with the first of the two at level 3.
        if (!passive || passive->passive_level < node->skilllevel)
            passive = Ref<UnitSkillPassiveInfo>::Of({.passive_ID = node->skillID, .passive_level = node->skilllevel});
    }
}

// A card takes the slot of its place in the list, whatever is there.
void AddSceneCardPassives(const BRUnitInfo& hero, PassiveMap& passives)
{
    std::int32_t nextSlot = ToInt(PassiveSkillSlot::Slot_2);
    for (const auto& card : hero.vecSceneCardInfo) {
        // The slot advances before the skill is checked, so a card without a skill still uses up
        // its place. If the second of three cards has none, the third still takes the second slot
        // after Slot_2, and an awakening passive in the skipped slot stays.
        const auto slot = static_cast<PassiveSkillSlot>(nextSlot++);
        const auto skill = GetSceneCardSkillInfo(card->ID, card->SkillGrade);
        if (!skill)
            continue;
        const auto item = ExpectedItemInfo(card->ID);
        // The shown name is that of the card's item, or -1 when the item has no row; the passive
        // itself is added either way.
        passives[slot] = Ref<UnitSkillPassiveInfo>::Of({.passive_ID = skill->skillID,
                                                        .passive_level = GetSceneCardLevel(*card),
                                                        .passive_effectStringID = item ? item->nameID : -1,
                                                        .passive_effectStringGreen = skill->effectStringGreen == 1});
    }
}

} // namespace

// This row holds the target and effect groups that the totals are built from; GetPassiveInfo reads
// another table under the same kind of id.
Ref<const PassiveGroupInfo> GetPassive(std::int32_t passiveID)
{
    return heroTables->passiveInfo.Get(passiveID);
}

Ref<const SkillPassiveInfoTable> GetPassiveInfo(std::int32_t passiveID)
{
    return heroTables->skillPassiveInfo.Get(passiveID);
}

PassiveMap GetPassiveList(const BRUnitInfo& hero)
{
    PassiveMap passives;
    AddAwakeningPassives(hero, passives);
    // Cards must come second: they overwrite their slots whatever the level, while the awakening
    // step compares levels and would measure its nodes against the cards.
    AddSceneCardPassives(hero, passives);
    return passives;
}

PassiveEffectType GetAbilityPassiveType(EUnitAbilityType type, EUnitAbilityAddType addType)
{
    const AbilityEffects effects = EffectsOn(type);
    const auto index = static_cast<std::size_t>(addType);
    // A negative addType turns into a huge index in the unsigned cast, so the one comparison
    // covers both ends of the range.
    return index < effects.size() ? effects[index] : PassiveEffectType::None;
}

double GetTotalPassiveAbility(float value, EUnitAbilityType type, const std::vector<Ref<PassiveEffectInfo>>& effects)
{
    const auto sum = [&](EUnitAbilityAddType way) { return SumOfKind<double>(GetAbilityPassiveType(type, way), effects); };
    using enum EUnitAbilityAddType;
    // Ratios act on the value only, one after the other, and the points stay outside them. With a
    // value of 1000, 0.2 added, 0.1 removed, 50 points added and 30 removed, this is 50 + 0.9 *
    // 1.2 * 1000 - 30 = 1100.
    return sum(AddFixPoint) + (1 - sum(DelRatio)) * ((1 + sum(AddRatio)) * value) - sum(DelFixPoint);
}

bool CheckPassiveViewTargetGroup(const UnitInfo& row, const std::vector<Ref<PassiveTargetInfo>>& targets)
{
    // Every condition has to hold, and an empty list passes. Effects aimed at enemies never count
    // for the hero's own numbers. Kinds of target not named here do not exclude the group.
    return std::ranges::all_of(targets, [&](const auto& target) {
        switch (target->type) {
        case PassiveTargetType::TargetRoleType: return target->intValue == row.RoleType;
        case PassiveTargetType::TargetGroupID: return target->intValue == row.GroupID;
        case PassiveTargetType::TargetElimentalType: return target->intValue == row.ElementID;
        case PassiveTargetType::TargetEnermyUnit:
        case PassiveTargetType::TargetTeamEnermy: return false;
        default: return true;
        }
    });
}

bool CheckPassiveViewActiveGroup(const UnitInfo&, const std::vector<Ref<PassiveActiveInfo>>& triggers)
{
    // One trigger of another type is enough to drop the group, since its effect would not hold all
    // the time. A group without triggers passes.
    return std::ranges::all_of(triggers, [](const auto& trigger) { return trigger->type == PassiveActiveType::TimeAll_Passive; });
}

std::vector<Ref<const PassiveGroupTargetEffectInfo>> GetPassiveViewGroups(const UnitInfo& row, const PassiveMap& passives)
{
    std::vector<Ref<const PassiveGroupTargetEffectInfo>> groups;
    // One group per passive is only a first guess at the size; a passive can add several groups or
    // none.
    groups.reserve(passives.size());
    for (const auto& [slot, learned] : passives) {
        // Only the passive's id selects the effects; the learned level is not read here. An id
        // without a row is skipped.
        const auto passive = GetPassive(learned->passive_ID);
        if (!passive)
            continue;
        for (const auto& group : passive->targetEffectGroup)
            if (CheckPassiveViewTargetGroup(row, group->targetGroup) && CheckPassiveViewActiveGroup(row, group->activeGroup))
                groups.push_back(group);
    }
    return groups;
}

double GetTotalAbilityPassiveView(EUnitAbilityType type, double base, const UnitInfo& row, const PassiveMap& passives)
{
    // The groups do not depend on the ability. To show several abilities of one hero, collect the
    // groups once and call the other overload for each.
    return GetTotalAbilityPassiveView(type, base, GetPassiveViewGroups(row, passives));
}

double GetTotalAbilityPassiveView(EUnitAbilityType type, double base,
                                  const std::vector<Ref<const PassiveGroupTargetEffectInfo>>& viewGroups)
{
    // Looked up once before the loops, since the effect types depend only on the ability. sums
    // keeps the same order as kinds.
    const AbilityEffects kinds = EffectsOn(type);
    std::array<double, 4> sums{};
    for (const auto& group : viewGroups)
        for (std::size_t way = 0; way < sums.size(); ++way)
            sums[way] += SumOfKind<float>(kinds[way], group->effectGroup);

    // The names must follow the order of AbilityEffects; swapping two would compile and give wrong
    // totals.
    const auto [addFix, addRatio, delFix, delRatio] = sums;
    // The same formula as in GetTotalPassiveAbility, but each group is summed in float before it
    // goes into the double total.
    return addFix + (addRatio + 1) * base * (1 - delRatio) - delFix;
}

} // namespace BMUnit
