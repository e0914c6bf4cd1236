/*
 * Checks which dungeon a player may enter, which one is the current one, and where the map opens.
 * The answers come from the sample tables joined with the player's cleared dungeons, rank, tickets
 * and saved stages, and running events can take floors away or lift a condition. Each test
 * therefore writes that shared state first and then asks the rules. Further tests cover the
 * opening of contents and the stars with their rewards.
 */
#include "account/auth.h"
#include "base/enums/bm_error.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/season_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_season_value.h"
#include "base/records/dungeons/br_ordeal_tower_play_count.h"
#include "content/rows/resource_rows.h"
#include "content/tables/constants.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/dungeons/stars.h"
#include "data/rules/modes/towers.h"
#include "engine/core/enum.h"

namespace {

using namespace BMContents;
using testing::ElementsAre;
using testing::IsEmpty;

using Progression = ContentRulesTest;

TEST_F(Progression, TheFirstFailingConditionKeepsADungeonClosed)
{
    struct Case {
        const char* what;
        std::int32_t dungeon;
        std::int32_t rank;
        std::vector<std::int32_t> cleared;
        BMError expected;
    };
    // The order of the checks shows in dungeon 4: at rank 1 with nothing cleared both conditions
    // fail, and the predecessor is named. Once 3 is cleared the rank is named, and rank 2 is
    // enough. Hard dungeon 5002 needs both 5 and 5001, so either one alone is refused with the
    // same code.
    const Case cases[] = {
        {"unknown", 999, 20, {}, BMError::Error_InvaildDungeon},
        {"first of the story", 1, 1, {}, BMError::None},
        {"predecessor before rank", 4, 1, {}, BMError::Error_RequirePrevDungeonClear},
        {"rank too low", 4, 1, {3}, BMError::Error_LowUserRankDungeon},
        {"rank just enough", 4, 2, {3}, BMError::None},
        {"hard without its story floor", 5002, 20, {5001}, BMError::Error_RequirePrevDungeonClear},
        {"hard without its predecessor", 5002, 20, {5}, BMError::Error_RequirePrevDungeonClear},
        {"hard with both", 5002, 20, {5, 5001}, BMError::None},
        {"boss floor above the current one", 25002, 20, {}, BMError::Error_RequirePreBossDungeonClear},
        {"boss floor below the current one", 25001, 20, {25001, 25002}, BMError::None},
        {"towers ask only for rank", 15003, 3, {}, BMError::None},
        {"so does the gap", 30102, 3, {}, BMError::Error_LowUserRankDungeon},
        {"solo raid after an unbeaten one", 50201, 20, {}, BMError::Error_WorldRaidClearPreviousDungeon},
        {"first solo raid", 50101, 1, {}, BMError::Error_LowUserRankDungeon},
        {"party raids are always open", 50202, 1, {}, BMError::None},
        {"hero dungeons have rules of their own", 10013, 1, {}, BMError::None},
    };
    for (const auto& each : cases) {
        // Clears and rank add up in the shared state, so without a reset the dungeons cleared for
        // one case would open those of the next.
        BMUserInfo::InitData();
        SetRank(each.rank);
        Clear(each.cleared);
        EXPECT_EQ(CheckDungeonOpen(each.dungeon), each.expected) << each.what;
    }
}

TEST_F(Progression, EventsCloseFloorsAndWaiveTheRank)
{
    // Dungeon 4 has its predecessor 3 cleared, but no rank is set for it. It opens because of the
    // events, while 6 is refused although its predecessor 5 is cleared.
    Clear({3, 5});
    StartEvent(8010);
    StartEvent(8002, {"0", "0", "2"});

    EXPECT_EQ(CheckDungeonOpen(4), BMError::None);
    EXPECT_EQ(CheckDungeonOpen(6), BMError::Error_StoryDungeonLocked);
    EXPECT_EQ(CheckDungeonOpen(12), BMError::Error_StoryDungeonLocked);
    // Although 5 is cleared, the current dungeon stays at 4, because floors closed by an event no
    // longer take part. The floors of the hard mode are untouched.
    EXPECT_EQ(GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, 0), 4);
    EXPECT_THAT(GetFloorList(ContentsType::Dungeon, 0), ElementsAre(1));
    EXPECT_THAT(GetFloorList(ContentsType::HardDungeon, 0), ElementsAre(1, 2, 3));
}

TEST_F(Progression, OnlyTheCurrentOrdealStageCanBePlayed)
{
    SetRank(10);
    // One cleared stage makes 20002 the current one. Without a ticket the cost is named first,
    // even for 20003, which is also too far ahead.
    Clear({20001});
    EXPECT_EQ(CheckDungeonOpen(20003), BMError::NotEnoughOrdealDungeonJoinCost);

    Own(ResourceType::OrdealTowerTicket, -1, 1);
    // With a ticket the three stages show the three answers: already behind, current, and not
    // reached yet.
    EXPECT_EQ(CheckDungeonOpen(20001), BMError::Error_SelectPreOrdealDugenonStage);
    EXPECT_EQ(CheckDungeonOpen(20002), BMError::None);
    EXPECT_EQ(CheckDungeonOpen(20003), BMError::Error_RequirePreOrdealDungeonClear);

    // The play count below is stored with the daily season it belongs to, so the player's season
    // must be 7 as well for it to count.
    BMUserInfo::AddSeasonValue(Ref<BRSeasonValue>::Of({.iSeasonType = ToInt(SeasonType::Daily), .iSeasonValue = 7}));
    const auto plays = Ref<BROrdealTowerPlayCount>::Make();
    plays->GroupID = -1;
    plays->DailySeason = 7;
    // A count equal to the limit already means used up, so the stage that was open a moment ago is
    // refused.
    plays->PlayCount = BMResource::GetOrdealTowerGroupDailyLimit(-1);
    BMUserInfo::State().OrdealTowerPlayCount.push_back(plays);
    EXPECT_EQ(CheckDungeonOpen(20002), BMError::Error_OrdealGroupPlayCountLimit);
}

TEST_F(Progression, LockedStagesLeaveTheirGroup)
{
    SetRank(20);
    Clear({20001, 20002});
    // The arguments name group -1 and stage 3, the next event boss group 0.
    StartEvent(8003, {"-1", "3"});
    StartEvent(8004, {"0", "0"});

    EXPECT_THAT(IDsOf(GetOrdealDungeonStageList(-1)), ElementsAre(20001, 20002));
    // With 20001 and 20002 cleared the next stage would be 20003, but it has left the group. The
    // result stays on the last stage that remains.
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::OrdealTower, -1), 20002);
    EXPECT_THAT(IDsOf(GetBossDungeonFloorList(1)), ElementsAre(25101, 25102, 25103, 25104, 25105, 25106, 25107, 25108));

    // A group without any open floor has no current dungeon to compare with.
    EXPECT_THAT(GetBossDungeonFloorList(0), IsEmpty());
    EXPECT_EQ(CheckDungeonOpen(25001), BMError::Error_RequirePreBossDungeonClear);
}

TEST_F(Progression, TheCurrentDungeonIsTheFurthestOpenOne)
{
    // A new player starts at dungeon 1. The normal mode has nothing open in season 1, which is
    // reported as 0, while the hard mode already gives 7001 there.
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::Dungeon, -1), 1);
    EXPECT_EQ(GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, 1), 0);
    EXPECT_EQ(GetCurrentClearNextDungeonWithSeason(ContentsType::HardDungeon, 1), 7001);

    // Five story dungeons lead to 6. The cleared 10021 moves hero group 2 on to 10022 but leaves
    // group 1 at its first dungeon, so each group is measured by itself.
    Clear({1, 2, 3, 4, 5, 10021});
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::Dungeon, -1), 6);
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::Hero, 2), 10022);
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::Hero, 1), 10011);
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::GuildDungeon, 0), 0);

    // The hard mode is measured by floor too.
    Clear({5001});
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::HardDungeon, -1), 5002);

    // The next dungeon is not simply the id plus one: 500 leads to 2001. When none follows, the
    // answer is -1, unlike the 0 for a missing current dungeon.
    EXPECT_EQ(GetNextDungeonID(ContentsType::Dungeon, 500), 2001);
    EXPECT_EQ(GetNextDungeonID(ContentsType::HardDungeon, 5500), -1);

    // Within a season only the floors count, also in a mode that has stages.
    SetTable(DungeonTables, "TrainingTowerList", R"([{"dungeon_ID": 1, "Stage_index": 9}, {"dungeon_ID": 2, "Stage_index": 1}])");
    // With the story table empty, the ids 1 and 2 belong to the tower alone. By stage index,
    // dungeon 1 would be ahead with 9 against 1, but the answer is 2.
    SetTable(DungeonTables, "normalStoryDungeonList", "[]");
    EXPECT_EQ(GetCurrentClearNextDungeonWithSeason(ContentsType::TrainingTower, 0), 2);
}

TEST_F(Progression, ATrainingTowerGoesOnFromTheStageReached)
{
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::TrainingTower, 0), 15001);

    // Towers do not look at cleared dungeons but at this resource, whose id is the tower and whose
    // amount is the stage reached. Stage 3 therefore leads to 15004.
    Own(ResourceType::TrainingTowerStage, 0, 3);
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::TrainingTower, 0), 15004);
    // The search starts behind the given stage: from 3 it finds 6, and from 6 it finds no further
    // one and gives -1, although 6 is a save stage itself.
    EXPECT_EQ(GetTrainingTowerNextSaveStage(*GetTrainingTowerData(0, 3)), 6);
    EXPECT_EQ(GetTrainingTowerNextSaveStage(*GetTrainingTowerData(0, 6)), -1);

    // The stage number of a tower that does not exist is no dungeon id.
    Own(ResourceType::TrainingTowerStage, 9, 4);
    EXPECT_EQ(GetCurrentClearNextDungeon(ContentsType::TrainingTower, 9), 0);
}

TEST_F(Progression, ATowerThatRunsInACircleHasNoSaveStage)
{
    // The two stages point at each other and neither is a save stage. The walk along NextDungeonID
    // has to notice the circle, or it would never end.
    SetTable(DungeonTables, "TrainingTowerList", R"([
        {"dungeon_ID": 15001, "Stage_index": 1, "NextDungeonID": 15002},
        {"dungeon_ID": 15002, "Stage_index": 2, "NextDungeonID": 15001}])");
    EXPECT_EQ(GetTrainingTowerNextSaveStage(*GetDungeonData(15001)), -1);
}

TEST_F(Progression, TheMapOpensWhereThePlayerLeftOff)
{
    struct Case {
        std::int32_t last;
        std::int32_t next;
        std::vector<std::int32_t> cleared;
        std::int32_t selected;
        std::int32_t season;
    };
    // The next dungeon is chosen while it is still unbeaten, so 12 leads to 13; once 13 is cleared
    // too, the map stays at 12. Without a next one the last is kept, as with 2010. If the last was
    // not cleared, or there is none, dungeon 1 is selected. The final case still shows season 1,
    // because 500 is cleared.
    const Case cases[] = {
        {12, 13, {12}, 13, 0}, {12, 13, {12, 13}, 12, 0}, {2010, -1, {2010}, 2010, 1}, {12, 13, {}, 1, 0}, {-1, -1, {500}, 1, 1},
    };
    for (const auto& each : cases) {
        BMUserInfo::InitData();
        Clear(each.cleared);
        // Both ids must be in place before the scene is requested, since the selection is made
        // during that call.
        BMAuth::Unsaved().lastDungeonID = each.last;
        BMAuth::Unsaved().lastNextDungeonID = each.next;

        SendDungeonListScene();
        EXPECT_EQ(BMUserInfo::State().SelectDungeon, each.selected) << each.last;
        EXPECT_EQ(BRLocalData::Instance().SelectDungeonSeason, each.season) << each.last;
    }
}

TEST_F(Progression, ContentsOpenByRankOrByDungeon)
{
    // A lambda, so that all three contents are asked again after rank and clears change. Content
    // 100 stays closed in both rounds.
    const auto open = [] { return std::array{CheckContentOpen(3), CheckContentOpen(1), CheckContentOpen(100)}; };
    SetRank(3);
    EXPECT_THAT(open(), ElementsAre(false, false, false));
    SetRank(4);
    Clear({5});
    EXPECT_THAT(open(), ElementsAre(true, true, false));

    // A content that is unknown or merely announced counts as open, so a missing row does not lock
    // anything.
    EXPECT_TRUE(CheckContentOpen(101)) << "only announced";
    EXPECT_TRUE(CheckContentOpen(999)) << "without a row";
}

TEST_F(Progression, StarsAreBitsAndTheirRewardsAreOrdered)
{
    const auto stars = [](std::int32_t flag) {
        return std::array{GetStarRewardFlag(0, flag), GetStarRewardFlag(1, flag), GetStarRewardFlag(2, flag),
                          GetStarRewardFlag(3, flag), GetStarRewardFlag(4, flag)};
    };
    // Star n is bit n - 1, and just the stars 1 to 3 exist. In 1101 the bits for 1, 3 and 4 are
    // set, but 4 is out of range and 0 has no bit, so the count is 2 and not 3.
    EXPECT_THAT(stars(0b1101), ElementsAre(false, true, false, true, false));
    EXPECT_EQ(GetStarRewardFlagToCount(0b1101), 2);
    // Star 3 is the last one with an id; a star beyond it and an unknown dungeon both give -1.
    EXPECT_EQ(GetDungeonStarInstantID(5, 3), 7);
    EXPECT_EQ(GetDungeonStarInstantID(5, 4), -1);
    EXPECT_EQ(GetDungeonStarInstantID(999, 1), -1);

    // Rows with dungeonID -1 reward a whole floor, the others a single dungeon. The order in the
    // table is mixed on purpose, and rewardVal1 numbers the rows so that the results can be told
    // apart.
    SetTable(DungeonTables, "starSystemReward", R"([
        {"dungeonID": -1, "floor": 1, "starIndex": 10, "rewardVal1": 1},
        {"dungeonID": 1, "floor": 1, "starIndex": 2, "rewardVal1": 2},
        {"dungeonID": -1, "floor": 1, "starIndex": 5, "rewardVal1": 3},
        {"dungeonID": 1, "floor": 1, "starIndex": 1, "rewardVal1": 4},
        {"dungeonID": -1, "floor": 1, "modeID": 13, "rewardVal1": 5},
        {"dungeonID": 1, "floor": 1, "starIndex": 1, "rewardVal1": 6}])");
    // The floor's rewards come sorted by starIndex, 5 before 10, and the row of mode 13 is left
    // out.
    EXPECT_THAT(ColumnOf(GetFloorStarRewardList(0, 0, 1), &StarSystemReward::rewardVal1), ElementsAre(3, 1));
    // Two rows share starIndex 1 and keep their table order, 4 before 6, so the sort has to be
    // stable.
    EXPECT_THAT(ColumnOf(GetDungeonStarRewardList(1), &StarSystemReward::rewardVal1), ElementsAre(4, 6, 2));
}

} // namespace
