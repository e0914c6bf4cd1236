#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/records/heroes/br_party_info.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/stream.h"

// One position of a party that is being edited. Its record is changed in place, and then told again.
using PartyCell = Reactive<Ref<BRPartyInfo>>;
// In the order in which free positions are taken.
using PartyMap = OrderedMap<EUnitPosition, Ref<PartyCell>>;
using PartySlots = std::vector<Ref<BRPartyInfo>>;

// The two uids that name none of the player's heroes.
inline constexpr std::int64_t NoHeroUID = -1;
inline constexpr std::int64_t BaseHeroUID = -2; // the hero that the dungeon supplies

// The positions of a party type, or of a content's type.
std::span<const EUnitPosition> PositionsOf(std::int32_t partyType);

// What a request carries of these slots: those that differ from the stored party, with a base hero's position as empty.
PartySlots ChangedSlots(const PartySlots& slots);
// Whether one of the player's heroes stands in two of them.
bool HoldsHeroTwice(const PartySlots& slots);
