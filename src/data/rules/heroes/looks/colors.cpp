/*
 * Chooses colours and grade pictures for heroes. Grade lines and group backgrounds come from
 * constant lists read through ColorAt, ground colours are looked up by name, and the grade
 * pictures come from the loaded settings object.
 */
#include "data/rules/heroes/looks/colors.h"

#include "content/rows/possessions/hero_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/heroes/tables.h"

namespace BMUnit {

namespace {

// By grade, and by hero group.
constexpr std::array TreeLineColors{Color::Hex(0x72C9D0), Color::Hex(0x1C77DD), Color::Hex(0x9559FC),
                                    Color::Hex(0x9559FC), Color::Hex(0xFCB650), Color::Hex(0xFC27BB)};
// Entry 0 is clear, as is the fallback for unknown groups, so both look the same.
constexpr std::array GroupColors{Color::Clear(), Color::Hex(0xB62A2B), Color::Hex(0x017467), Color::Hex(0x2AA0E6),
                                 Color::Hex(0x8370A3)};

// Both ends are checked, so a number outside the list gives the fallback: with six line colours,
// -1 and 6 both turn white.
Color ColorAt(std::span<const Color> colors, std::int32_t index, Color otherwise)
{
    return index >= 0 && index < std::ssize(colors) ? colors[index] : otherwise;
}

} // namespace

Ref<const ObjectPositionSettingData> objectBasePosition()
{
    return heroTables->objectBasePosition;
}

Ref<const UnitGradeImgInfo> GetUnitGradeUIInfo(EGrade grade)
{
    const auto setting = objectBasePosition();
    return setting ? FindFirst(setting->gradeColor, [&](const auto& entry) { return entry.Grade == grade; }) : nullptr;
}

Color GetSkillTreeProfileLineColor(EGrade grade)
{
    return ColorAt(TreeLineColors, ToInt(grade), Color::White());
}

Color GetHerodungeonUnitBackgroundColor(std::int32_t groupID)
{
    return ColorAt(GroupColors, groupID, Color::Clear());
}

// Elements count from 1.
Color GetElementGroundColor(std::int32_t elementID)
{
    constexpr std::array Names{"fireGround", "waterGround", "treeGround", "lightGround", "darkGround"};
    // Element 1 reads entry 0, "fireGround", and 5 reads "darkGround", while 0 and 6 get "slate".
    return Color::Named(elementID >= 1 && elementID <= std::ssize(Names) ? Names[elementID - 1] : "slate");
}

} // namespace BMUnit
