#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "base/records/dungeons/br_dungeon_open_enable.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/battles/dungeons.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stars.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/idle_rewards.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/dungeons.h"

namespace Server {

namespace {

using Rewards = std::vector<Ref<BRResourceInfo>>;

constexpr std::int32_t AllStars = 0b111;
constexpr std::int32_t NoHardDungeonTicket = -468;
constexpr std::int32_t VeteransHardStage = 5001;

// What the last battle has brought. When its end is reported again, a login has come between, and no change would show that. So
// all of it is answered as if its stars had brought it.
struct StoryOutcome {
    Rewards rewards;

    FIELDS(rewards)
};

bool IsHard(const DungeonData& dungeon)
{
    return dungeon.ModeType() == ContentsType::HardDungeon;
}

// A cleared stage costs keys, and a hard one a ticket too. They are only looked at here, and taken at the battle's end.
PartySlots Begin(ContentsType mode, std::int32_t dungeonID, const PartySlots& changed)
{
    const auto dungeon = Require(BMContents::GetDungeonData(dungeonID));
    Require(dungeon->ModeType() == mode);
    Require(BMContents::CheckDungeonOpen(dungeon));
    if (BMContents::CheckDungeonClear(dungeonID)) {
        Require(BMUserInfo::CompareResourceValue(dungeon->UseTickCount, ResourceType::TotalDungeonTicket),
                BMError::Error_NotEnoughtStoryDungeonJoinCost);
        Require(!IsHard(*dungeon) || BMUserInfo::CompareResourceValue(1, ResourceType::HardDungeonTicket), NoHardDungeonTicket);
    } else if (DateTime opens; !BMUserInfo::CheckDungeonOpenEnable(*dungeon, opens)) {
        throw Refusal(BMError::Error_NotOpenDungeon);
    }
    BeginBattle(dungeonID);
    return MergePartyFor(dungeonID, ToInt(mode), changed);
}

// Answers what the new ones have brought.
Rewards AddStars(const DungeonData& dungeon, std::int32_t stars)
{
    const std::int32_t dungeonID = dungeon.DungeonID();
    const CollectionType counter = BMContents::GetStarCollection(dungeon.ModeType());
    const auto held = std::int32_t(BMUserInfo::GetCollectionValue(counter, dungeonID));
    SetCounter(counter, dungeonID, -1, held | stars);
    Rewards rewards;
    for (const auto& star : BMContents::GetDungeonStarRewardList(dungeonID))
        if (BMContents::GetStarRewardFlag(star->starIndex, stars & ~held))
            rewards.push_back(star->GetReward());
    Grant(rewards);
    return rewards;
}

// The idle rewards come from the furthest normal stage, and the next one may take a while to open.
void MoveOnFrom(const DungeonData& dungeon)
{
    if (!IsHard(dungeon))
        IdleAtLeastIn(dungeon.DungeonID());
    if (dungeon.openCoolTime > 0)
        BMUserInfo::AddDungeonOpenEnable(Ref<BRDungeonOpenEnable>::Of(
            {ToInt(dungeon.ModeType()), dungeon.DungeonID(), Now().AddSeconds(dungeon.openCoolTime), Now()}));
}

Rewards Settle(const DungeonData& dungeon, bool isWon, std::int32_t stars)
{
    const bool isFirst = !BMContents::CheckDungeonClear(dungeon.DungeonID());
    if (!isFirst)
        Pay(ResourceType::TotalDungeonTicket, -1, dungeon.UseTickCount);
    if (!isFirst && IsHard(dungeon))
        Pay(ResourceType::HardDungeonTicket, -1, 1);
    CountPlay(dungeon, isWon);
    Rewards& all = Own<StoryOutcome>()->rewards;
    all.clear();
    if (!isWon)
        return {};

    all = GrantClearRewards(dungeon, isFirst);
    if (isFirst)
        MoveOnFrom(dungeon);
    const Rewards ofStars = AddStars(dungeon, stars & AllStars);
    all.insert(all.end(), ofStars.begin(), ofStars.end());
    return ofStars;
}

// Answers what new stars have brought.
Rewards End(ContentsType mode, std::int32_t dungeonID, std::int32_t clearType, std::int32_t stars)
{
    const auto dungeon = Require(BMContents::GetDungeonData(dungeonID));
    Require(dungeon->ModeType() == mode);
    return EndsBattle(dungeonID) ? Settle(*dungeon, clearType == DungeonClear::Won, stars)
                                 : Combined(Own<StoryOutcome>()->rewards);
}

} // namespace

HANDLER(DungeonStart, std::int32_t dungeonID, PartySlots changed)
{
    Reply(dungeonID, Begin(ContentsType::Dungeon, dungeonID, changed));
}

HANDLER(DungeonEnd, std::int32_t dungeonID, std::int32_t clearType, bool, std::int32_t stars, std::string)
{
    const Rewards ofStars = End(ContentsType::Dungeon, dungeonID, clearType, stars);
    Reply(State().UserDungoenAutoPlayInfo, Changes(), ofStars, State().dungeonOpenEnableList.Values());
}

HANDLER(HardDungeonStart, std::int32_t dungeonID, PartySlots changed)
{
    const PartySlots party = Begin(ContentsType::HardDungeon, dungeonID, changed);
    Reply(dungeonID, party, Changes());
}

HANDLER(HardDungeonEnd, std::int32_t dungeonID, std::int32_t clearType, bool, std::int32_t stars, std::string)
{
    const Rewards ofStars = End(ContentsType::HardDungeon, dungeonID, clearType, stars);
    Reply(Changes(), ofStars, State().dungeonOpenEnableList.Values());
}

// He has won the first hard stage with his story team.
WHEN(MadeVeteran)
{
    SetTeam(ToInt(PartyType::HardDungeon), BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon)));
    Count(CollectionType::DungeonClearCount, VeteransHardStage);
    SetCounter(CollectionType::HardDungeonStarCount, VeteransHardStage, -1, AllStars);
}

} // namespace Server
