#pragma once

#include "base/enums/modes/party_type.h"
#include "widgets/team/party_map.h"

struct DungeonData;

// The saved party, with the heroes whose places the last dungeons took for heroes of their own or closed.
PartySlots OwnParty(PartyType party);

// The party with which a dungeon's team screen opens: a place that the dungeon takes is as it was saved.
PartySlots OwnPartyFor(const DungeonData& dungeon);

// Remembers, as a start with these slots is sent, who gives way in this dungeon. The places that it leaves to the player are
// settled anew.
void KeepDisplaced(const DungeonData& dungeon, const PartySlots& sent);
