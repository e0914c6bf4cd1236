#pragma once

#include "base/enums/battle/unit_skill_type.h"
#include "base/enums/heroes/e_grade.h"
#include "base/enums/heroes/role_stat_point_type.h"
#include "engine/flow/load.h"
#include "engine/scene/link.h"

class Image;
struct BRUnitInfo;
struct Sprite;

// Put the pictures of heroes, and the icons of what classifies them, into images. A value without a picture loads nothing.
namespace BMUnit {

// A hero record shows the skin that it wears.
void SetUnitProfileLong(const BRUnitInfo& hero, Link<Image> image);
void SetUnitProfileLong(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image);
Load<Ref<Sprite>> SetUnitProfileDetailBack(const BRUnitInfo& hero, Link<Image> image);
Load<Ref<Sprite>> SetUnitProfileDetailBack(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image);
// The hero's face, as its profile resource shows it.
void SetUnitProfile(std::int32_t unitID, Link<Image> image, std::int32_t skinIndex = -1);
void SetUnitChainImg(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image);
void SetUnit1ChainImg(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image);
void SetUnitSpecialChainImg(std::int32_t unitID, std::int32_t skinIndex, Link<Image> image);
void GetUnitHeroDungeonImage(std::int32_t unitID, Link<Image> image);
void SetHerodungeonUnitBackground(std::int32_t groupID, Link<Image> image);

// The grade's letter, the cover of a skill of that grade, and the grade's star.
void SetUnitGradeIconString(std::int32_t grade, Link<Image> image);
void SetGradeSkillCoverSprite(std::int32_t grade, Link<Image> image);
void SetGradeSprite(EGrade grade, Link<Image> image);
void SetUnitRoleTypeIcon(std::int32_t roleType, Link<Image> image);
void SetUnitElementIcon(std::int32_t elementID, Link<Image> image);
// The role, and the stat, of a role stat.
void SetAwakenSlotRoleTypeIcon(RoleStatPointType type, Link<Image> image);
void SetAwakenSlotStatIcon(RoleStatPointType type, Link<Image> image);
void SetSkillIcon(UnitSkillType kind, std::int32_t skillID, Link<Image> image);
Load<Ref<Sprite>> SetBuffIcon(std::int32_t buffID, Link<Image> image);

} // namespace BMUnit
