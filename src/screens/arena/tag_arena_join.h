#pragma once

#include "widgets/team/party_map.h"

// Begins a new match against the selected opponent, on a new seed. A skipped match is computed without being shown.
void SendJoinTagArena(const PartySlots& changed, bool isSkipped);
