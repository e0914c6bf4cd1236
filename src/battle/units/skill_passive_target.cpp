/*
 * Matches a passive's target entries against one unit or against a whole team. SelectsUnit has
 * Fits judge single entries, while SelectsTeam takes only groups made up of team entries. An empty
 * group passes both.
 */
#include "battle/units/skill_passive_target.h"

#include "battle/units/base_play_unit.h"
#include "battle/units/unit_elements.h"
#include "content/rows/battle/passive_rows.h"

namespace SkillPassiveTarget {

namespace {

// The tables use both for the granting team itself.
bool IsForTeams(const Ref<PassiveTargetInfo>& entry)
{
    return entry->type == PassiveTargetType::TargetTeamAlly || entry->type == PassiveTargetType::TargetTeamEnermy;
}

bool Fits(const PassiveTargetInfo& entry, const BasePlayUnit& giver, const BasePlayUnit& candidate)
{
    using enum PassiveTargetType;
    switch (entry.type) {
    case TargetMe: return &candidate == &giver;
    case TargetRoleType: return ToInt(candidate.roleType) == entry.intValue;
    case TargetGroupID: return candidate.groupID == entry.intValue;
    case TargetAllyUnit: return candidate.IsAllyOf(giver);
    case TargetEnermyUnit: return !candidate.IsAllyOf(giver);
    case TargetElimentalType: return ShowsElement(candidate, static_cast<ElementType>(entry.intValue), &giver);
    // The team types end here, so a group that contains one selects no single unit.
    default: return false;
    }
}

} // namespace

bool SelectsUnit(const TargetGroup& group, const BasePlayUnit& giver, const BasePlayUnit& candidate)
{
    // Entries for the groups 1 and 2 accept a unit of either. Add a TargetMe entry, and the unit
    // must also be the giver.
    return std::ranges::all_of(group, [&](const auto& entry) {
        return std::ranges::any_of(
            group, [&](const auto& other) { return other->type == entry->type && Fits(*other, giver, candidate); });
    });
}

bool SelectsTeam(const TargetGroup& group, UnitTeam team, UnitTeam candidate)
{
    return group.empty() || (candidate == team && std::ranges::all_of(group, IsForTeams));
}

} // namespace SkillPassiveTarget
