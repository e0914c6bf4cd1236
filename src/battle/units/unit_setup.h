#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/unit_team.h"
#include "battle/units/fwd.h"

struct BRPartyInfo;
struct BRUnitInfoAndItem;

// A new unit goes through these in this order, and through SetSkillSlot (held_skills.h) at any time after the first.

// Says who it is and where it stands. A preview has no battle.
void SetUnitInfo(BasePlayUnit& unit, Link<Battle> battle, Ref<BRUnitInfoAndItem> hero, UnitTeam team, EUnitPosition position,
                 TeamType teamType);
// The same for the player's hero in a party's slot.
void SetUnitInfo(BasePlayUnit& unit, Link<Battle> battle, const BRPartyInfo& party, UnitTeam team, TeamType teamType);

// Fills its abilities. Maximum HP takes the passives that the unit and its team hold now, and no later ones.
void SetUnitAbility(BasePlayUnit& unit, Link<PlayBaseTeam> teamInfo);

// Gives it full HP.
void InitUnitAbility(BasePlayUnit& unit);
