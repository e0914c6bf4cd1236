#pragma once

#include "base/enums/modes/party_type.h"
#include "widgets/team/party_map.h"

struct DungeonData;

// The saved party, with the heroes whose places the last dungeons took for heroes of their own or closed.
PartySlots OwnParty(PartyType party);

// Remembers, as a battle starts, who gives way in this dungeon. One that takes no places settles the party anew.
void KeepDisplaced(const DungeonData& dungeon);
