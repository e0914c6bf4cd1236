// What the dimension gap adds to the cards of its team screen.

#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "engine/core/share.h"
#include "engine/ui/graphics/image.h"
#include "widgets/team/carried_state_bars.h"
#include "widgets/team/position_card.h"
#include "widgets/team/team_select_swap_dragable.h"
#include "widgets/team/team_select_swap_dropable.h"

// The HP and SP of a position's hero.
class TeamSelectUnitProfileDimensionHP : public CarriedStateBars {
public:
    FIELDS_OF(CarriedStateBars)

protected:
    Carried CarriedBy(const BRUnitInfo& hero) const override
    {
        const auto state = BMUserInfo::GetCurrentDimensionGapUnitState(hero.UID, /*newInfo=*/true);
        return {ShareOf(state->HP, state->MaxHP), ShareOf(state->SP, state->MaxSP), state->HP < 1};
    }
};
COMPONENT(TeamSelectUnitProfileDimensionHP)

// The HP of a hero in the list.
class UnitProfileDimensionHPBar : public TeamSelectUnitProfileDimensionHP {
public:
    FIELDS_OF(TeamSelectUnitProfileDimensionHP)
};
COMPONENT(UnitProfileDimensionHPBar)

// A position's hero can be dragged, and replaced by a drop, only while the party may be changed.
class DimensionGapTeamSelectDragActivate : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        Watch(BMUserInfo::GetDimensionIsChangeParty).Subscribe(this, [this](bool isUnlocked) {
            Object()->Get<TeamSelectSwapDragable>()->SetEnabled(isUnlocked);
            Object()->Get<TeamSelectSwapDropable>()->SetEnabled(isUnlocked);
        });
    }
};
COMPONENT(DimensionGapTeamSelectDragActivate)
