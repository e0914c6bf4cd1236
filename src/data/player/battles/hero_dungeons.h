#pragma once

#include "engine/core/ref.h"

struct BRHeroDungeonClearInfo;
struct BRPairInt2;
struct DungeonData;

// Each hero has a line of dungeons, each playable once a day.
namespace BMUserInfo {

void AddHeroDungeonClearInfo(const Ref<BRHeroDungeonClearInfo>& cleared);
void AddHeroDungeonClearInfo(const std::vector<Ref<BRHeroDungeonClearInfo>>& cleared);
bool CheckClearHeroDungeonToday(std::int32_t dungeonID);

// Whether the stage has ever been won, and whether the one before it has.
bool IsHeroDungeonClearedOnce(std::int32_t dungeonID);
bool IsHeroDungeonReached(const DungeonData& stage);

struct HeroDungeonOpening {
    bool open = true;
    std::vector<Ref<BRPairInt2>> rules; // for each rule: its text id, and 0 when it is met, else -1
};
// With partyUnitIDs, the hero that a rule names must also be among them.
HeroDungeonOpening CheckHerodungeonOpen(std::int32_t dungeonID);
HeroDungeonOpening CheckHerodungeonOpen(std::int32_t dungeonID, const std::vector<std::int32_t>& partyUnitIDs);

// Reached, open, and not cleared today. Tickets don't count.
bool IsHeroDungeonPlayable(const DungeonData& stage);
// Whether a stage can be played now: of one hero, of one chapter, of any.
bool IsEnablePlayHeroDungeonWithUnitID(std::int32_t openUnitID);
bool IsEnablePlayHeroDungeonWithChapter(std::int32_t chapterID);
bool IsEnablePlayHeroDungeon();

} // namespace BMUserInfo
