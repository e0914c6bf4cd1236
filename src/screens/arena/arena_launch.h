#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "widgets/team/party_map.h"

class Button;

// What the two screens share from which an arena battle is started.
namespace ArenaLaunch {

// Skipping is earned by the day's first battle. The stream has the presses that may skip; the others are told why not.
Stream<> InitSkipButton(Link<Button> button);
// Against the selected opponent, with a new seed.
void Join(const PartySlots& changed, bool isSkipped);

} // namespace ArenaLaunch
