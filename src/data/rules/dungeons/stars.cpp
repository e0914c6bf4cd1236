/*
 * Works out which stars a player has earned in story and hard dungeons and which rewards and
 * missions belong to them. Rewards and missions come from the rule tables, progress from the
 * player's collection counters. GetFloorStarCount reads one star flag for each dungeon of a floor
 * and adds up their bits, while IsFloorRewardClaimed reads a separate counter whose bits stand for
 * seasons, not stars. Nothing is kept here between calls.
 */
#include "data/rules/dungeons/stars.h"

#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/collection.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMContents {

namespace {

constexpr std::int32_t StarCount = 3;
// Mission types 0 to 6 have a description; GetDungeonStarMissionDesc returns an empty text for the
// others.
constexpr std::int32_t LastStarMissionType = 6;

Rows<StarSystemReward> ByStarIndex(Rows<StarSystemReward> rewards)
{
    // The list is taken by value, so sorting reorders the caller's filtered copy and leaves the
    // table as it is.
    SortBy(rewards, [](const auto& reward) { return reward->starIndex; });
    return rewards;
}

} // namespace

Rows<StarSystemReward> GetDungeonStarRewardList(std::int32_t dungeonID)
{
    return ByStarIndex(Filtered(Tables().starSystemReward, [&](const auto& row) { return row.dungeonID == dungeonID; }));
}

Rows<StarSystemReward> GetFloorStarRewardList(std::int32_t modeID, std::int32_t storySeason, std::int32_t floor)
{
    return ByStarIndex(Filtered(Tables().starSystemReward, [&](const auto& row) {
        // A dungeonID of -1 marks a row as a floor reward. Without this test, rows of single
        // dungeons could slip into the floor's list.
        return row.dungeonID == -1 && row.modeID == modeID && row.storySeason == storySeason && row.floor == floor;
    }));
}

bool GetStarRewardFlag(std::int32_t starIndex, std::int32_t starFlag)
{
    // The range is tested before the shift, since shifting by a negative count is undefined. Flag
    // 5 (binary 101) holds stars 1 and 3: for star 3, 5 & (1 << 2) is 4, so true; for star 2, 5 &
    // 2 is 0.
    return starIndex >= 1 && starIndex <= StarCount && (starFlag & (1 << (starIndex - 1))) != 0;
}

std::int32_t GetStarRewardFlagToCount(std::int32_t starFlag)
{
    // The mask 7 drops bits above the third star: 13 (binary 1101) becomes 5 and counts as 2.
    return std::popcount(static_cast<unsigned>(starFlag) & ((1u << StarCount) - 1));
}

CollectionType GetStarCollection(ContentsType mode)
{
    // Every mode other than Dungeon gets the hard counter, so callers should pass only these two
    // modes.
    return mode == ContentsType::Dungeon ? CollectionType::NormalDungeonStarCount : CollectionType::HardDungeonStarCount;
}

std::int32_t GetFloorStarCount(ContentsType mode, std::int32_t storySeason, std::int32_t floor)
{
    std::int32_t stars = 0;
    // Two dungeons with flags 7 and 5 give 3 + 2 = 5 stars.
    for (const auto& dungeon : GetFloorDungeonList(mode, floor, storySeason))
        stars +=
            GetStarRewardFlagToCount(Saturate32(BMUserInfo::GetCollectionValue(GetStarCollection(mode), dungeon->DungeonID())));
    return stars;
}

CollectionType GetFloorRewardCollection(ContentsType mode)
{
    return mode == ContentsType::Dungeon ? CollectionType::NormalDungeonFloorReward : CollectionType::HardDungeonFloorReward;
}

std::int64_t GetFloorRewardSeasonBit(std::int32_t storySeason)
{
    // Season 0 gives 1 and season 1 gives 2. The 0 for other seasons makes IsFloorRewardClaimed
    // answer false for them.
    return storySeason == 0 || storySeason == 1 ? 1 << storySeason : 0;
}

bool IsFloorRewardClaimed(const StarSystemReward& reward)
{
    const CollectionType claims = GetFloorRewardCollection(ContentsType(reward.modeID));
    return (BMUserInfo::GetCollectionValue(claims, reward.floor, reward.starIndex) &
            GetFloorRewardSeasonBit(reward.storySeason)) != 0;
}

std::int32_t GetDungeonStarInstantID(std::int32_t dungeonID, std::int32_t starIndex)
{
    const auto missions = GetDungeonStarInstantIDList(dungeonID);
    // Stars count from 1 and the list from 0. An unknown dungeon gives an empty list, so every
    // index fails the test and -1 results.
    return starIndex >= 1 && starIndex <= std::ssize(missions) ? missions[starIndex - 1] : -1;
}

std::vector<std::int32_t> GetDungeonStarInstantIDList(std::int32_t dungeonID)
{
    const auto dungeon = GetDungeonData(dungeonID);
    if (!dungeon)
        return {};
    // The order matters: GetDungeonStarInstantID picks by position.
    return {dungeon->star_1_MissionID, dungeon->star_2_MissionID, dungeon->star_3_MissionID};
}

Ref<const DungeonMissionData> GetDungeonInstanceMission(std::int32_t missionID)
{
    return FindBy(Tables().dungeonMissionData, &DungeonMissionData::missionID, missionID);
}

std::string GetDungeonStarMissionDesc(const DungeonMissionData& mission)
{
    if (mission.missionType < 0 || mission.missionType > LastStarMissionType)
        return {};
    return BMString::GetString(mission.descID);
}

} // namespace BMContents
