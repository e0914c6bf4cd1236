/*
 * Turns the numbers that classify a hero into localised text. Most functions pass a list of string
 * ids and an index to NameAt, which answers an index outside the list with an empty text. The
 * texts for use conditions and awakening obstacles build on these names, or add a number to a
 * sentence.
 */
#include "data/rules/heroes/looks/display_names.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/role_stats.h"
#include "data/rules/items/items.h"

namespace BMUnit {

namespace {

// String ids, by the number of what they name. Elements and the roles of role stats count from 1.
constexpr std::array GroupNames{8163, 8164, 3799, 14685, 24085};
constexpr std::array RoleNames{8157, 8158, 8159, 8160, 8161, 8162};
// Kept apart from RoleNames because the fifth entry differs; the first four are the same strings.
constexpr std::array RoleStatRoleNames{8157, 8158, 8159, 8160, 30894};
constexpr std::array ElementNames{8026, 8027, 8028, 8029, 8030};
constexpr std::array GradeLetters{169, 168, 167, 166, 165, 164, 1063};
// These are the last four entries of GradeLetters, so rareness 0 shows the same letter as grade 3.
constexpr std::array RarenessLetters{166, 165, 164, 1063};
constexpr std::int32_t GradeConditionText = 12465;

std::string NameAt(std::span<const std::int32_t> names, std::int64_t index)
{
    return index >= 0 && index < std::ssize(names) ? BMString::GetString(names[index]) : std::string();
}

} // namespace

std::string GetUnitGroupName(std::int32_t groupID)
{
    return NameAt(GroupNames, groupID);
}

std::string GetUnitRoleTypeName(std::int32_t roleType)
{
    return NameAt(RoleNames, roleType);
}

std::string GetUnitElementName(std::int32_t elementID)
{
    // Widened to 64 bits before the subtraction, so that even the lowest 32-bit id cannot overflow
    // on its way to the range check.
    return NameAt(ElementNames, std::int64_t{elementID} - 1);
}

std::string GetGradeName(EGrade grade)
{
    return NameAt(GradeLetters, ToInt(grade));
}

std::string GetUnitGradeName(std::int32_t grade)
{
    if (grade < ToInt(EGrade::Grade_1) || grade > ToInt(EGrade::Grade_6))
        return {};
    // The text shows one more than the stored number: grade 3 reads as 4.
    return BMString::GetString(GradeConditionText, grade + 1);
}

std::string GetUnitRarenessName(EUnitClass rareness)
{
    return NameAt(RarenessLetters, ToInt(rareness));
}

std::string GetAwakenSlotRoleTypeName(RoleStatPointType type)
{
    // Integer division gathers each run of RoleStatTypesPerRole consecutive types under one role.
    // Types below RoleStatTypesPerRole end at index -1 and so have no name.
    return NameAt(RoleStatRoleNames, ToInt(type) / RoleStatTypesPerRole - 1);
}

std::string GetUseConditionDesc(std::int32_t conditionType, std::int32_t conditionValue)
{
    switch (static_cast<UseCondition>(conditionType)) {
    case UseCondition::Group: return GetUnitGroupName(conditionValue);
    case UseCondition::Role: return GetUnitRoleTypeName(conditionValue);
    case UseCondition::MinGrade: return GetUnitGradeName(conditionValue);
    case UseCondition::Element: return GetUnitElementName(conditionValue);
    // A hero without a row leaves the switch here and ends at the empty text, as an unknown
    // condition type does.
    case UseCondition::Hero:
        if (const auto row = ExpectedUnitInfo(conditionValue))
            return BMString::GetString(row->NameID);
    }
    return {};
}

std::string GetAwakenObstacle(const BRUnitInfo& hero, std::int32_t partsID)
{
    const auto grade = GetAwakenGradeCondition(hero.ID, partsID);
    // An empty optional ranks below any value, so a node without a grade condition fails this test
    // and gets the text about nodes. That is also why the dereference below is sound.
    if (grade > hero.Grade)
        return BMString::GetString("awaken.gradeFirst"_text, *grade + 1);
    return BMString::GetString("awaken.nodeFirst"_text);
}

} // namespace BMUnit
