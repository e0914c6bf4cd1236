/*
 * Fills a unit's skillSlot from its skillList and answers questions about these slots.
 * SetSkillSlot has to run before the queries and GetSkillPreloadList, which read skillSlot and not
 * skillList. The chain slot is tied to SP: a special skill there sets the maximum, and
 * CheckUseSpecialChain asks for full SP and a skill that isn't switched off.
 */
#include "battle/units/held_skills.h"

#include "battle/skills/unit_skill_calc.h"
#include "battle/units/base_play_unit.h"
#include "content/rows/battle/damage_effect_rows.h"
#include "content/rows/battle/motion_rows.h"
#include "content/rows/battle/skill_rows.h"

namespace {

constexpr std::int32_t SPOfSpecialSkill = 5;

void AddPacks(const DamageEffectData& effect, std::vector<std::string>& packs)
{
    // A child without a prefab or a bundle has nothing to load. The packs keep the order in which
    // they are first met.
    for (const auto& child : effect.chiledEffect)
        if (!child->prefeb.empty() && !child->assetBundle.empty() && std::ranges::count(packs, child->assetBundle) == 0)
            packs.push_back(child->assetBundle);
}

void AddPacks(const UnitMotionMoveData& motion, std::vector<std::string>& packs)
{
    for (const auto& target : motion.motionTargetList)
        for (const auto& move : target->motionList)
            if (const auto effect = move->damageCreate ? BMUnit::GetDamageEffectInfo(move->damageID) : nullptr)
                AddPacks(*effect, packs);
}

} // namespace

void SetSkillSlot(BasePlayUnit& unit)
{
    for (const auto& [slot, skill] : unit.skillList) {
        SetSkillSlot(unit, skill->skill_ID, slot, skill->skin_Index);
        if (const auto special = slot == SkillSlot::ChainSkill ? BMUnit::GetSpecialSkill(skill->skill_ID) : nullptr) {
            // Overwrites the slot that was filled just above. If the table lacks the active skill,
            // the first one stays.
            SetSkillSlot(unit, special->ActiveSkillID, slot, skill->skin_Index);
            unit.maxSKP = SPOfSpecialSkill;
            // SP starts empty, so the special skill has to wait until 5 are gathered.
            unit.currentSKP = 0;
        }
    }
}

void SetSkillSlot(BasePlayUnit& unit, std::int32_t skillID, SkillSlot slot, std::int32_t skinIndex)
{
    if (const auto row = BMUnit::GetUnitSkillInfo(skillID))
        unit.skillSlot[slot] = UnitSkillCalc::InitSkill(*row, skinIndex);
}

std::vector<std::string> GetSkillPreloadList(const BasePlayUnit& unit)
{
    std::vector<std::string> packs;
    for (const auto& [slot, skill] : unit.skillSlot)
        for (const auto& group : skill->skill)
            if (const auto motion = BMUnit::GetMotionInfo(group.MotionID))
                AddPacks(*motion, packs);
    return packs;
}

Ref<UnitSkillCalc> GetSkillInfo(const BasePlayUnit& unit, SkillSlot slot)
{
    return unit.skillSlot.Get(slot);
}

std::int32_t GetSkillID(const BasePlayUnit& unit, SkillSlot slot)
{
    const auto skill = GetSkillInfo(unit, slot);
    return skill ? skill->skillID : -1;
}

bool CheckSkillOff(const BasePlayUnit& unit, SkillSlot slot)
{
    // A set bit means off, and its position is the slot's number: for slot number 3, a mask of 8
    // gives 8 >> 3 & 1 = 1. Slots outside this range are never off.
    return slot >= SkillSlot::Chain1 && slot <= SkillSlot::ChainSkill && (unit.skillOnOff >> ToInt(slot) & 1);
}

bool CheckCooltimeSpecialSkill(const BasePlayUnit& unit)
{
    // Without the test of the slot, a unit with 0 SP and a maximum of 0 would count as full.
    return GetSkillInfo(unit, SkillSlot::ChainSkill) && unit.currentSKP >= unit.maxSKP;
}

bool CheckUseSpecialChain(const BasePlayUnit& unit)
{
    return !CheckSkillOff(unit, SkillSlot::ChainSkill) && CheckCooltimeSpecialSkill(unit);
}
