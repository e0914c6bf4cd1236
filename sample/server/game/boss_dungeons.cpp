/*
 * Settles boss battles, both those the player fights and those repeated in the background. A
 * fought battle is checked at its start but paid for at its end, and only the first report of it
 * counts. A background run goes through three calls in order: a calculation that stores a quote, a
 * start that must match this quote and pays for all plays, and a collection that pays out the
 * finished ones. Both ways share PayWin for rewards and the daily limit, while only fought wins
 * can enter the account's best wins. The last handlers keep dates right and fill made-up accounts.
 */
#include "sample/server/game/boss_dungeons.h"

#include "base/enums/modes/party_type.h"
#include "base/records/dungeons/br_adventure_info.h"
#include "base/records/dungeons/br_boss_dungeon_daily_reward.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/constants.h"
#include "data/player/battles/dungeons.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/towers.h"
#include "engine/core/numbers.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/boss_dungeons.h"

namespace Server {

namespace {

using Rewards = std::vector<Ref<BRResourceInfo>>;

constexpr std::int32_t DailyGroup = 0; // all bosses share one daily limit
constexpr std::int32_t MostPlays = 30;
// By group.
constexpr std::array VeteransFloors{3, 2, 1};
constexpr std::int32_t VeteransPlays = 2, VeteransPlaySeconds = 70, VeteransTurns = 6;

// The time that was last named for a background play.
struct AdventureQuote {
    // -1 stands for no quote, as no request for a real floor can match it.
    std::int32_t dungeonID = -1;
    std::int32_t seconds = 0;

    FIELDS(dungeonID, seconds)
};

// Refuses unknown dungeons and those without boss data, so the functions that take a floor from
// here can read personalBossInfo without asking again.
Ref<const DungeonData> BossFloor(std::int32_t dungeonID)
{
    const auto floor = Require(BMContents::GetDungeonData(dungeonID));
    Require(floor->personalBossInfo);
    return floor;
}

// The boss party types follow each other in the order of the groups, so group 2 uses the type two
// after BossDungeon1.
std::int32_t PartyOf(const DungeonData& floor)
{
    return ToInt(PartyType::BossDungeon1) + floor.personalBossInfo->groupID;
}

Ref<BRResourceInfo> Fare(const DungeonData& floor, std::int32_t plays)
{
    const auto fare = floor.personalBossInfo->ToCostBRResource();
    // Multiplied in place, so ToCostBRResource must hand out a record of its own at each call.
    fare->Value1 *= plays;
    return fare;
}

// Starts a count of zero when there is none or when the stored one is of another season. It is
// looked up again at the end because the first pointer may be null or outdated.
Ref<BRBossDungeonDailyReward> TakenToday()
{
    const auto taken = BMUserInfo::GetBossDungeonDailyReward(DailyGroup);
    if (!taken || taken->Season != Season())
        BMUserInfo::AddBossDungeonDailyReward(Ref<BRBossDungeonDailyReward>::Of({DailyGroup, 0, Season()}));
    return BMUserInfo::GetBossDungeonDailyReward(DailyGroup);
}

// Answers the daily rewards that it has brought.
Rewards PayWin(const DungeonData& floor)
{
    // Whether this is the first clear must be asked before CountPlay records the win, or a first
    // win could pass for a repeat.
    GrantClearRewards(floor, /*isFirst=*/!BMContents::CheckDungeonClear(floor.DungeonID()));
    CountPlay(floor, /*isWon=*/true);
    Count(CollectionType::BossDungeonGroupIDCount, floor.personalBossInfo->groupID);

    // Comes before the limit is checked, so that an old count can't use up the new day. A floor
    // without daily rewards returns below without raising the count.
    const auto taken = TakenToday();
    const Rewards daily = BMContents::GetDailyRewardList(DailyGroup, floor.DungeonID());
    if (daily.empty() || BMUserInfo::CheckClearAllBossDungeonDailyReward(DailyGroup))
        return {};
    ++taken->RewardCount;
    Grant(daily);
    return daily;
}

void KeepIfBest(const DungeonData& floor, std::int32_t turns, std::int32_t blocks, std::int32_t power)
{
    const auto win = Ref<BestBossWin>::Of(
        {floor.personalBossInfo->groupID, floor.DungeonID(), floor.Stage_index, turns, blocks, power, {}, Now()});
    for (const auto& hero : BMUserInfo::GetPartyUnitInfo(PartyOf(floor)))
        if (hero)
            win->heroIDs.push_back(hero->ID);

    // The smaller tuple is the better win, hence the negative floor: floor 3 in 8 turns beats
    // floor 2 in 4. On a full tie the older win stays, with its time and heroes.
    const auto rank = [](const BestBossWin& one) { return std::tuple(-one.floor, one.turns, one.blocks); };
    auto& wins = Own<BestBossWins>()->wins;
    if (const auto best = FindBy(wins, &BestBossWin::groupID, win->groupID); !best)
        wins.push_back(win);
    else if (rank(*win) < rank(*best))
        *best = *win;
}

// A floor that may be repeated in the background now.
Ref<const DungeonData> RepeatableFloor(std::int32_t dungeonID)
{
    const auto floor = BossFloor(dungeonID);
    Require(BMEvent::CheckAdventure5021(ToInt(ContentsType::BossDungeon)).has_value());
    Require(BMContents::CheckDungeonOpen(floor));
    // The floor must have been won before, and only one background run of this mode may be under
    // way.
    Require(BMContents::CheckDungeonClear(dungeonID) && !BMUserInfo::GetAdventurePlayByMode(ContentsType::BossDungeon));
    return floor;
}

void BeginAdventure(std::int32_t dungeonID, std::int32_t plays, std::int32_t seconds, DateTime start)
{
    // The plays are widened before the multiplication, so the length in seconds can't overflow 32
    // bits.
    State().vecAdventureInfo.push_back(
        Ref<BRAdventureInfo>::Of({dungeonID, plays, seconds, start, start.AddSeconds(std::int64_t{plays} * seconds)}));
}

// For making accounts: a party, and its win on that floor.
void MakeUpWin(std::int32_t group, std::int32_t floorNumber, const std::vector<Ref<BRUnitInfo>>& heroes, std::int32_t turns)
{
    const auto floor = Require(FindBy(BMContents::GetBossDungeonFloorList(group), &DungeonData::Stage_index, floorNumber));
    // The party is set first because KeepIfBest reads the heroes from it and the power is worked
    // out from it. The blocks are invented: 6 turns on floor 3 give 15 + 3 = 18.
    SetTeam(PartyOf(*floor), heroes);
    KeepIfBest(*floor, turns, turns * 5 / 2 + floorNumber, Truncate(BMUnit::GetLocalUserTotalPower(PartyOf(*floor))));
}

} // namespace

// The tickets are taken at the end, so that a start whose reply is lost costs nothing.
HANDLER(StartBossDungeon, std::int32_t dungeonID, std::int32_t partyType, PartySlots changed)
{
    const auto floor = BossFloor(dungeonID);
    Require(BMContents::CheckDungeonOpen(floor));
    Require(partyType == PartyOf(*floor));
    MergePartyFor(dungeonID, partyType, changed);
    // Counted after the merge, so that the limit applies to the party as it will fight.
    Require(CountOf(BMUserInfo::GetPartyUnitInfo(partyType)) <= floor->personalBossInfo->partyCount);

    // Only compares; EndBossDungeon takes the fare, whether the battle is won or lost.
    Require(BMUserInfo::CompareResourceValue(*Fare(*floor, 1)), BMError::Error_NotEnoughtBossDungeonTicket);
    BeginBattle(dungeonID);
    Reply(dungeonID, changed, Changes());
}

HANDLER(EndBossDungeon, std::int32_t dungeonID, std::int32_t, bool isWon, bool, std::string, std::int32_t turns,
        std::int32_t blocks, std::int32_t power)
{
    const auto floor = BossFloor(dungeonID);
    Require(turns >= 0 && blocks >= 0);
    // A repeated report pays and grants nothing but is still answered, with an empty list of daily
    // rewards.
    const bool isFirstReport = EndsBattle(dungeonID);
    if (isFirstReport)
        Pay(*Fare(*floor, 1));
    Rewards daily;
    if (isFirstReport && isWon) {
        daily = PayWin(*floor);
        KeepIfBest(*floor, turns, blocks, power);
    } else if (isFirstReport) {
        CountPlay(*floor, /*isWon=*/false);
    }
    Reply(dungeonID, Changes(), daily);
}

HANDLER(DungeonAdventureCalc, std::int32_t dungeonID, std::int32_t chains, std::int32_t plays, std::int32_t wins,
        std::int32_t partySize, std::int32_t deaths)
{
    const auto floor = RepeatableFloor(dungeonID);
    Require(plays == BMResource::GetPRAXIMORepeatCount() && wins >= BMResource::GetPRAXIMOMinWinCount() && wins <= plays);
    // The whole party can fall at most once for each win, so 5 wins with 4 heroes allow up to 20
    // deaths.
    Require(partySize == floor->personalBossInfo->partyCount && chains >= wins && deaths >= 0 && deaths <= wins * partySize);

    // At least one second, because DungeonAdventureReward divides by it.
    const std::int32_t seconds = std::max(1, BMResource::GetBackplayTimeCalc(chains, wins, deaths, partySize));
    *Own<AdventureQuote>() = {dungeonID, seconds};
    Reply(seconds);
}

HANDLER(DungeonAdventureSend, std::int32_t dungeonID, std::int32_t plays, std::int32_t seconds, std::string)
{
    const auto floor = RepeatableFloor(dungeonID);
    // Reading the quote also empties it, so each start needs a new calculation. Dungeon and
    // seconds must both match it, which keeps the client from naming a shorter time.
    const AdventureQuote quote = std::exchange(*Own<AdventureQuote>(), {});
    Require(quote.dungeonID == dungeonID && quote.seconds == seconds && plays >= 1 && plays <= MostPlays);

    Pay(*Fare(*floor, plays));
    BeginAdventure(dungeonID, plays, seconds, Now());
    Reply(State().vecAdventureInfo, Changes());
}

// Pays the plays that are over. The tickets of the others come back, and are named among the daily rewards.
HANDLER(DungeonAdventureReward, std::int32_t dungeonID)
{
    const auto floor = BossFloor(dungeonID);
    const auto run = Require(BMUserInfo::GetAdventureInfo(dungeonID));
    std::erase(State().vecAdventureInfo, run);
    const std::int64_t seconds = (Now() - run->StartTime).TotalSeconds();
    // Only whole plays count, and never more than were paid for. With 10 plays of 70 seconds, 250
    // seconds give 3 plays and the fares of 7 come back.
    const auto played = std::int32_t(std::clamp<std::int64_t>(seconds / run->OnePlayTimeSec, 0, run->RepeatCount));

    Rewards daily;
    // Paid one by one, as each play moves the daily count on and the limit may be reached midway.
    for (std::int32_t play = 0; play < played; ++play)
        std::ranges::copy(PayWin(*floor), std::back_inserter(daily));
    if (played < run->RepeatCount)
        Grant(*daily.emplace_back(Fare(*floor, run->RepeatCount - played)));
    Reply(dungeonID, Changes(), State().vecAdventureInfo, played, daily);
}

WHEN(TimePasses)
{
    // Renews an outdated count but makes none for an account that has never had one.
    if (BMUserInfo::GetBossDungeonDailyReward(DailyGroup))
        TakenToday();
    for (const auto& run : State().vecAdventureInfo)
        NotAhead(run->StartTime);
}

// The stronger, the higher.
WHEN(MadeNeighbour)
{
    for (std::int32_t group = 0; group < std::ssize(VeteransFloors); ++group) {
        // Spreads the neighbours over the ladder: with 20 floors and 10 neighbours, index 0 gets
        // floor 1 and index 5 gets 1 + 100 / 10 = 11. The turns below vary from 4 to 10.
        const std::int32_t floor = 1 + NeighbourIndex() * CountOf(BMContents::GetBossDungeonFloorList(group)) / NeighbourCount;
        MakeUpWin(group, floor, BMUserInfo::GetUnitList(), 4 + (NeighbourIndex() * 3 + group * 2) % 7);
    }
}

// Each ladder is begun, and a background run on the first waits to be collected.
WHEN(MadeVeteran)
{
    auto strongest = BMUserInfo::GetUnitList();
    SortBy(strongest, [](const Ref<BRUnitInfo>& hero) { return -hero->Level; });
    for (std::int32_t group = 0; group < std::ssize(VeteransFloors); ++group) {
        for (const auto& floor : BMContents::GetBossDungeonFloorList(group))
            if (floor->Stage_index <= VeteransFloors[group])
                CountUpTo(CollectionType::DungeonClearCount, floor->DungeonID(), 1);
        MakeUpWin(group, VeteransFloors[group], strongest, VeteransTurns);
    }
    // The two plays need 140 seconds and began a day ago, so both are over.
    if (const auto floors = BMContents::GetBossDungeonFloorList(0); !floors.empty())
        BeginAdventure(floors.front()->DungeonID(), VeteransPlays, VeteransPlaySeconds, Now().AddDays(-1));
}

} // namespace Server
