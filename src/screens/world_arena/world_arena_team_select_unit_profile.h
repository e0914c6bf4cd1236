#pragma once

#include "widgets/team/team_select_unit_profile.h"

// A position of the final line-up. Its hero can trade places, but not leave.
class WorldArenaTeamSelectUnitProfile : public TeamSelectUnitProfile {
public:
    FIELDS_OF(TeamSelectUnitProfile)

    // Until the screen's own slots take over.
    void Init(Ref<BRUnitInfo> hero)
    {
        unitInfo = std::move(hero);
        Draw(unitInfo);
    }

protected:
    void Tapped() override {}
};
