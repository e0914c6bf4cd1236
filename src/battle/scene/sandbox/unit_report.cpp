/*
 * Builds the description of a unit as one string with Korean labels. The unit's numbers come
 * first, then a block for each of the chain slots and the ChainSkill slot, made by one helper, and
 * last a line for each buff held. Without a unit the text just says that none is chosen.
 */
#include "battle/scene/sandbox/unit_report.h"

#include "battle/skills/unit_skill_calc.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/units/unit_buff.h"
#include "battle/units/unit_stats.h"
#include "data/player/records/br_unit_info_and_item.h"

namespace {

std::string SkillReport(const BasePlayUnit& unit, SkillSlot slot)
{
    std::string text = fmt::format("{}스킬 아이디 : {}\n", slot, GetSkillID(unit, slot));
    // A slot without a skill still gets its ID line and the blank line that ends the block.
    if (const auto skill = GetSkillInfo(unit, slot)) {
        for (const UnitSkillTarget& group : skill->skill) {
            text += fmt::format("타겟 : {}\n모션 아이디 : {}\n데미지 효과\n", group.targetType, group.MotionID);
            for (const auto& part : group.effectList)
                text += fmt::format("{}턴 - {}, 값 - {}\n", part->type, part->turn, part->EffectPer);
        }
    }
    return text + "\n";
}

} // namespace

std::string UnitReport(BasePlayUnit* unit)
{
    // This must come first, as the lines below read through the pointer.
    if (!unit)
        return "선택없음";

    const BRUnitInfo& hero = *unit->unitInfo;
    std::string text = fmt::format("유니트 ID : {}\n레벨 : {}\n초월 : {}\nHP : {}/{}\nAP : {}\n\n", hero.ID, hero.Level,
                                   hero.Tier, unit->calcHP, unit->GetMaxHP(), GetAttackAP(*unit));
    for (const SkillSlot slot : {SkillSlot::Chain1, SkillSlot::Chain2, SkillSlot::Chain3, SkillSlot::ChainSkill})
        text += SkillReport(*unit, slot);
    text += "버프\n";
    for (const auto& buff : unit->currentBuff)
        text += fmt::format("{}/{}턴/{}\n", buff->BuffType, buff->Turn, buff->GetEffectValue());
    return text;
}
