#pragma once

#include "battle/steps/fwd.h"

struct BRPartyInfo;

// The turn limit

// Whether the turn that has just been counted is the first one too many. A battle that goes on from beyond it has no limit.
bool IsPastTurnLimit(const Battle& battle);
// The turns that are left with this one; -1 in an unknown dungeon.
std::int32_t GetRemainTurnCount(const Battle& battle);
// Warns at half of the limit, near a third of it, and in the last three turns.
void NotifyRemainTurnCount(Battle& battle);
void EndAtTurnLimit(Battle& battle, std::int32_t dungeonClear);

// Sets the result for good, and fills the damage meter.
void DecideBattle(Battle& battle, std::int32_t dungeonClear);
// The player ends the battle, and a series of repeats stops. Nothing happens once the end has been found.
void GiveUp(Battle& battle);
void EndByChoice(Battle& battle, std::int32_t dungeonClear);
// Plays the end packet. Only the first one counts.
void EndGameNot(Battle& battle, const EndGameSyncPacket& end);
// Fills the damage meter with what the room manager has counted.
void TakeDamageMeter(const Battle& battle, const EndGameSyncPacket& end);

// What decides between two players at the turn limit, in this order. The first two are undecided on a tie, the last is a draw.
std::int32_t CheckGameEndTotalLiveUnitCount(const Battle& battle);
std::int32_t CheckGameEndTotalCurrentHP(const Battle& battle);
std::int32_t CheckGameEndTotalCurrentHPTotalHP(const Battle& battle);

// The party's slots whose skill switches the player has changed in this battle, if the server is to be told of them.
std::vector<Ref<BRPartyInfo>> GetChangedSkillSlots(const Battle& battle);
// For testers: writes the battle's state into saveGameData.json.
void SavePlayData(const Battle& battle);
