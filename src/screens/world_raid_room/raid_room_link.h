#pragma once

#include "engine/flow/stream.h"

class BRNetGameServer;
class BRNetMatchServer;
class Owner;
struct WorldRaidInfo;

// What the two rooms of a raid have in common: the room as the match server tells it, anew also when a link has resumed.
namespace RaidRoom {

BRNetGameServer& Game();
BRNetMatchServer& Match();
const WorldRaidInfo& Info();

// Redraws when a player drops out or comes back. The room's record then says so, and who is host.
void FollowPresence(Owner* owner, const std::function<void()>& redraw);

} // namespace RaidRoom
