#pragma once

#include "base/enums/battle/skill_slot.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRSceneCard;
struct BRUnitInfo;
struct DamageEffectData;
struct SkillActiveInfoTable;
struct SkillLvUp;
struct SpecialSkillGradeUpTableInfo;
struct SpecialSkillLearnTableInfo;
struct SpecialSkillListInfo;
struct UnitMotionCameraMoveData;
struct UnitMotionMoveData;
struct UnitSkillData;
struct UnitSkillSlotInfo;

using SkillMap = OrderedMap<SkillSlot, Ref<UnitSkillSlotInfo>>;

// Which skill sits in which slot of a hero, and the rows behind a skill.
namespace BMUnit {

// What a skill does, how it is named and pictured, and how it is played.
Ref<const UnitSkillData> GetUnitSkillInfo(std::int32_t skillID);
Ref<const SkillActiveInfoTable> GetActiveSkillInfo(std::int32_t skillID);
Ref<const DamageEffectData> GetDamageEffectInfo(std::int32_t damageEffectID);
Ref<const UnitMotionMoveData> GetMotionInfo(std::int32_t motionID);
Ref<const UnitMotionCameraMoveData> GetMotionCameraInfo(std::int32_t motionCameraID);

// The slots without awakening, and with it.
SkillMap GetBaseSkill(std::int32_t unitID, std::int32_t skinIndex);
SkillMap GetSkillList(const BRUnitInfo& hero);

struct LearnedSpecialSkill {
    Ref<const SpecialSkillListInfo> info;
    std::int32_t level = 0;
};

Ref<const SpecialSkillListInfo> GetSpecialSkill(std::int32_t specialSkillID);
Ref<const SpecialSkillListInfo> GetSpecialSkill(const BRUnitInfo& hero);
// Nothing when the hero's special slot is empty.
std::optional<LearnedSpecialSkill> GetSpecialSkillWithLevel(const BRUnitInfo& hero);
// The first of the hero's cards that carries a special skill.
Ref<BRSceneCard> GetSpecialSkillSceneCard(const BRUnitInfo& hero);

// The awakening nodes that raise a slot, by level; the first that the hero has not learned; whether he can learn it now.
std::vector<Ref<const SkillLvUp>> GetSkillLvTreeList(std::int32_t slot);
Ref<const SkillLvUp> GetNextSkillInfo(const BRUnitInfo& hero, std::int32_t slot);
bool CheckLearnNextSkill(const BRUnitInfo& hero, std::int32_t slot);

// For the idle fight on the dungeon list: a skill that the hero may show, and a monster of the selected floor (or -1).
SkillSlot GetWaitStoryUnitUseSkill(std::int32_t unitID);
std::int32_t GetWaitStoryMonster();

} // namespace BMUnit
