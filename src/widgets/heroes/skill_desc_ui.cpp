/*
 * Fills a row with one skill's icon, level, type, name and description. The type picks the table
 * that the string ids come from, and whatever labels the template has are then set.
 */
#include "widgets/heroes/skill_desc_ui.h"

#include "content/rows/battle/skill_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/passives.h"
#include "data/rules/heroes/skills.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"

COMPONENT(SkillDescUI)

namespace {

constexpr std::int32_t PassiveSkillText = 288;
constexpr std::int32_t SpecialSkillText = 289;

// The string ids of its name and its description.
std::optional<std::pair<std::int32_t, std::int32_t>> TextsOf(UnitSkillType type, std::int32_t id)
{
    if (type == UnitSkillType::ChainSkill) {
        if (const auto row = BMUnit::GetActiveSkillInfo(id))
            return std::pair(row->NameID, row->DescID);
    } else if (type == UnitSkillType::PassiveSkill) {
        if (const auto row = BMUnit::GetPassiveInfo(id))
            return std::pair(row->NameID, row->DescID);
    } else if (const auto row = BMUnit::GetSpecialSkill(id)) {
        // Any type other than chain and passive ends up here, as a special skill.
        return std::pair(row->SpecialSkillName, row->SpecialSkillDesc);
    }
    return std::nullopt;
}

} // namespace

void SkillDescUI::UpdateUI(UnitSkillType type, std::int32_t index, std::int32_t SkillID, std::int32_t level)
{
    skillID = SkillID;
    // A level of 0 or below counts as 1.
    skillLevel = std::max(1, level);
    // A chain skill shows its number, such as "2" for the second; the others show a fixed text and
    // ignore `index`.
    if (type == UnitSkillType::ChainSkill)
        typeString = std::to_string(index);
    else
        typeString = BMString::GetString(type == UnitSkillType::PassiveSkill ? PassiveSkillText : SpecialSkillText);

    const auto texts = TextsOf(type, skillID);
    // By now `skillID`, `skillLevel` and `typeString` belong to the new skill, while `nameID`,
    // `descID` and all that is drawn are still the previous one's.
    if (!texts)
        return;
    std::tie(nameID, descID) = *texts;
    BMUnit::SetSkillIcon(type, skillID, icon);
    if (leveleText)
        leveleText->SetText(skillLevel);
    if (strTitle)
        strTitle->SetText(BMString::GetString(nameID));
    if (strDesc)
        strDesc->SetText(BMString::GetString(descID));
    if (strType)
        strType->SetText(typeString);
}
