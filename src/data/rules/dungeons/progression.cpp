/*
 * Decides which dungeons the player may enter and how far the player has come, from clear counts,
 * rank, event locks and the links that preDungeonID makes between dungeons. CheckDungeonOpen picks
 * the checks by mode; they return the first reason that bars entry, with rank last where it
 * counts. Furthest scans the dungeon table for the furthest dungeon that passes a test, and the
 * two GetCurrentClearNextDungeon functions supply those tests. The boss and ordeal checks compare
 * a dungeon with that result, so a change to the scan also changes what can be entered.
 */
#include "data/rules/dungeons/progression.h"

#include "account/auth.h"
#include "base/enums/bm_error.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/type3_int64.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/constants.h"
#include "content/tables/row_search.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/world_raid.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/selection.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/towers.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/core/enum.h"
#include "engine/core/log.h"

namespace BMContents {

namespace {

// Clearing this dungeon ends the first story season.
constexpr std::int32_t FirstSeasonFinale = 500;
// The second season's hard dungeons begin here: the map offers it whatever is cleared, and no dungeon leads on to it.
constexpr std::int32_t SecondSeasonHardOpening = 7001;

// -1 marks the absence of a predecessor, so it is accepted before any clear count is looked up.
bool IsClearedOrNone(std::int32_t dungeonID)
{
    return dungeonID == -1 || CheckDungeonClear(dungeonID);
}

bool IsFloorLocked(const DungeonData& dungeon)
{
    return BMEvent::CheckDungeonLockEvent(dungeon.modeType, dungeon.storySeason, dungeon.floor);
}

// A dungeon that the dungeon list gives to a mode whose table does not know it.
BMError WithoutModeRow(const DungeonData& dungeon, std::string_view table)
{
    // The log names the table that lacks the row, while the caller gets the same error as for an
    // unknown dungeon.
    LogMissingRow(table, dungeon.dungeon_ID);
    return BMError::Error_InvaildDungeon;
}

BMError CheckRank(const DungeonData& dungeon)
{
    return CheckContentsOpenUserRank(dungeon.dungeon_ID) ? BMError::None : BMError::Error_LowUserRankDungeon;
}

BMError CheckStoryDungeon(const DungeonData& dungeon)
{
    // The event lock comes first, so a closed floor is reported as closed even if a predecessor is
    // also missing.
    if (IsFloorLocked(dungeon))
        return BMError::Error_StoryDungeonLocked;
    if (!IsClearedOrNone(dungeon.preDungeonID))
        return BMError::Error_RequirePrevDungeonClear;
    // A hard dungeon has two conditions: the predecessor from the dungeon list, checked above, and
    // the one from the hard dungeon's own row.
    if (dungeon.modeType == ContentsType::HardDungeon && !IsClearedOrNone(dungeon.prevHardDungeonID))
        return BMError::Error_RequirePrevDungeonClear;
    return CheckRank(dungeon);
}

BMError CheckBossDungeon(const DungeonData& dungeon)
{
    if (!dungeon.personalBossInfo)
        return WithoutModeRow(dungeon, "personalBossInfo");

    const auto current = GetDungeonData(GetCurrentClearNextDungeon(ContentsType::BossDungeon, dungeon.personalBossInfo->groupID));
    // Stages up to the current one are open, so beaten ones can be played again: with current
    // stage 5, stages 3 and 5 pass and 6 does not. If the group has no current stage to be found,
    // the dungeon stays closed.
    if (!current || current->Stage_index < dungeon.Stage_index)
        return BMError::Error_RequirePreBossDungeonClear;
    return CheckRank(dungeon);
}

BMError CheckOrdealStage(const DungeonData& dungeon)
{
    if (!dungeon.ordealInfo)
        return WithoutModeRow(dungeon, "TowerDungeonInfo");

    const std::int32_t group = dungeon.ordealInfo->groupID;
    const std::int32_t dailyLimit = BMResource::GetOrdealTowerGroupDailyLimit(group);
    // A limit of 0 or less means no limit. With a limit of 3, the third play of the day is the
    // last.
    if (dailyLimit > 0 && BMUserInfo::GetOrdealTowerPlayCount(group) >= dailyLimit)
        return BMError::Error_OrdealGroupPlayCountLimit;
    if (!BMUserInfo::CompareResourceValue(1, ResourceType::OrdealTowerTicket, -1, -1))
        return BMError::NotEnoughOrdealDungeonJoinCost;

    // Only the current stage can be played.
    const std::int32_t current = GetCurrentClearNextDungeon(ContentsType::OrdealTower, group);
    // Must come before the comparison below, where id 0 would be reported as an earlier stage.
    if (dungeon.dungeon_ID == 0)
        return BMError::Error_SelectOrdealDugenonStage;
    // Stages are compared by id here, not by Stage_index, so ids within a group have to rise along
    // the tower. If the scan offers no stage, current is 0 and each positive id counts as too far
    // ahead.
    if (dungeon.dungeon_ID < current)
        return BMError::Error_SelectPreOrdealDugenonStage;
    if (dungeon.dungeon_ID > current)
        return BMError::Error_RequirePreOrdealDungeonClear;
    return CheckRank(dungeon);
}

BMError CheckWorldRaid(const DungeonData& dungeon)
{
    const auto& raid = dungeon.worldRaidDungeonList;
    if (!raid)
        return WithoutModeRow(dungeon, "worldRaidDungeonList");
    // Only raids for a single party have an order of clearing and a rank to reach; the others are
    // open at once.
    if (raid->partyCount != 1)
        return BMError::None;
    if (!BMUserInfo::CheckWorldRaidSingleDungeonOpen(raid->groupID))
        return BMError::Error_WorldRaidClearPreviousDungeon;
    return CheckRank(dungeon);
}

// Whether a dungeon lies on the way through that group of its mode. The story has only one way.
bool IsOnTheWay(const DungeonData& dungeon, std::int32_t group)
{
    // The group is matched against a different property in each mode, such as UnitID for Hero. A
    // mode without a case here is never on the way, so GetCurrentClearNextDungeon gives 0 for it.
    switch (dungeon.modeType) {
    case ContentsType::Dungeon:
    case ContentsType::HardDungeon: return true;
    case ContentsType::Hero: return dungeon.UnitID == group;
    case ContentsType::TrainingTower: return dungeon.TrainingTowerGroup == group;
    case ContentsType::OrdealTower: return IsOfferedOrdealStage(dungeon, group);
    case ContentsType::BossDungeon: return IsOfferedBossFloor(dungeon, group);
    default: return false;
    }
}

// How far along a dungeon lies: by its floor and its place on it, or by its stage alone.
enum class Measure { ByFloor, ByStage };

// The id of the furthest dungeon of a mode that passes the test, the first of equals; 0 when none passes.
template<class Test> std::int32_t Furthest(ContentsType type, Measure measure, Test test)
{
    // Pairs compare their first value before the second: floor 2, place 1 beats floor 1, place 9.
    // By stage the first value is -1 throughout, so the stage alone decides, and it must be above
    // -1 to count.
    std::pair best(-1, -1);
    std::int32_t furthest = 0;
    for (const auto& [id, dungeon] : Tables().dungeonInfo) {
        if (dungeon->modeType != type)
            continue;
        const auto place =
            measure == Measure::ByFloor ? std::pair(dungeon->floor, dungeon->floor_index) : std::pair(-1, dungeon->Stage_index);
        // The place is compared first, so the test with its player and event lookups runs only for
        // dungeons that would take the lead.
        if (place > best && test(*dungeon)) {
            best = place;
            furthest = id;
        }
    }
    return furthest;
}

} // namespace

bool CheckDungeonClear(std::int32_t dungeonID)
{
    return BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, dungeonID) > 0;
}

BMError CheckDungeonOpen(std::int32_t dungeonID)
{
    return CheckDungeonOpen(GetDungeonData(dungeonID));
}

BMError CheckDungeonOpen(const Ref<const DungeonData>& dungeon)
{
    if (!dungeon)
        return BMError::Error_InvaildDungeon;

    switch (dungeon->modeType) {
    case ContentsType::Dungeon:
    case ContentsType::HardDungeon: return CheckStoryDungeon(*dungeon);
    case ContentsType::BossDungeon: return CheckBossDungeon(*dungeon);
    case ContentsType::OrdealTower: return CheckOrdealStage(*dungeon);
    case ContentsType::WorldRaid: return CheckWorldRaid(*dungeon);
    case ContentsType::DimensionGap:
    case ContentsType::TrainingTower: return CheckRank(*dungeon);
    // Modes without a case have no condition here: a known dungeon is enough.
    default: return BMError::None;
    }
}

bool CheckContentsOpenUserRank(std::int32_t dungeonID)
{
    // The rank limit holds only while this event check is true; otherwise any rank passes and the
    // id is not looked up.
    if (!BMEvent::CheckLimitContentsLevelLockEvent())
        return true;
    const auto dungeon = RequireDungeonData(dungeonID);
    return dungeon && BMUserInfo::GetUserRank() >= dungeon->openLv;
}

std::int32_t GetCurrentClearNextDungeon(ContentsType type, std::int32_t group)
{
    // A training tower is climbed again and again: the stage reached in this climb comes before all clears.
    if (type == ContentsType::TrainingTower) {
        const std::int32_t stageIndex = BMUserInfo::GetResourceIntValue(ResourceType::TrainingTowerStage, group, -1);
        // If no tower record fits the stored stage, the scan over clears below decides instead.
        const auto reached = GetTrainingTowerData(group, stageIndex);
        if (reached && reached->modeType == ContentsType::TrainingTower)
            return reached->NextDungeonID;
    }
    // Story places are ranked over all seasons together; GetCurrentClearNextDungeonWithSeason
    // keeps to one.
    const bool hasFloors = type == ContentsType::Dungeon || type == ContentsType::HardDungeon;
    // A dungeon needs a cleared predecessor but may itself be cleared. In a chain 1, 2, 3 with 1
    // and 2 cleared, the result is 3, and it stays 3 after that is cleared if nothing follows.
    return Furthest(type, hasFloors ? Measure::ByFloor : Measure::ByStage, [&](const DungeonData& dungeon) {
        return IsClearedOrNone(dungeon.preDungeonID) && IsOnTheWay(dungeon, group);
    });
}

std::int32_t GetCurrentClearNextDungeonWithSeason(ContentsType type, std::int32_t storySeason)
{
    return Furthest(type, Measure::ByFloor, [&](const DungeonData& dungeon) {
        // The opening dungeon skips only the predecessor; season and event lock still apply to it.
        // A lock on the furthest floor makes the result fall back to an earlier one.
        return dungeon.storySeason == storySeason &&
               (dungeon.dungeon_ID == SecondSeasonHardOpening || IsClearedOrNone(dungeon.preDungeonID)) &&
               !IsFloorLocked(dungeon);
    });
}

std::int32_t GetNextDungeonID(ContentsType type, std::int32_t dungeonID)
{
    // Follows the link backwards, to a dungeon that names this one as its predecessor. The first
    // match wins if several do, and -1 as the given id finds a dungeon without a predecessor.
    const auto next = FindFirst(Tables().dungeonInfo, [&](const DungeonData& dungeon) {
        return dungeon.modeType == type && dungeon.preDungeonID == dungeonID && dungeon.dungeon_ID != SecondSeasonHardOpening;
    });
    return next ? next->dungeon_ID : -1;
}

bool IsSecondSeasonOpen()
{
    // Seasons count from 0, so 1 is the second. The lock on its first floor stands for the whole
    // season here.
    return CheckDungeonClear(FirstSeasonFinale) &&
           !BMEvent::CheckDungeonLockEvent(ContentsType::Dungeon, /*season=*/1, /*floor=*/1);
}

void SendDungeonListScene()
{
    const std::int32_t last = BMAuth::State().lastDungeonID;
    if (last != -1 && CheckDungeonClear(last)) {
        const std::int32_t next = BMAuth::State().lastNextDungeonID;
        // Moves on only if the next dungeon is still uncleared. After clearing 20 with 21 next, 21
        // is selected; if 21 is already cleared, or next is -1, the selection stays on 20.
        BMUserInfo::SetContents(IsClearedOrNone(next) ? last : next);
        return;
    }

    // Reached when there is no last dungeon or it was not cleared: the list then starts in normal
    // mode, at the second season if that is open.
    BMUserInfo::SetContentsInit();
    auto& selection = BRLocalData::Instance();
    selection.SelectHardMode = false;
    selection.SelectDungeonSeason = IsSecondSeasonOpen() ? 1 : 0;
}

} // namespace BMContents
