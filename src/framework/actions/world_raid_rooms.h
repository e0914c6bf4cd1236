#pragma once

#include "base/enums/modes/world_raid_open_type.h"

#include <functional>

class Owner;

// The ways into the rooms of the world raid, which the match server runs. What follows ends with its owner.

// Whether the match server is there to ask; also while a broken link resumes.
bool IsConnectedToWorldRaid();
// Goes on once the match server is connected. An attempt belongs to whoever asked last; for who asked before it has failed.
// A failure is shown here.
void ConnectToWorldRaid(Owner* owner, std::function<void()> connected = nullptr, std::function<void()> failed = nullptr);

// Goes on if the player has the raid's ticket, or none is for sale, or he would rather go without.
void WithWorldRaidTicket(std::int32_t groupID, std::int32_t partyCount, Owner* owner, std::function<void()> goOn);
// The same for a room of the group, which also has a cost of joining. Whoever lacks that is offered it, and goes no further.
void WithWorldRaidRoomCosts(std::int32_t groupID, Owner* owner, std::function<void()> goOn);

// Sends one of the two requests below, and opens the wait room when it is granted. If the owner has ended by then, the player has
// turned to something else, and leaves the room again. False, and nothing is sent, while he is already entering one.
bool EnterWorldRaidRoom(Owner* owner, const std::function<void()>& request, std::function<void()> failed = nullptr);

// With the player's party as it is. The costs are the caller's to check.
constexpr std::int64_t AnyWorldRaidRoom = -1;
void JoinWorldRaidRoom(std::int64_t roomIndex);
void CreateWorldRaidRoom(std::int32_t groupID, WorldRaidOpenType openType);
