/*
 * Hands out the rewards for the stars earned on a floor, and gives a veteran his first stars. A
 * request is checked against the reward rows, the floor's star count and earlier claims; then the
 * goal is marked and its rewards are granted. Claims are counters keyed by floor and star index,
 * in which MarkClaimed sets one season's bit. The veteran's first chest is marked in the same way.
 */
#include "base/enums/modes/contents_type.h"
#include "content/tables/row_search.h"
#include "data/player/possessions/collection.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stars.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/dungeons.h"

namespace Server {

namespace {

// The veteran's star flags by a stage's place on its floor: three stars here, fewer there.
constexpr std::array VeteranStars{0b111, 0b111, 0b011, 0b111, 0b101};

void MarkClaimed(const StarSystemReward& reward)
{
    const CollectionType claims = BMContents::GetFloorRewardCollection(ContentsType(reward.modeID));
    const std::int64_t seasons = BMUserInfo::GetCollectionValue(claims, reward.floor, reward.starIndex);
    // The bits of other seasons stay: 0b001 joined with the bit 0b100 becomes 0b101.
    SetCounter(claims, reward.floor, reward.starIndex, seasons | BMContents::GetFloorRewardSeasonBit(reward.storySeason));
}

} // namespace

HANDLER(GetDungeonStarReward, std::int32_t mode, std::int32_t season, std::int32_t floor, std::int32_t goal)
{
    const auto rewards = Filtered(BMContents::GetFloorStarRewardList(mode, season, floor),
                                  [goal](const StarSystemReward& row) { return row.starIndex == goal; });
    // Without a season bit the mark would change nothing, and the same goal could be claimed
    // again.
    Require(!rewards.empty() && BMContents::GetFloorRewardSeasonBit(season) != 0);
    Require(BMContents::GetFloorStarCount(ContentsType(mode), season, floor) >= goal);
    Require(!BMContents::IsFloorRewardClaimed(*rewards.front()));

    MarkClaimed(*rewards.front());
    // A goal may have several rows, and the one mark made above covers them all.
    for (const auto& reward : rewards)
        Grant(*reward->GetReward());
    Reply(mode, season, floor, goal, Changes());
}

// He has opened the first chest of the first floor, and left the others that he has earned.
WHEN(MadeVeteran)
{
    // The place wraps after five: the third stage gets 0b011, and the sixth gets 0b111 like the
    // first.
    for (const auto& [id, dungeon] : BMContents::Tables().dungeonInfo)
        if (dungeon->ModeType() == ContentsType::Dungeon && BMContents::CheckDungeonClear(id))
            SetCounter(CollectionType::NormalDungeonStarCount, id, -1,
                       VeteranStars[std::size_t(dungeon->FloorIndex() - 1) % VeteranStars.size()]);
    if (const auto chests = BMContents::GetFloorStarRewardList(ToInt(ContentsType::Dungeon), 0, 1); !chests.empty())
        MarkClaimed(*chests.front());
}

} // namespace Server
