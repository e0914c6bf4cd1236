#pragma once

#include "base/enums/battle/unit_team.h"
#include "widgets/team/team_select_unit_profile.h"

class WorldRaidUnitProfile;

// A position of one player's party in a raid. The player's own follow the screen, and a tap takes the hero out; those of others
// show what the room knows of them. Alone, all are the player's own. Template: "common:WorldRaidPosition".
class WorldRaidTeamSelectUnitProfile : public TeamSelectUnitProfile {
public:
    UnitTeam team = UnitTeam::None;
    bool isSinglePlay = true; // otherwise the empty card takes the player's colour
    Link<WorldRaidUnitProfile> face;
    Link<Image> emptyImage;
    FIELDS_OF(TeamSelectUnitProfile, team, isSinglePlay, face, emptyImage)

    bool IsMine() const;
    // Draws another player's hero as the room has it now.
    void FollowRoom();

protected:
    void Draw(const Ref<BRUnitInfo>& hero) override;
    void Tapped() override;
    void FollowParty() override;
};
