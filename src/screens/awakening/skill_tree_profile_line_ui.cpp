/*
 * Draws the connection between a node and one of its prerequisites. Init lays the line out once
 * from the positions of the two nodes, and UpdateUI sets colour and opacity for the hero's present
 * state; the node that owns the line calls both, in that order.
 */
#include "screens/awakening/skill_tree_profile_line_ui.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/looks/colors.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "screens/awakening/unit_awaken_tree_part_ui.h"

COMPONENT(SkillTreeProfileLineUI)

namespace {

constexpr float DegreesPerRadian = 57.29578f;

bool IsInForce(const BRUnitInfo& hero, std::int32_t partsID)
{
    return BMUnit::GetAwakenState(hero, partsID) == AwakenState::Active;
}

} // namespace

void SkillTreeProfileLineUI::Init(Link<UnitAwakenTreePartUI> node, Link<UnitAwakenTreePartUI> prerequisite)
{
    awakenPartsID = node->awakenPartsID;
    nextAwakenUI = prerequisite;

    const Transform& from = node->Object()->transform;
    // For a way of (30, 40) the line gets a width of 50 and a turn of about 53 degrees. It is
    // placed on the node itself, so its pivot must lie at its starting end for it to reach the
    // prerequisite.
    const Vec2 way = prerequisite->Object()->transform.AnchoredPosition() - from.AnchoredPosition();
    Transform& place = Object()->transform;
    place.SetLocalPosition(from.LocalPosition());
    place.SetLocalRotation({0, 0, std::atan2(way.y, way.x) * DegreesPerRadian});
    place.SetWidth(std::hypot(way.x, way.y));
}

void SkillTreeProfileLineUI::UpdateUI(const BRUnitInfo& hero)
{
    const auto grade = BMUnit::GetAwakenGradeCondition(hero.ID, awakenPartsID);
    line->SetColor(grade ? BMUnit::GetSkillTreeProfileLineColor(static_cast<EGrade>(*grade)) : Color::White());

    // The pulse loops without end and would go on changing the opacity set below. It may also stop
    // halfway through a fade, hence the reset to 1.
    pulse.Kill();
    canvasGroup->SetAlpha(1);
    const bool isInForce = IsInForce(hero, awakenPartsID);
    // A node not yet in force pulses if this line leads on. Otherwise the line stays full where
    // both ends are in force, with a root counting as such, and is faint in the remaining cases.
    if (!isInForce && LeadsOn(hero))
        pulse = Tweens::Fade(canvasGroup, disableAlphaValue, lineFadeAniDuration).SetLoops(-1, LoopType::ThereAndBack);
    else if (!isInForce || !(nextAwakenUI->IsRoot() || IsInForce(hero, nextAwakenUI->awakenPartsID)))
        canvasGroup->SetAlpha(disableAlphaValue);
}

bool SkillTreeProfileLineUI::LeadsOn(const BRUnitInfo& hero) const
{
    // Weighs the grade and this line's own prerequisite, and passes over other conditions. If a
    // node asks for nodes 11 and 12 and just 11 is in force, the line to 11 can pulse while the
    // one to 12 does not. A node without conditions leads on.
    return std::ranges::all_of(BMUnit::GetUnitAwakenPartsOpenCondition(hero.ID, awakenPartsID), [&](const auto& condition) {
        const bool isOfThisLine = condition->AsksForNode() && condition->awakenOpenValue == nextAwakenUI->awakenPartsID;
        return !(condition->AsksForGrade() || isOfThisLine) || condition->CheckCondition(hero);
    });
}
