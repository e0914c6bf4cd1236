/*
 * Answers from the player state whether a dungeon may be entered, how many daily rewards and plays
 * are used up, and how event dungeons and adventures stand. The Add functions file each record
 * under an id, and a later record with the same id takes its place. The queries then weigh those
 * records against the rules tables, the clock or the current season. Daily counters carry the
 * season they belong to and count only while it is the current one.
 */
#include "data/player/battles/dungeons.h"

#include "base/enums/modes/season_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_contents_daily_play_count.h"
#include "base/records/dungeons/br_adventure_info.h"
#include "base/records/dungeons/br_boss_dungeon_daily_reward.h"
#include "base/records/dungeons/br_dungeon_open_enable.h"
#include "base/records/dungeons/br_event_dungeon_info.h"
#include "base/records/dungeons/br_event_dungeon_mon_info.h"
#include "base/records/dungeons/br_ordeal_tower_play_count.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/special_mode_rows.h"

namespace BMUserInfo {

bool CheckClearDungeon(std::int32_t dungeonID)
{
    return BMContents::CheckDungeonClear(dungeonID);
}

void AddDungeonOpenEnable(const Ref<BRDungeonOpenEnable>& wait)
{
    State().dungeonOpenEnableList.Set(wait->ContentsID, wait);
}

void AddDungeonOpenEnable(const std::vector<Ref<BRDungeonOpenEnable>>& waits)
{
    for (const auto& wait : waits)
        AddDungeonOpenEnable(wait);
}

bool CheckDungeonOpenEnable(const DungeonData& dungeon, DateTime& openEnableTime)
{
    return CheckDungeonOpenEnable(dungeon.DungeonID(), ToInt(dungeon.ModeType()), dungeon.storySeason, dungeon.Floor(),
                                  openEnableTime);
}

bool CheckDungeonOpenEnable(std::int32_t dungeonID, std::int32_t modeType, std::int32_t season, std::int32_t floor,
                            DateTime& openEnableTime)
{
    // Waits are filed under their ContentsID and looked up by mode, so one wait holds for all
    // dungeons of that mode.
    const auto wait = State().dungeonOpenEnableList.Get(modeType);
    // Clearing a dungeon exempts it from the wait, so it can be played again while the next one is
    // still held back.
    if (!wait || CheckClearDungeon(dungeonID))
        return true;
    if (BMEvent::CheckSystemFunctionOff(SystemFunction::OpeningTimes) || BMEvent::CheckDungeonEnableCoolTimeOff(season, floor))
        return true;
    // Written only once every exemption has failed. On the earlier returns the caller's variable
    // keeps its old value, so a true result does not mean that it was set.
    openEnableTime = wait->OpenEnableTime;
    return IsTimeReached(openEnableTime);
}

void AddBossDungeonDailyReward(const Ref<BRBossDungeonDailyReward>& reward)
{
    State().BossDungeonDailyReward.Set(reward->GropuID, reward);
}

void AddBossDungeonDailyReward(const std::vector<Ref<BRBossDungeonDailyReward>>& rewards)
{
    for (const auto& reward : rewards)
        AddBossDungeonDailyReward(reward);
}

Ref<BRBossDungeonDailyReward> GetBossDungeonDailyReward(std::int32_t groupID)
{
    return State().BossDungeonDailyReward.Get(groupID);
}

bool CheckClearAllBossDungeonDailyReward(std::int32_t groupID)
{
    const auto taken = GetBossDungeonDailyReward(groupID);
    const auto group = taken ? BMContents::GetDailyRewardGroup(groupID) : nullptr;
    // Without a record or a known group the answer is false. At least the group's count is enough:
    // with a limit of 3, both 3 and 4 taken give true, and 2 gives false.
    return group && taken->RewardCount >= group->rewardCount;
}

void AddEventDungeonInfo(const Ref<BREventDungeonInfo>& dungeon)
{
    State().EventDungeonInfo.Set(dungeon->DungeonID, dungeon);
}

void AddEventDungeonInfo(const std::vector<Ref<BREventDungeonInfo>>& dungeons)
{
    for (const auto& dungeon : dungeons)
        AddEventDungeonInfo(dungeon);
}

Ref<BREventDungeonMonInfo> GetEventDungeonMonsterInfo(std::int32_t dungeonID, std::int32_t position)
{
    const auto dungeon = State().EventDungeonInfo.Get(dungeonID);
    // Null covers both an unknown dungeon and a position without a monster.
    return dungeon ? FindBy(dungeon->vecMonInfo, &BREventDungeonMonInfo::Pos, position) : nullptr;
}

std::int64_t GetEventDungeonMonsterCurrentHPAll(std::int32_t dungeonID)
{
    const auto dungeon = State().EventDungeonInfo.Get(dungeonID);
    // 0 can mean an unknown dungeon as well as one whose monsters have no HP left; the total below
    // tells them apart if the monsters started with any.
    return dungeon ? SumOf(dungeon->vecMonInfo, &BREventDungeonMonInfo::HP) : 0;
}

std::int64_t GetEventDungeonMonsterTotalHPAll(std::int32_t dungeonID)
{
    const auto dungeon = State().EventDungeonInfo.Get(dungeonID);
    return dungeon ? SumOf(dungeon->vecMonInfo, &BREventDungeonMonInfo::InitHP) : 0;
}

Ref<BRAdventureInfo> GetAdventureInfo(std::int32_t dungeonID)
{
    return FindBy(State().vecAdventureInfo, &BRAdventureInfo::DungeonID, dungeonID);
}

Ref<BRAdventureInfo> GetAdventurePlayByMode(ContentsType modeType)
{
    return FindFirst(State().vecAdventureInfo, [modeType](const BRAdventureInfo& adventure) {
        // Both the repeats and the time for one play must be at least 1 for the adventure to count
        // as running. An idle record is passed over without asking the dungeon table.
        const bool running = adventure.RepeatCount >= 1 && adventure.OnePlayTimeSec >= 1;
        const auto dungeon = running ? BMContents::GetDungeonData(adventure.DungeonID) : nullptr;
        return dungeon && dungeon->ModeType() == modeType;
    });
}

bool CheckEndAdventurePlayByMode(ContentsType modeType)
{
    const auto adventure = GetAdventurePlayByMode(modeType);
    // False also when no adventure of the mode is running, so it does not prove that one is still
    // under way. The end must lie strictly before now.
    return adventure && adventure->EndTime < GetTime();
}

bool IsBossAdventureEnd()
{
    const auto adventure = GetAdventurePlayByMode(ContentsType::BossDungeon);
    // Uses IsTimeReached where the check above compares with the clock directly, so the two can
    // disagree close to the end.
    return adventure && IsTimeReached(adventure->EndTime);
}

std::int32_t GetDailyPlayCount(std::int32_t contentID)
{
    const auto today = FindFirst(State().dailyPlayCount, [contentID](const BRContentsDailyPlayCount& count) {
        return count.ContentsID == contentID && CheckSeasonValue(SeasonType::Daily, count.Season);
    });
    // A record from an earlier day fails the season check and is treated as absent. The -1 keeps
    // that apart from a record of 0 plays today, so a caller must handle it before adding or
    // subtracting.
    return today ? today->PlayCount : -1;
}

std::int32_t GetOrdealTowerPlayCount(std::int32_t groupID)
{
    const auto today = FindFirst(State().OrdealTowerPlayCount, [groupID](const BROrdealTowerPlayCount& count) {
        return count.GroupID == groupID && CheckSeasonValue(SeasonType::Daily, count.DailySeason);
    });
    return today ? today->PlayCount : 0;
}

} // namespace BMUserInfo
