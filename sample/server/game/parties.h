#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

// The saved parties, for every mode that starts a battle.
namespace Server {

using PartySlots = std::vector<Ref<BRPartyInfo>>;

// Stores the changed slots of a request, which may be none, and answers them for the reply. Refuses a slot of another party,
// a hero that is not the player's, and a party in which a hero would stand twice.
PartySlots MergeParty(std::int32_t partyType, const PartySlots& changed);
// The same before a battle: the party must hold one of the player's heroes, and keep to the dungeon's slot limits.
PartySlots MergePartyFor(std::int32_t dungeonID, std::int32_t partyType, const PartySlots& changed);

} // namespace Server
