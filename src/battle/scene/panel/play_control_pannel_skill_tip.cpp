/*
 * Fills the tip for one skill of a unit: its role and element, then the skill's icon, number,
 * texts and level. setTip tells the special skill from the chain skills, which are looked up
 * differently and have their own colour, while ShowUnit and ShowSkill write the parts. Showing or
 * hiding the tip is left to the caller.
 */
#include "battle/scene/panel/play_control_pannel_skill_tip.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/skills.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

COMPONENT(PlayControlPannelSkillTip)

namespace {

constexpr Color ChainColor = Color::Hex(0x51d8ff);
constexpr Color SpecialColor = Color::Hex(0x9567ff);

std::optional<Color> FrameColor(ElementType element)
{
    switch (element) {
    case ElementType::None: return Color::Black();
    case ElementType::Fire: return Color::Hex(0xff3329);
    case ElementType::Water: return Color::Hex(0x14a2e7);
    case ElementType::Tree: return Color::Hex(0x73ac08);
    case ElementType::Light: return Color::Hex(0xfff459);
    case ElementType::Dark: return Color::Hex(0xab36e6);
    // Other elements have no colour here, and ShowUnit then leaves the frame as it was.
    default: return std::nullopt;
    }
}

} // namespace

void PlayControlPannelSkillTip::setTip(const BRUnitInfo& unitInfo, SkillSlot slot, const UnitSkillSlotInfo& skillSlot)
{
    ShowUnit(unitInfo.ID);
    if (slot == SkillSlot::ChainSkill) {
        // Without a row the icon stays as it was, while the name and the description are looked up
        // with -1.
        const auto row = BMUnit::GetSpecialSkill(skillSlot.skill_ID);
        if (row)
            BMUnit::SetSkillIcon(UnitSkillType::SpecialSkill, row->SpecialSkillID, skillIcon);
        ShowSkill(1, SpecialColor, row ? row->SpecialSkillName : -1, row ? row->SpecialSkillDesc : -1);
    } else {
        BMUnit::SetSkillIcon(UnitSkillType::ChainSkill, skillSlot.skill_ID, skillIcon);
        // For this slot only the unit and the icon are set; number, texts, colours and level stay
        // from the last skill shown.
        if (slot == SkillSlot::None)
            return;
        const auto row = BMUnit::GetActiveSkillInfo(skillSlot.skill_ID);
        ShowSkill(ToInt(slot) + 1, ChainColor, row ? row->NameID : -1, row ? row->DescID : -1);
    }
    // A skill that has never been raised has level 0 in its slot.
    level->SetText(std::max(1, skillSlot.skill_level));
}

void PlayControlPannelSkillTip::ShowUnit(std::int32_t unitID)
{
    BMUnit::SetUnitRoleTypeIcon(ToInt(BMUnit::GetUnitRoleType(unitID)), unitIcon);
    BMUnit::SetUnitElementIcon(BMUnit::GetUnitElement(unitID), elementIcon);
    if (const auto color = FrameColor(BMUnit::GetElementType(unitID)))
        elementFrame->SetColor(*color);
}

void PlayControlPannelSkillTip::ShowSkill(std::int32_t number, Color color, std::int32_t nameID, std::int32_t descID)
{
    chainSlot->SetText(number);
    skillName->ShowText(BMString::GetString(nameID));
    desc->ShowText(BMString::GetString(descID));
    slotFrame->SetColor(color);
    // `level` gets only its colour here, since setTip writes its text afterwards.
    for (const auto& label : {chainSlot, skillName, level})
        label->SetColor(color);
}
