#include "base/records/heroes/br_unit_info.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/team_select_info_dependency.h"
#include "widgets/team/team_select_swap_dragable.h"
#include "widgets/team/team_select_swap_dropable.h"
#include "widgets/team/team_select_unit_profile.h"

// The two halves of dragging in the world arena. A position has both.

// A hero who is pulled down comes back: nobody leaves the team that way.
class WorldArenaTeamSelectSwap : public TeamSelectSwapDragable {
public:
    FIELDS_OF(TeamSelectSwapDragable)

    void OnEndDrag(const PointerEvent& event) override
    {
        AcceptDrop();
        TeamSelectSwapDragable::OnEndDrag(event);
    }
};
COMPONENT(WorldArenaTeamSelectSwap)

// A hero of the list lands on this very position, even if an earlier one is free.
class WorldArenaTeamSelectDrop : public TeamSelectSwapDropable {
public:
    FIELDS_OF(TeamSelectSwapDropable)

    void OnDrop(const PointerEvent& event) override
    {
        const auto listed = event.dragged ? event.dragged->Get<UnitProfile>() : nullptr;
        const auto newcomer = listed && listed->info && !swapTeam->CheckContainParty(listed->info->UID) ? listed->info : nullptr;
        TeamSelectSwapDropable::OnDrop(event);

        const auto card = Object()->Get<TeamSelectUnitProfile>();
        const auto place = newcomer ? swapTeam->CheckContainParty(newcomer->UID) : std::nullopt;
        if (place && place->position != card->position)
            swapTeam->SwapTeamChange(place->position, newcomer->UID, card->position, card->UnitUID());
    }
};
COMPONENT(WorldArenaTeamSelectDrop)
