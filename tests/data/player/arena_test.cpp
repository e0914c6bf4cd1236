/*
 * Checks the arena rules of the player state: choosing an opponent, rewards that accrue by time,
 * the levels a running event gives, and the outcome of tag and live matches. The normal and the
 * tag arena keep selections of their own, which the first test steps side by side. EVENT_ID_5022
 * gives opponents the level in its argument, but one's own tag defenders a fixed level of 90.
 */
#include "base/enums/battle/team_type.h"
#include "base/enums/rewards/eevent.h"
#include "data/player/battles/arena.h"
#include "data/player/battles/tag_arena_rounds.h"
#include "data/player/modes/arena_offer.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/modes/world_arena_info.h"
#include "data/player/player_test.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/ref.h"

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

using PlayerArena = WorldTest;

// Their accounts are 1, 2, 3 and so on.
std::vector<Ref<BRArenaMatchUser>> Opponents(const std::vector<std::int32_t>& results)
{
    std::vector<Ref<BRArenaMatchUser>> opponents;
    for (std::int32_t account = 1; const auto result : results)
        opponents.push_back(New<BRArenaMatchUser>({.brArenaInfo = New<BRArenaInfo>({account++}), .iMatchResult = result}));
    return opponents;
}

} // namespace

TEST_F(PlayerArena, SteppingSkipsOpponentsThatCannotBeFought)
{
    auto& tag = *State().tagArenaMatchUserInfo;
    tag.userTagArenaMatchUser = State().userArenaMatchUser = Opponents({-1, 1, 0, 101, 100});
    int notices = 0;
    OnChangeParty().Subscribe(&lifetime, [&] { ++notices; });

    // From, to the left, and where the selection then is.
    for (const auto& [from, left, to] :
         {std::tuple(3, true, 1), {3, false, 5}, {1, true, 1}, {5, false, 5}, {9, true, 5}, {9, false, 9}}) {
        // Results 1 and 101 bar a fight, leaving accounts 1, 3 and 5. At either end the selection
        // stays. Account 9 is not in the list: stepping left from it lands on the last free
        // opponent, 5, and stepping right leaves it.
        State().selectPvPMatchPlayerUID = from;
        tag.selectTagArenaMatchUserUID.Set(from);
        SetChangePvPMatchUser(left);
        tag.SetChangeTagPvPMatchUser(left);
        EXPECT_EQ(State().selectPvPMatchPlayerUID, to) << from;
        EXPECT_EQ(tag.selectTagArenaMatchUserUID.Value(), to) << from;
    }
    // Three of the six steps move: 3 to 1, 3 to 5 and 9 to 5. Each gives one notice, although both
    // arenas are stepped.
    EXPECT_EQ(notices, 3);
    EXPECT_EQ(GetMatchablePvpMatchUserCount(), 3);
}

TEST_F(PlayerArena, TierRewardsAccrueUpToTheirCap)
{
    SetTable(DungeonTables, "ArenaTierInfo",
             R"([{"Tier":1,"TimeReward_ResourceVal1":1,"TimeReward_Interval":60},{"Tier":2,"TimeReward_ResourceVal1":1}])");
    EXPECT_EQ(GetArenaTierRewardCount(), 0) << "without a standing";
    const auto standing = State().userArenaInfo =
        New<BRArenaInfo>({.iRewardCount = 2, .tmLastRecvTime = GetTime().AddMinutes(-150)});
    // 150 minutes hold two whole intervals of 60, so the 2 stored rewards become 4. The 30 minutes
    // over are 1800 seconds, half an interval.
    EXPECT_EQ(GetArenaTierRewardCount(), 4);
    EXPECT_EQ(GetArenaTierRewardTime(), 1800);
    EXPECT_EQ(GetArenaTierRewardTimeProgress(), 0.5f);

    standing->iGrade = 2;
    // Tier 2 has no interval, so the time runs on from the last receipt, 150 minutes or 9000
    // seconds, and the progress is 0 instead of a division by zero.
    EXPECT_EQ(GetArenaTierRewardTime(), 9000);
    EXPECT_EQ(GetArenaTierRewardTimeProgress(), 0.0f);

    standing->iGrade = 1;
    standing->tmLastRecvTime = {};
    EXPECT_EQ(GetArenaTierRewardCount(), BMContents::GetArenaTierRewardMax());
    EXPECT_EQ(GetArenaTierRewardTime(), 0);
}

TEST_F(PlayerArena, TheLevelEventFixesOpponentsOnlyAtAUsableLevel)
{
    auto& tag = *State().tagArenaMatchUserInfo;
    tag.userTagArenaMatchUser = Opponents({-1});
    tag.selectTagArenaMatchUserUID.Set(1);
    tag.userTagArenaMatchUser[0]->vecUnitInfo = {Hero(7, 1, 12)};
    tag.userTagArenaMatchUser[0]->vceUnitPartyInfo = {PartySlot(PartyType::TagArenaDefense2, EUnitPosition::EBack_1, 7)};
    for (const auto& [argument, level] : {std::pair("x", 12), {"50", 50}}) {
        // Removes the event of the previous pass, so only the new argument can act. The argument
        // "x" is no number and leaves the level at 12.
        BMEvent::vecEventInfo().clear();
        RunEvent(EEVENT::EVENT_ID_5022, argument);
        EXPECT_EQ(tag.GetCurrentTagArenaMatchUserPartyInfo(20001, EUnitPosition::EBack_1)->Level, level);
    }
    // The event level goes only to what the getter returns; the opponent's own record stays at 12.
    // TagArenaDefense2 is the party asked for with 20001, so 20000 finds nobody.
    EXPECT_EQ(tag.userTagArenaMatchUser[0]->vecUnitInfo[0]->Level, 12);
    EXPECT_FALSE(tag.GetCurrentTagArenaMatchUserPartyInfo(20000, EUnitPosition::EBack_1));
}

TEST_F(PlayerArena, DefenceTeamsLeaveOutHeroesThatAreGone)
{
    AddUnit(Hero(1, 1, 10));
    AddParty({PartySlot(PartyType::ArenaDefense, EUnitPosition::EFront_1, 99),
              PartySlot(PartyType::ArenaDefense, EUnitPosition::EFront_2, 1)},
             false);
    const auto team = GetArenaDefenceTeamInfo();
    // The slot of hero 99, who is not owned, is dropped without leaving an empty entry.
    ASSERT_THAT(FieldOfEach(team, &BRPairInt64Int::first), ElementsAre(1));
    EXPECT_GT(team[0]->second, 0);
}

TEST_F(PlayerArena, TagDefendersReportLevel90WhileTheLevelEventRuns)
{
    const auto hero = Hero(1, 1, 10);
    AddUnit(hero);
    AddUnit(Hero(2, 2, 10));
    AddParty({PartySlot(PartyType::TagArenaDefense3, EUnitPosition::EFront_1, 2),
              PartySlot(PartyType::TagArenaDefense1, EUnitPosition::EFront_1, 1)},
             false);
    ASSERT_THAT(FieldOfEach(GetTagArenaDefenceTeamInfo(), &BRPairInt64Int::first), ElementsAre(1, 2));
    EXPECT_EQ(GetTagArenaDefenceTeamInfo()[0]->second, Truncate(BMUnit::GetTotalPower(hero, {.level = 10})));

    RunEvent(EEVENT::EVENT_ID_5022, "50");
    // The argument 50 does not matter here: the power is worked out for level 90.
    EXPECT_EQ(GetTagArenaDefenceTeamInfo()[0]->second, Truncate(BMUnit::GetTotalPower(hero, {.level = 90})));
}

TEST_F(PlayerArena, TwoRoundsDecideATagMatch)
{
    const std::pair<std::vector<std::int32_t>, std::int32_t> cases[] = {
        {{}, -1}, {{1, 1}, 1}, {{0, 1}, -1}, {{0, 2}, 0}, {{1, 0, 1}, 1}};
    for (const auto& [results, outcome] : cases) {
        // Clears the rounds of the case before. Two rounds with the same outcome decide: one each
        // gives -1, still open, and a result of 2 counts together with 0, so {0, 2} gives 0.
        InitTagArenaLocalInfo();
        std::ranges::for_each(results, AddTagArenaRoundResult);
        EXPECT_EQ(CheckTagArenaRoundResult(), outcome);
    }
    EXPECT_EQ(GetTagArenaRoundResult(TeamType::Enermy, 5), 1);
    EXPECT_FALSE(TryGetTagArenaResult(3) || TryGetTagArenaResult(-1));
    EXPECT_EQ(GetTagArenaSaveDataV2(1), GetTagArenaSaveDataV2(1));
}

TEST_F(PlayerArena, ALiveMatchCountsThePlacedHeroesAndIsForgottenAlone)
{
    auto& match = *State().worldArenaInfo;
    const auto standing = match.userArenaInfo;
    match.matchHostport = 7;
    match.userUnitInfo = match.matchUser->vecUnitInfo = {Hero(1, 1, 10), Hero(2, 2, 10)};
    match.matchUser->vceUnitPartyInfo = {PartySlot(PartyType::WorldArena, EUnitPosition::EFront_1, 2),
                                         PartySlot(PartyType::WorldArena, EUnitPosition::EFront_2, 99)};
    // Hero 1 is not placed and 99 is not among the units, so hero 2 alone makes up the power.
    EXPECT_DOUBLE_EQ(match.GetMatchUserTotalPower(), BMUnit::GetTotalPower(Hero(2, 2, 10)));

    match.ClearMatchInfo();
    EXPECT_EQ(match.GetMatchUserTotalPower(), 0);
    // Only the match goes: the standing, the player's own units and the host port stay, while the
    // host account falls back to -1.
    EXPECT_EQ(std::tuple(match.userArenaInfo, match.userUnitInfo.size(), match.matchHostport, match.hostAccountID),
              std::tuple(standing, 2u, 7, -1));
}
