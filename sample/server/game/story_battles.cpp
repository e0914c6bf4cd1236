#include "base/enums/modes/contents_type.h"
#include "base/records/dungeons/br_dungeon_open_enable.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/battles/dungeons.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stars.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/idle_rewards.h"

namespace Server {

namespace {

using Rewards = std::vector<Ref<BRResourceInfo>>;

constexpr std::int32_t Won = 1;
constexpr std::int32_t AllStars = 0b111;

// Answers what the new ones have brought.
Rewards AddStars(std::int32_t dungeonID, std::int32_t stars)
{
    const auto held = std::int32_t(BMUserInfo::GetCollectionValue(CollectionType::NormalDungeonStarCount, dungeonID));
    SetCounter(CollectionType::NormalDungeonStarCount, dungeonID, -1, held | stars);
    Rewards rewards;
    for (const auto& star : BMContents::GetDungeonStarRewardList(dungeonID))
        if (BMContents::GetStarRewardFlag(star->starIndex, stars & ~held))
            rewards.push_back(star->GetReward());
    Grant(rewards);
    return rewards;
}

// The idle rewards come from the furthest stage, and the next one may take a while to open.
void MoveOnFrom(const DungeonData& dungeon)
{
    IdleAtLeastIn(dungeon.DungeonID());
    if (dungeon.openCoolTime > 0)
        BMUserInfo::AddDungeonOpenEnable(Ref<BRDungeonOpenEnable>::Of(
            {ToInt(ContentsType::Dungeon), dungeon.DungeonID(), Now().AddSeconds(dungeon.openCoolTime), Now()}));
}

Rewards Settle(const DungeonData& dungeon, bool isWon, std::int32_t stars)
{
    const bool isFirst = !BMContents::CheckDungeonClear(dungeon.DungeonID());
    if (!isFirst)
        Pay(ResourceType::TotalDungeonTicket, -1, dungeon.UseTickCount);
    CountPlay(dungeon, isWon);
    if (!isWon)
        return {};

    GrantClearRewards(dungeon, isFirst);
    if (isFirst)
        MoveOnFrom(dungeon);
    return AddStars(dungeon.DungeonID(), stars & AllStars);
}

} // namespace

HANDLER(DungeonEnd, std::int32_t dungeonID, std::int32_t clearType, bool, std::int32_t stars, std::string)
{
    const auto dungeon = Require(BMContents::GetDungeonData(dungeonID));
    const Rewards ofStars = EndsBattle(dungeonID) ? Settle(*dungeon, clearType == Won, stars) : Rewards{};
    Reply(State().UserDungoenAutoPlayInfo, Changes(), ofStars, State().dungeonOpenEnableList.Values());
}

} // namespace Server
