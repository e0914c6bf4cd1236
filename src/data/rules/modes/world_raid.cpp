/*
 * Answers questions about the world raid from the content tables. Two routes lead to a raid's row:
 * by dungeon id through RaidOf, or by group and party size through FindDungeon; bosses, costs and
 * rewards are then read from the row found. The reward functions build on one another, first
 * narrowing the reward table to the raid's rewardID, then to an index or a wave. Nothing is kept
 * between calls, so a lookup searches the tables anew.
 */
#include "data/rules/modes/world_raid.h"

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/modes/contents_type.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/events/locks.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/core/color.h"
#include "engine/core/sort.h"

namespace BMContents {

namespace {

constexpr std::int32_t Solo = 1;
// The join cost is read from the row of this party size, since it holds for rooms of every size.
constexpr std::int32_t SmallestRoom = 2;

// While this function is switched off, solo play ends with the group below.
constexpr std::int32_t LastEarlyGroup = 8;

constexpr const char* RaidTable = "worldRaidDungeonList";

// Both tests matter: the lists below read worldRaidDungeonList without a check, so a raid without
// that part has to stay out.
bool IsRaid(const DungeonData& dungeon)
{
    return dungeon.modeType == ContentsType::WorldRaid && dungeon.worldRaidDungeonList;
}

// Goes through Expected, so that an id without a raid row is reported and then answered with null.
Ref<const WorldRaidDungeonList> RaidOf(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    return Expected(dungeon ? dungeon->worldRaidDungeonList : nullptr, RaidTable, dungeonID);
}

// Searches in order of dungeon id, so the lowest id wins if two dungeons share group and party
// size. A miss is silent here, unlike in RaidOfGroup.
Ref<const DungeonData> FindDungeon(std::int32_t groupID, std::int32_t partyCount)
{
    return FindFirst(GetWorldRaidDungeonList(), [&](const DungeonData& dungeon) {
        return dungeon.worldRaidDungeonList->groupID == groupID && dungeon.worldRaidDungeonList->partyCount == partyCount;
    });
}

Ref<const WorldRaidDungeonList> RaidOfGroup(std::int32_t groupID, std::int32_t partyCount)
{
    const auto dungeon = Expected(FindDungeon(groupID, partyCount), RaidTable, groupID);
    return dungeon ? dungeon->worldRaidDungeonList : nullptr;
}

} // namespace

Rows<DungeonData> GetWorldRaidDungeonList()
{
    auto dungeons = DungeonsWhere(IsRaid);
    SortBy(dungeons, [](const auto& dungeon) { return dungeon->dungeon_ID; });
    return dungeons;
}

std::vector<std::int32_t> GetWorldRaidGroupList()
{
    // The set both drops repeats and sorts: dungeons of groups 3, 1 and 3 give 1, 3.
    std::set<std::int32_t> groups;
    for (const auto& dungeon : DungeonsWhere(IsRaid))
        groups.insert(dungeon->worldRaidDungeonList->groupID);
    return {groups.begin(), groups.end()};
}

Rows<DungeonData> GetWorldRaidSinglePlayDungeonList()
{
    const bool onlyEarlyGroups = BMEvent::CheckSystemFunctionOff(SystemFunction::LaterSoloRaids);
    auto dungeons = DungeonsWhere([&](const DungeonData& dungeon) {
        const auto& raid = dungeon.worldRaidDungeonList;
        // IsRaid has to come first, as raid may be null for other dungeons. With the function off,
        // group 8 stays and group 9 drops out.
        return IsRaid(dungeon) && raid->partyCount == Solo && !(onlyEarlyGroups && raid->groupID > LastEarlyGroup);
    });
    SortBy(dungeons, [](const auto& dungeon) { return dungeon->worldRaidDungeonList->groupID; });
    return dungeons;
}

std::int32_t GetWorldRaidDungeonID(std::int32_t groupID, std::int32_t partyCount)
{
    const auto dungeon = FindDungeon(groupID, partyCount);
    return dungeon ? dungeon->dungeon_ID : -1;
}

Ref<const DungeonData> GetWorldRaidSinglePlayDungeonInfo(std::int32_t groupID)
{
    return FindDungeon(groupID, Solo);
}

std::string GetWorldRaidDungeonNameByGroupID(std::int32_t groupID)
{
    // Every party size counts here, so the name is that of the group's dungeon with the lowest id.
    const auto first = FindFirst(GetWorldRaidDungeonList(),
                                 [&](const DungeonData& dungeon) { return dungeon.worldRaidDungeonList->groupID == groupID; });
    return first ? BMString::GetString(first->subtitleID) : std::string();
}

Ref<BRResourceInfo> GetWorldRaidDungeonJoinCost(std::int32_t groupID)
{
    const auto raid = RaidOfGroup(groupID, SmallestRoom);
    return raid ? ResourceOf(raid->join_cost_Type1, raid->join_cost_Type2, raid->join_cost_Val1) : nullptr;
}

Ref<BRResourceInfo> GetWorldRaidDungeonClearCost(std::int32_t groupID, std::int32_t partyCount)
{
    const auto raid = RaidOfGroup(groupID, partyCount);
    return raid ? ResourceOf(raid->clear_cost_Type1, raid->clear_cost_Type2, raid->clear_cost_Val1) : nullptr;
}

std::int32_t GetWorldRaidBossID(std::int32_t dungeonID)
{
    return GetWorldRaidPhaseBossID(dungeonID, 0);
}

std::int32_t GetWorldRaidPhaseBossID(std::int32_t dungeonID, std::int32_t phase)
{
    const auto raid = RaidOf(dungeonID);
    if (!raid)
        return -1;
    if (phase == 1)
        return raid->BossID2p;
    // Phase 0 and any number other than 1 or 2 answer the first boss.
    return phase == 2 ? raid->BossID3p : raid->BossID;
}

std::vector<EUnitPosition> GetWorldRaidUnitPositions(std::int32_t partyCount, std::int32_t userSlot)
{
    std::vector<EUnitPosition> positions;
    for (const auto& row : Tables().worldRaidPositionInfo)
        if (row->partyCount == partyCount && row->userSlot == userSlot)
            positions.push_back(static_cast<EUnitPosition>(row->position));
    std::ranges::sort(positions);
    return positions;
}

Color GetWorldRaidPlayerColor(UnitTeam team)
{
    switch (team) {
    case UnitTeam::Team1p: return Color::Named("firstPlayer");
    case UnitTeam::Team2p: return Color::Named("secondPlayer");
    default: return Color::White();
    }
}

Rows<WorldRaidDungeonReward> GetWorldRaidDungeonRewardList(std::int32_t dungeonID)
{
    const auto raid = RaidOf(dungeonID);
    if (!raid)
        return {};
    // Raids that share a rewardID get the same rows.
    return Filtered(Tables().worldRaidDungeonReward, [&](const auto& row) { return row.rewardID == raid->rewardID; });
}

Rows<WorldRaidDungeonReward> GetWorldRaidDungeonRewardList(std::int32_t dungeonID, std::int32_t rewardIndex)
{
    return Filtered(GetWorldRaidDungeonRewardList(dungeonID), [&](const auto& row) { return row.rewardIndex == rewardIndex; });
}

WorldRaidRewardStep GetWorldRaidDungeonRewardToBrResourceList(std::int32_t dungeonID, std::int32_t rewardIndex)
{
    WorldRaidRewardStep step;
    // The rows of one index are taken to share a kill count, since the last row read sets it. Two
    // rows with 50 kills each give both rewards and a killCount of 50.
    for (const auto& row : GetWorldRaidDungeonRewardList(dungeonID, rewardIndex)) {
        step.rewards.push_back(row->GetReward());
        step.killCount = row->monsterKillCount;
    }
    return step;
}

Ref<const WorldRaidDungeonReward> GetWorldRaidWaveMonsterKillCount(std::int32_t dungeonID, std::int32_t wave)
{
    return FindBy(GetWorldRaidDungeonRewardList(dungeonID), &WorldRaidDungeonReward::currentWave, wave);
}

std::int32_t GetWorldRaidMaxWave(std::int32_t dungeonID)
{
    // An empty list, from an unknown dungeon or a rewardID without rows, has no largest value and
    // becomes -1.
    return LargestOf(GetWorldRaidDungeonRewardList(dungeonID), &WorldRaidDungeonReward::currentWave).value_or(-1);
}

std::int32_t GetWorldRaidMaxRewardIndex(std::int32_t dungeonID)
{
    return LargestOf(GetWorldRaidDungeonRewardList(dungeonID), &WorldRaidDungeonReward::rewardIndex).value_or(-1);
}

} // namespace BMContents
