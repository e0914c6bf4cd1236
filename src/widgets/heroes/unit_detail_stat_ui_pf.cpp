/*
 * Fills the labels of a stat sheet from one record of a hero and his items, fetched once. Two
 * lists pair each label with its stat type: the first shows plain amounts as whole numbers, the
 * second shows fractions as percentages. A further stat belongs in the list that fits its scale.
 */
#include "widgets/heroes/unit_detail_stat_ui_pf.h"

#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/abilities.h"
#include "framework/text/bctm_pro.h"

COMPONENT(UnitDetailStatUIPF)

void UnitDetailStatUIPF::init(std::int64_t uid)
{
    using enum EUnitAbilityType;
    const auto hero = BMUserInfo::GetUnitAndItemInfo(uid);

    // Only the first pair is spelled out, as the list takes its element type from it. An amount of
    // 1234.9 reads 1234.
    for (const auto& [label, type] :
         {std::pair(attackValueText, AP), {hpValueText, HP}, {defenseValueText, Armor}, {speedValueText, SPEED}})
        label->SetText(Truncate(BMUnit::GetTotalAbilityPassiveView(type, hero)));

    // A ratio of 0.25 is shown as 25.0; no percent sign is added here.
    for (const auto& [label, type] : {std::pair(criticalValueText, CriticalRatio),
                                      {criticalDamageValueText, CriticalDamage},
                                      {skillDamageValueText, SkillDamage},
                                      {precisionValueText, Precision},
                                      {blockValueText, Block},
                                      {armorBreakValueText, ArmorBreak},
                                      {damageReductionValueText, DamageReduction},
                                      {ccimmuneValueText, CCImmune},
                                      {ccimmunePrecisionValueText, CCImmunePrecision}})
        label->SetText(FormatNumber(BMUnit::GetTotalAbilityPassiveView(type, hero) * 100, "N1"));
}
