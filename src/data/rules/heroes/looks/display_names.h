#pragma once

#include "base/enums/heroes/e_grade.h"
#include "base/enums/heroes/e_unit_class.h"
#include "base/enums/heroes/role_stat_point_type.h"

struct BRUnitInfo;

// Localised names of what classifies a hero. A value without a name gives the empty text.
namespace BMUnit {

std::string GetUnitGroupName(std::int32_t groupID);
std::string GetUnitRoleTypeName(std::int32_t roleType);
std::string GetUnitElementName(std::int32_t elementID);
// The letter of a grade, for items and groups.
std::string GetGradeName(EGrade grade);
// A hero's grade as a condition, in the stars that he wears ("2★").
std::string GetUnitGradeName(std::int32_t grade);
std::string GetUnitRarenessName(EUnitClass rareness);
// The role for which a role stat counts.
std::string GetAwakenSlotRoleTypeName(RoleStatPointType type);
// Whom an item's use condition asks for.
std::string GetUseConditionDesc(std::int32_t conditionType, std::int32_t conditionValue);
// What the hero needs first, for an awakening node that is closed to him.
std::string GetAwakenObstacle(const BRUnitInfo& hero, std::int32_t partsID);

} // namespace BMUnit
