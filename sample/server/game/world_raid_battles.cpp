#include "sample/server/game/world_raid_battles.h"

#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/modes/party_type.h"
#include "data/player/battles/world_raid.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/core/timers.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "sample/server/match/raid_rooms.h"
#include "server/calls/game/world_raid.h"
#include "server/notices.h"

namespace Server {

namespace {

using Rewards = std::vector<Ref<BRResourceInfo>>;

constexpr std::int64_t Alone = -1;
constexpr double ReminderSeconds = 3;
constexpr std::int32_t GroupsBeatenByVeteran = 1;
constexpr std::int32_t DailyGroup = 2001; // the daily rewards of all raids together

// The raid that an account has begun last.
struct RaidEntry {
    std::int32_t dungeonID = -1;
    std::int64_t roomIndex = Alone;
    bool isOver = true;

    FIELDS(dungeonID, roomIndex, isOver)

    bool IsIn(std::int64_t room, const DungeonData& dungeon) const
    {
        return room != Alone && !isOver && roomIndex == room && dungeonID == dungeon.DungeonID();
    }
};

// What it has brought. An end that is reported again is answered with this.
struct RaidOutcome {
    Rewards rewards;
    Rewards dailyRewards;

    FIELDS(rewards, dailyRewards)
};

Ref<const DungeonData> RaidDungeon(std::int32_t dungeonID)
{
    const auto dungeon = Require(BMContents::GetDungeonData(dungeonID));
    Require(dungeon->worldRaidDungeonList);
    return dungeon;
}

Ref<BRResourceInfo> JoinCost(const DungeonData& dungeon)
{
    const WorldRaidDungeonList& raid = *dungeon.worldRaidDungeonList;
    return Ref<BRResourceInfo>::Make(raid.join_cost_Type1, raid.join_cost_Type2, -1, raid.join_cost_Val1);
}

Ref<BRWorldRaidDailyReward> TakenToday()
{
    const auto taken = BMUserInfo::GetWorldRaidDailyReward(DailyGroup);
    if (!taken || taken->Season != Season())
        BMUserInfo::AddWorldRaidDailyReward(Ref<BRWorldRaidDailyReward>::Of({DailyGroup, 0, Season()}));
    return BMUserInfo::GetWorldRaidDailyReward(DailyGroup);
}

Rewards TakeDailyRewards(const DungeonData& dungeon)
{
    const auto taken = TakenToday();
    const Rewards daily = BMContents::GetDailyRewardList(DailyGroup, dungeon.DungeonID());
    if (daily.empty() || BMUserInfo::CheckWorldRaidDailyReward(DailyGroup))
        return {};
    ++taken->RewardCount;
    return daily;
}

// The best count of each group opens its dungeon for two, and the next group.
void NoteKills(std::int32_t group, std::int32_t kills)
{
    CountUpTo(CollectionType::WorldRaidMaxKillCount, group, kills);
    auto& clears = State().worldRaidClearInfo;
    if (const auto clear = FindBy(clears, &BRPairInt2::first, group))
        clear->second = std::max(clear->second, kills);
    else
        clears.push_back(Ref<BRPairInt2>::Of({group, kills}));
}

std::int32_t KillsToBeat(std::int32_t group)
{
    return BMContents::GetWorldRaidSinglePlayDungeonInfo(group)->worldRaidDungeonList->clear_kill_count;
}

// For making accounts.
void BeatIncursions(std::int32_t count)
{
    for (const std::int32_t group : BMContents::GetWorldRaidGroupList())
        if (count-- > 0)
            NoteKills(group, KillsToBeat(group));
}

// Each goal that was reached pays, for one ticket. Who has none has fought for the honour.
Rewards PayForKills(const DungeonData& dungeon, std::int32_t kills)
{
    const WorldRaidDungeonList& raid = *dungeon.worldRaidDungeonList;
    Rewards earned;
    for (const auto& row : BMContents::GetWorldRaidDungeonRewardList(dungeon.DungeonID()))
        if (kills >= row->monsterKillCount)
            earned.push_back(row->GetReward());
    const auto ticket = Ref<BRResourceInfo>::Make(raid.clear_cost_Type1, raid.clear_cost_Type2, -1, raid.clear_cost_Val1);
    if (earned.empty() || !BMUserInfo::CompareResourceValue(*ticket))
        return {};
    Pay(*ticket);
    return earned;
}

// Who isn't there to see it finds it in his mail.
void Give(const RaidOutcome& outcome)
{
    Rewards all = outcome.rewards;
    all.insert(all.end(), outcome.dailyRewards.begin(), outcome.dailyRewards.end());
    IsOnline(AccountID()) ? Grant(all) : SendLateRewards(all);
}

// In State(), once for each raid.
void Settle(const DungeonData& dungeon, std::int32_t clearType, std::int32_t kills)
{
    const auto entry = Own<RaidEntry>();
    if (std::exchange(entry->isOver, true))
        return;
    const WorldRaidDungeonList& raid = *dungeon.worldRaidDungeonList;
    const bool isWon = clearType == DungeonClear::Won && kills >= raid.clear_kill_count;
    NoteKills(raid.groupID, kills);
    const auto outcome = Own<RaidOutcome>();
    *outcome = {};
    if (clearType == DungeonClear::Won)
        outcome->rewards = PayForKills(dungeon, kills);
    if (isWon)
        outcome->dailyRewards = TakeDailyRewards(dungeon);
    Give(*outcome);
    CountPlay(dungeon, isWon);
    if (isWon && entry->roomIndex != Alone)
        Count(CollectionType::WorldRaidMultiplayClearCount);
}

void TellOutcome(const RaidOutcome& outcome)
{
    Tell(AccountID()).WorldRaidGameEndNot(Success, Changes(), outcome.rewards, outcome.dailyRewards, State().worldRaidClearInfo);
}

// A player's own request to enter may have been lost with his link. Who can't pay any more sees the end all the same.
void SettleFor(const RaidSeat& seat, const DungeonData& dungeon, std::int64_t roomIndex, std::int32_t clearType,
               std::int32_t kills)
{
    const Visit visit(seat.AccountID());
    if (!seat.isAway && BMUserInfo::CompareResourceValue(*JoinCost(dungeon)))
        EnterRaid(dungeon, roomIndex);
    const bool takesPart = Own<RaidEntry>()->IsIn(roomIndex, dungeon);
    if (takesPart)
        Settle(dungeon, clearType, kills);
    if (!IsOnline(AccountID()) || (seat.isAway && !takesPart))
        return;
    TellOutcome(takesPart ? *Own<RaidOutcome>() : RaidOutcome());
}

// Until he has left the room he hears the end again: the notice may have gone with his link.
void RemindLater(std::int64_t roomIndex, std::int32_t accountID)
{
    After(ReminderSeconds, [roomIndex, accountID] {
        const auto room = FindRaidRoom(roomIndex, accountID);
        if (!room || room->SeatOf(accountID)->isDone)
            return;
        As(accountID, [roomIndex] {
            if (IsOnline(AccountID()) && Own<RaidEntry>()->roomIndex == roomIndex)
                TellOutcome(*Own<RaidOutcome>());
        });
        RemindLater(roomIndex, accountID);
    });
}

// Who plays there is for the room to say, and its host reports for all.
void EndForOthers(const DungeonData& dungeon, std::int64_t roomIndex, std::int32_t clearType, std::int32_t kills)
{
    const auto room = RequireRaidRoom(roomIndex, AccountID(), RaidStage::Battle);
    Require(room->IsHost(AccountID()));
    for (const auto& other : room->PlayersBut(AccountID())) {
        SettleFor(*other, dungeon, roomIndex, clearType, kills);
        RemindLater(roomIndex, other->AccountID());
    }
    AfterCommit([room] { room->isDecided = true; });
}

} // namespace

// Entering a room again, as after a new login, is no second raid.
void EnterRaid(const DungeonData& dungeon, std::int64_t roomIndex)
{
    const auto entry = Own<RaidEntry>();
    if (entry->IsIn(roomIndex, dungeon))
        return;
    Pay(*JoinCost(dungeon));
    *entry = {dungeon.DungeonID(), roomIndex, false};
}

void RefundEntry(std::int64_t roomIndex)
{
    const auto entry = Own<RaidEntry>();
    if (entry->roomIndex == roomIndex && !std::exchange(entry->isOver, true))
        Grant(*JoinCost(*RaidDungeon(entry->dungeonID)));
}

HANDLER(WorldRaidGameStart, std::int32_t dungeonID, PartySlots changed, std::int64_t roomIndex)
{
    const auto dungeon = RaidDungeon(dungeonID);
    if (roomIndex == Alone) {
        Require(dungeon->worldRaidDungeonList->partyCount == 1);
        Require(BMContents::CheckDungeonOpen(dungeon));
        changed = MergePartyFor(dungeonID, ToInt(PartyType::WorldRaid), changed);
    } else {
        Require(Require(FindRaidRoom(roomIndex, AccountID()), RaidRoomIsGone)->info->DungeonID == dungeonID);
    }
    EnterRaid(*dungeon, roomIndex);
    Reply(dungeonID, changed, Changes());
}

HANDLER(WorldRaidGameEnd, std::int32_t dungeonID, std::vector<std::int32_t>, std::int32_t clearType, std::int32_t, std::int32_t,
        std::int32_t, std::int32_t kills, std::string)
{
    const auto dungeon = RaidDungeon(dungeonID);
    if (const auto room = RaidRoomOf(AccountID()); room && !room->isDecided && room->info->DungeonID == dungeonID)
        EnterRaid(*dungeon, room->info->RoomIndex);
    const RaidEntry entry = *Own<RaidEntry>();
    Require(entry.dungeonID == dungeonID && kills >= 0);
    // A room that all had left has closed: nobody else is to be paid.
    if (!entry.isOver && FindRaidRoom(entry.roomIndex, AccountID()))
        EndForOthers(*dungeon, entry.roomIndex, clearType, kills);
    Settle(*dungeon, clearType, kills);

    const auto outcome = Own<RaidOutcome>();
    Reply(Changes(), outcome->rewards, outcome->dailyRewards, State().worldRaidClearInfo);
}

WHEN(TimePasses)
{
    if (BMUserInfo::GetWorldRaidDailyReward(DailyGroup))
        TakenToday();
}

// He has beaten the first boss, and the next one waits for him.
WHEN(MadeVeteran)
{
    BeatIncursions(GroupsBeatenByVeteran);
    Grant(ResourceType::WorldRaidTicket, -1, 5);
    SetStrongestTeams({ToInt(PartyType::WorldRaid)});
}

// The stronger, the farther.
WHEN(MadeNeighbour)
{
    const auto groups = BMContents::GetWorldRaidGroupList();
    const std::int32_t way = NeighbourIndex() * CountOf(groups);
    const std::int32_t beaten = way / NeighbourCount;
    const std::int32_t next = groups.at(beaten);
    BeatIncursions(beaten);
    NoteKills(next, 1 + way % NeighbourCount * (KillsToBeat(next) - 1) / NeighbourCount);
    SetStrongestTeams({ToInt(PartyType::WorldRaid)});
}

} // namespace Server
