/*
 * Looks up a hero's active skills and passives by slot and hands each to its row. Both kinds of
 * record are reduced to an id and a level, so that one function decides whether a row is filled or
 * hidden.
 */
#include "widgets/heroes/hero_skill_rows.h"

#include "content/rows/battle/skill_rows.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/scene/scene_object.h"
#include "widgets/heroes/skill_desc_ui.h"

COMPONENT(HeroSkillRows)

namespace {

// Stands for a slot whose record is null.
constexpr std::int32_t NoSkill = -1;

void Fill(Link<SkillDescUI> row, UnitSkillType type, std::int32_t index, std::int32_t skillID, std::int32_t level)
{
    ShowPart(row, skillID != NoSkill);
    if (row && skillID != NoSkill)
        row->UpdateUI(type, index, skillID, level);
}

void FillActive(Link<SkillDescUI> row, UnitSkillType type, std::int32_t index, const Ref<UnitSkillSlotInfo>& skill)
{
    Fill(row, type, index, skill ? skill->skill_ID : NoSkill, skill ? skill->skill_level : 0);
}

void FillPassive(Link<SkillDescUI> row, std::int32_t index, const Ref<UnitSkillPassiveInfo>& passive)
{
    Fill(row, UnitSkillType::PassiveSkill, index, passive ? passive->passive_ID : NoSkill, passive ? passive->passive_level : 0);
}

} // namespace

void HeroSkillRows::ShowSkills(const BRUnitInfo& hero)
{
    const SkillMap skills = BMUnit::GetSkillList(hero);
    // Slots count from 0 but the index given to a row counts from 1: slot 0 fills skill1 with
    // index 1.
    for (std::int32_t slot = 0; slot < std::ssize(ChainRows()); ++slot)
        FillActive(ChainRows()[slot], UnitSkillType::ChainSkill, slot + 1, skills.Get(static_cast<SkillSlot>(slot)));
    // The special skill lies under the slot called ChainSkill, while UnitSkillType::ChainSkill
    // means the three rows above.
    FillActive(special, UnitSkillType::SpecialSkill, 1, skills.Get(SkillSlot::ChainSkill));

    const PassiveMap passives = BMUnit::GetPassiveList(hero);
    FillPassive(passive1, 1, passives.Get(PassiveSkillSlot::Slot_0));
    FillPassive(passive2, 2, passives.Get(PassiveSkillSlot::Slot_1));
}
