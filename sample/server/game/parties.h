#pragma once

#include "base/enums/bm_error.h"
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
// Several parties at once, for modes with more than one team: each needs a hero, and none stands in two.
PartySlots MergeParties(const std::vector<std::int32_t>& partyTypes, const PartySlots& changed, BMError whenEmpty);

// Copies of the filled slots of State()'s parties, and of their heroes: what others meet.
struct Teams {
    PartySlots slots;
    std::vector<Ref<BRUnitInfo>> heroes;
};
Teams TeamsIn(const std::vector<std::int32_t>& partyTypes);

// For making accounts: fills these parties with the strongest heroes, the first one best.
void SetStrongestTeams(const std::vector<std::int32_t>& partyTypes);

} // namespace Server
