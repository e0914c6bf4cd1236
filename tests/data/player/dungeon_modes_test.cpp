/*
 * Sets up the state of a game mode and checks the rules read from it: when a dungeon, raid,
 * request or season is open or over, which heroes or monsters take part and what counts for the
 * day. Times are set relative to GetTime and moved on with DeviceClock::Advance, and daily records
 * are compared with the season value that StartSeason sets. Some rules count whole seconds, so a
 * wait with less than one second left is already over.
 */
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/battles/dimension_gap.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/user_dimension_gap_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/offers/advertising.h"
#include "data/player/player_test.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "engine/core/date_time.h"
#include "engine/core/device_clock.h"

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

using DungeonModes = WorldTest;

} // namespace

TEST_F(DungeonModes, AHerosDungeonNeedsTicketProgressAndStrength)
{
    StartSeason(SeasonType::Daily, 5);
    AddUnit(Hero(1, 1, 9, 1));
    EXPECT_FALSE(IsEnablePlayHeroDungeon());
    AddResource(Amount(ResourceType::HeroDungeonTicket, 1));
    AddHeroDungeonClearInfo(New<BRHeroDungeonClearInfo>({10011, 4}));
    EXPECT_TRUE(IsEnablePlayHeroDungeon());

    // The second stage asks for level 10.
    AddHeroDungeonClearInfo(New<BRHeroDungeonClearInfo>({10011, 5}));
    SetCounter(CollectionType::HeroDungeonClearCount, 10011, 1);
    EXPECT_FALSE(IsEnablePlayHeroDungeon());
    // The same uid replaces the level 9 hero, who now meets the level of the second stage.
    AddUnit(Hero(1, 1, 10, 1));
    EXPECT_TRUE(IsEnablePlayHeroDungeonWithChapter(0));

    const auto withoutHero = CheckHerodungeonOpen(10012, {2, 3});
    EXPECT_FALSE(withoutHero.open);
    EXPECT_THAT(FieldOfEach(withoutHero.rules, &BRPairInt2::second), ElementsAre(-1));
}

TEST_F(DungeonModes, ADungeonOpensInTheLastSecondOfItsWait)
{
    const auto end = GetTime().AddSeconds(1.5);
    AddDungeonOpenEnable(New<BRDungeonOpenEnable>({.ContentsID = 0, .OpenEnableTime = end}));
    SetCounter(CollectionType::DungeonClearCount, 1, 1);
    DateTime told;
    // Dungeon 1 has been cleared and ignores the wait, so told stays unset. For dungeon 2, 1.5
    // seconds are left and told receives the end; one second later the remaining 0.5 counts as no
    // wait.
    EXPECT_TRUE(CheckDungeonOpenEnable(1, 0, 0, 1, told));
    EXPECT_FALSE(told.IsSet());
    EXPECT_FALSE(CheckDungeonOpenEnable(2, 0, 0, 1, told));
    EXPECT_EQ(told, end);
    DeviceClock::Advance(TimeSpan::FromSeconds(1));
    EXPECT_TRUE(CheckDungeonOpenEnable(2, 0, 0, 1, told));
}

TEST_F(DungeonModes, ARequestIsCompleteOnlyAfterItsTime)
{
    using enum BRRequestInfo::STATE;
    constexpr std::int32_t halfHourRequest = 11;
    const auto stateOf = [](std::int32_t id, std::int32_t flag, double minutesAgo) {
        return BRRequestInfo{1, id, flag, GetTime().AddMinutes(-minutesAgo)}.GetRequestState();
    };
    // Flag 0 is in preparation however much time has passed, and with flag 1 exactly 30 minutes
    // are not yet enough. An unknown flag or an unknown request id gives UNKNOWN.
    EXPECT_EQ(stateOf(halfHourRequest, 0, 99), PREPARE);
    EXPECT_EQ(stateOf(halfHourRequest, 1, 30), INPROGRESS);
    EXPECT_EQ(stateOf(halfHourRequest, 1, 30.1), COMPLETE);
    EXPECT_EQ(stateOf(halfHourRequest, 2, 99), UNKNOWN);
    EXPECT_EQ(stateOf(999, 1, 99), UNKNOWN);
    // Each ten minutes begun cost 10, so 11 minutes cost 20; no time left or a negative rest costs
    // nothing.
    for (const auto& [minutes, cost] : {std::pair(1, 10), {10, 10}, {11, 20}, {0, 0}, {-15, 0}})
        EXPECT_EQ(BRRequestInfo::InstanceCompleteCostValue(minutes), cost);
}

TEST_F(DungeonModes, JoinedAlienDungeonsComeFirstUntilTheyAreClaimed)
{
    constexpr std::int32_t notJoined = -1;
    // Uid, hours left, clear flag, reward flag.
    for (const auto& [uid, hours, cleared, claimed] : {std::tuple(1, 1, 0, notJoined),
                                                       {2, 5, 1, 0},
                                                       {3, -1, 0, 0},
                                                       {4, 1, 0, 1},
                                                       {5, -1, 0, notJoined},
                                                       {6, 1, 1, notJoined}}) {
        AddAlienDungeonInfo(
            New<BRAlienDungeonInfo>({.UID = uid, .AccountID = 7, .ClearFlag = cleared, .tmEnd = GetTime().AddHours(hours)}));
        if (claimed != notJoined)
            AddAlienPlayDungeonInfo(New<BRAlienDungeonPlayInfo>({.DetectAccountID = 7, .UID = uid, .RewardFlag = claimed}));
    }
    // The joined and unclaimed 3 and 2 lead, the sooner end first, even though 3 has run out and 2
    // is cleared. 1, not joined, follows although it ends before 2. 4 is claimed; 5 has run out
    // and 6 is cleared without having been joined, so these three drop out.
    EXPECT_THAT(FieldOfEach(GetAlienDungeonList(), &BRAlienDungeonInfo::UID), ElementsAre(3, 2, 1));
    EXPECT_EQ(GetCurrentAlienDungeonMonsterMaxHP(EUnitPosition::EFront_1), 1);
}

TEST_F(DungeonModes, TheDimensionGapCarriesWoundsOver)
{
    constexpr std::int32_t stage = 30101; // with monsters at 1, 2 and 10
    AddUnit(Hero(1, 1, 10));
    const auto result = New<BRDimensionGapStageInfo>({.DungeonID = stage, .IsClear = true});
    State().dimensionInfo->SetInfo({
        .GroupID = 1,
        .DungeonID = stage,
        .vecStageInfo = {New<BRDimensionGapStageInfo>({.DungeonID = stage + 1}), result},
        .vecUnitInfo = {New<BRDimensionGapUnitInfo>({99, 5, 1})},
        .vecMonsterInfo = {New<BRDimensionGapStageMonsterInfo>({stage, 10, 3}),
                           New<BRDimensionGapStageMonsterInfo>({stage, 1, 7})},
    });

    // The wounds were stored with position 10 first; the list goes by position, so the 7 at
    // position 1 leads.
    EXPECT_THAT(FieldOfEach(GetCurrentDimensionGapMonsterList(), &DimensionGapStageMonsterInfo::HP), ElementsAre(7, 3));
    const auto all = GetDimensionGapMonsterListNewInfo(stage);
    ASSERT_THAT(FieldOfEach(all, &DimensionGapStageMonsterInfo::monsterID), ElementsAre(1343, 1341, 1340));
    EXPECT_GT(all[0]->MaxHP, 7);
    EXPECT_EQ(all[1]->HP, all[1]->MaxHP);
    // The flag decides what a monster without a record gives: nothing, or a fresh one with full
    // HP. The unit states below follow the same rule.
    EXPECT_FALSE(GetDimensionGapMonsterInfo(stage, 2, false));
    const auto fresh = GetDimensionGapMonsterInfo(stage, 2, true);
    EXPECT_EQ(std::tuple(fresh->monsterID, fresh->HP, fresh->Level), std::tuple(1341, all[1]->MaxHP, 0));

    EXPECT_GT(GetCurrentDimensionGapUnitState(1, true)->HP, 0);
    EXPECT_FALSE(GetCurrentDimensionGapUnitState(1, false));
    // Hero 99 has a record but is not owned, and its maximum reads 0.
    EXPECT_EQ(GetCurrentDimensionGapUnitState(99, true)->MaxHP, 0);

    SetContents(ContentsType::DimensionGap, stage);
    // Only the result of the current stage is sent, not that of stage + 1.
    EXPECT_THAT(State().dimensionInfo->GetSendData()->vecStageInfo, ElementsAre(result));
    EXPECT_FALSE(CheckDimensionGapAllClear());
}

TEST_F(DungeonModes, TheHeartHeaterIsWalkedLineByLine)
{
    // Points 1 and 2 lie on the first line, 3 on the second.
    auto& run = *State().heartHeaterInfo;
    run.pointIndex = -1;
    for (const auto index : {1, 2, 3})
        run.vecPointRoute.push_back(New<BRHeartHeaterRoute>({.PointIndex = index, .PointType = 1}));
    const auto playable = [] {
        std::vector<std::int32_t> points{0, 1, 2, 3, 4};
        std::erase_if(points, std::not_fn(IsPlayableHeartHeaterRoute));
        return points;
    };
    EXPECT_THAT(playable(), ElementsAre(1, 2));

    run.pointIndex = 1;
    // Once a point is entered, its neighbour on the line is closed; clearing it opens the next
    // line.
    EXPECT_THAT(playable(), ElementsAre(1));
    EXPECT_TRUE(IsPassedHeartHeaterRoute(0, 1) && !IsPassedHeartHeaterRoute(0, 2));

    run.vecPointRoute[0]->Clear = 1;
    EXPECT_THAT(playable(), ElementsAre(3));
    // Movable asks less than playable: 4 is not even in the route.
    EXPECT_TRUE(IsMovableHeartHeaterRoute(4));
}

TEST_F(DungeonModes, TheHeartHeatersSeasonIsOverOnlyAfterItsEnd)
{
    StartSeason(SeasonType::HeartHeater, 1);
    EXPECT_FALSE(IsTimeOutHeartHeaterSeason());
    DeviceClock::Advance(TimeSpan::FromHours(2));
    EXPECT_TRUE(IsTimeOutHeartHeaterSeason());
}

TEST_F(DungeonModes, WorldRaidsOpenByKills)
{
    EXPECT_TRUE(CheckWorldRaidSingleDungeonOpen(1));
    // Fifteen kills open the second raid, 14 do not. The first needs none, and an unknown id such
    // as 99 is closed rather than an error.
    SetCounter(CollectionType::WorldRaidMaxKillCount, 1, 14);
    EXPECT_FALSE(CheckWorldRaidSingleDungeonOpen(2));
    EXPECT_EQ(GetWorldRaidPlayblePartyHighestGroupID(), -1);
    SetCounter(CollectionType::WorldRaidMaxKillCount, 1, 15);
    EXPECT_TRUE(CheckWorldRaidSingleDungeonOpen(2));
    EXPECT_EQ(GetWorldRaidPlayblePartyHighestGroupID(), 1);
    EXPECT_FALSE(CheckWorldRaidSingleDungeonOpen(99) || CheckWorldRaidPartyDungeonOpen(99));
}

TEST_F(DungeonModes, ARaidPartyIsFilledWithTheStrongestFreeHeroes)
{
    using enum EUnitPosition;
    for (const auto& hero : {Hero(1, 1, 1), Hero(2, 1, 5), Hero(3, 1, 30), Hero(4, 1, 60), Hero(5, 1, 2)})
        AddUnit(hero);
    // The first player stands at the positions 1, 10 and 12. Hero 99 is no longer owned.
    AddParty({PartySlot(PartyType::WorldRaid, EFront_1, 99), PartySlot(PartyType::WorldRaid, EBack_1, 1, 8),
              PartySlot(PartyType::WorldRaid, EFront_2, 4)},
             false);

    const auto party = MakeWorldRaidPartyInfo1P();
    // Hero 1 keeps position 10, and the gaps at 1 and 12 go to the free heroes by strength, 3 with
    // level 30 and 2 with level 5. Hero 4 is the strongest but already stands in the party, at a
    // position that is not the first player's, so it is neither used nor free.
    EXPECT_THAT(FieldOfEach(party.unitInfo, &BRUnitInfo::UID), ElementsAre(1, 3, 2));
    EXPECT_THAT(FieldOfEach(party.partyInfo, &BRPartyInfo::SlotIndex), ElementsAre(10, 1, 12));
    EXPECT_EQ(party.partyInfo[0]->SkillOnOff, 0);
    // The raid gets its own record of hero 1, not the owned one.
    EXPECT_NE(party.unitInfo[0], GetUnitInfo(1));
}

TEST_F(DungeonModes, ARaidRoomStartsWhenAllGuestsAreReady)
{
    auto& lobby = *State().worldRaidInfo;
    State().AccountID = 1;
    lobby.AddRoomUserInfo(New<BRRoomUserInfo>({.AccountID = 1, .IsHost = true}));
    // A host alone has no guest to wait for, yet the room does not count as ready.
    EXPECT_FALSE(lobby.IsAllReadyInWaitRoom());

    BRRoomUserInfo guest{.AccountID = 2, .SlotIndex = 2, .bOffline = true, .WaitRoomReady = true, .GameRoomReady = true};
    lobby.AddRoomUserInfo(New(guest));
    // Being offline blocks the game room but not the wait room.
    EXPECT_TRUE(lobby.IsAllReadyInWaitRoom() && !lobby.IsAllReadyInGameRoom());
    EXPECT_EQ(lobby.GetEmptySlotIndex(), 1);
    guest.bOffline = false;
    lobby.AddRoomUserInfo(New(guest));
    EXPECT_TRUE(lobby.IsAllReadyInGameRoom());

    lobby.SetRoomHostUserAccount(2);
    EXPECT_FALSE(lobby.IsHost());
    lobby.RemoveRoomUserInfo(*lobby.GetRoomUserInfo(2));
    // Removing the host names no successor: the room is left without one, shown as -1.
    EXPECT_EQ(lobby.GetRoomHostUserAccount(), -1);
}

TEST_F(DungeonModes, DailyCountsEndWithTheirDay)
{
    State().dailyPlayCount = {New<BRContentsDailyPlayCount>({16, 5, 2})};
    State().OrdealTowerPlayCount = {New<BROrdealTowerPlayCount>({1, 5, 3})};
    // Here the day is the last number, while in the two records above it is the middle one: 4
    // rewards on day 5.
    AddAdvertisingReward({New<BRAdvertisingReward>({0, 4, 5})});
    const auto counts = [] {
        return std::tuple(GetDailyPlayCount(16), GetOrdealTowerPlayCount(1), GetUserAdvertisingRewardCount(0));
    };
    // Without a known day only the advertising count is still given. A missing daily count reads
    // -1, a missing tower count 0.
    EXPECT_EQ(counts(), std::tuple(-1, 0, 4)) << "while the day is unknown";
    StartSeason(SeasonType::Daily, 5);
    EXPECT_EQ(counts(), std::tuple(2, 3, 4));
    StartSeason(SeasonType::Daily, 6);
    EXPECT_EQ(counts(), std::tuple(-1, 0, 0));
}

TEST_F(DungeonModes, OnlyARunningAdventureOfTheModeCanEnd)
{
    constexpr std::int32_t story = 1, boss = 25001;
    const auto now = GetTime();
    // Only the third can end: the first belongs to another mode and the second is not running.
    State().vecAdventureInfo = {New<BRAdventureInfo>({story, 1, 60}), New<BRAdventureInfo>({boss, 0, 60}),
                                New<BRAdventureInfo>({boss, 1, 60, now, now.AddSeconds(1.5)})};
    const auto ended = [] { return std::pair(IsBossAdventureEnd(), CheckEndAdventurePlayByMode(ContentsType::BossDungeon)); };
    // With 1.5, 0.5 and then no seconds left, the boss check already ends at 0.5, while the check
    // by mode waits until the time has really passed.
    for (const auto& expected : {std::pair(false, false), {true, false}, {true, true}}) {
        EXPECT_EQ(ended(), expected);
        DeviceClock::Advance(TimeSpan::FromSeconds(1));
    }
}
