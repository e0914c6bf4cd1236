#pragma once

#include "base/enums/modes/contents_type.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRAdventureInfo;
struct BRBossDungeonDailyReward;
struct BRDungeonOpenEnable;
struct BREventDungeonInfo;
struct BREventDungeonMonInfo;
struct DungeonData;

// Counters and waiting times of the dungeon modes.
namespace BMUserInfo {

bool CheckClearDungeon(std::int32_t dungeonID);

// The wait before a mode's next dungeon opens. Where a wait applies, openEnableTime is set to its end.
void AddDungeonOpenEnable(const Ref<BRDungeonOpenEnable>& wait);
void AddDungeonOpenEnable(const std::vector<Ref<BRDungeonOpenEnable>>& waits);
bool CheckDungeonOpenEnable(const DungeonData& dungeon, DateTime& openEnableTime);
bool CheckDungeonOpenEnable(std::int32_t dungeonID, std::int32_t modeType, std::int32_t season, std::int32_t floor,
                            DateTime& openEnableTime);

void AddBossDungeonDailyReward(const Ref<BRBossDungeonDailyReward>& reward);
void AddBossDungeonDailyReward(const std::vector<Ref<BRBossDungeonDailyReward>>& rewards);
Ref<BRBossDungeonDailyReward> GetBossDungeonDailyReward(std::int32_t groupID);
bool CheckClearAllBossDungeonDailyReward(std::int32_t groupID);

// An event dungeon's monsters keep their wounds between attempts.
void AddEventDungeonInfo(const Ref<BREventDungeonInfo>& dungeon);
void AddEventDungeonInfo(const std::vector<Ref<BREventDungeonInfo>>& dungeons);
Ref<BREventDungeonMonInfo> GetEventDungeonMonsterInfo(std::int32_t dungeonID, std::int32_t position);
std::int64_t GetEventDungeonMonsterCurrentHPAll(std::int32_t dungeonID);
std::int64_t GetEventDungeonMonsterTotalHPAll(std::int32_t dungeonID);

// An adventure repeats a dungeon on a timer.
Ref<BRAdventureInfo> GetAdventureInfo(std::int32_t dungeonID);
Ref<BRAdventureInfo> GetAdventurePlayByMode(ContentsType modeType);
bool CheckEndAdventurePlayByMode(ContentsType modeType);
// Already true in the adventure's last second.
bool IsBossAdventureEnd();

// Plays today. Without any, the first answers -1 and the second 0.
std::int32_t GetDailyPlayCount(std::int32_t contentID);
std::int32_t GetOrdealTowerPlayCount(std::int32_t groupID);

} // namespace BMUserInfo
