#pragma once

#include "base/enums/heroes/e_grade.h"
#include "engine/core/color.h"
#include "engine/core/ref.h"

struct ObjectPositionSettingData;
struct UnitGradeImgInfo;

// How grades, elements and hero groups are coloured and pictured.
namespace BMUnit {

// None until the tables are loaded.
Ref<const ObjectPositionSettingData> objectBasePosition();
Ref<const UnitGradeImgInfo> GetUnitGradeUIInfo(EGrade grade);
Color GetSkillTreeProfileLineColor(EGrade grade);
Color GetHerodungeonUnitBackgroundColor(std::int32_t groupID);
// What a hero of that element stands before, on cards and in cut-ins.
Color GetElementGroundColor(std::int32_t elementID);

} // namespace BMUnit
