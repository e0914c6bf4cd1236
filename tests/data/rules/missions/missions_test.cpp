/*
 * Checks how a mission's progress, goal and claimed state follow from the player's data. A test
 * puts counters, mission records or achievements into the player's state, in some cases after
 * replacing a table with rows of its own, and then asks the rules for the result. Tables have to
 * be in place before records, because a record takes its type from the mission's row. Records stay
 * shared with the player, so a change made to one here counts at the next question.
 */
#include "base/enums/rewards/mission_clear_type.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/resource_rows.h"
#include "content/tables/table_loader.h"
#include "data/player/offers/missions.h"
#include "data/player/player_test.h"
#include "data/player/server_time.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/mission_loader.h"
#include "data/rules/missions/missions.h"
#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/flow/sequence.h"

namespace {

using namespace BMMission;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

// IDs that a test does not define itself, such as 1, 9 or 401, are rows of the tables loaded
// before the test body runs.
class MissionsTest : public ContentRulesTest {
protected:
    // Gives the player a record of a mission.
    static Ref<BRMissionInfo> Begin(std::int32_t id, std::int64_t start = 0)
    {
        const auto record = Ref<BRMissionInfo>::Make();
        record->ID = id;
        // An ID without a row must still give something to read here, which Begin(999999) below
        // relies on.
        record->Type = ToInt(GetMissionInfo(id)->missionType);
        // Progress counts from this value: with the counter at 5 and a start of 2, the mission
        // stands at 3.
        record->StartCollectionValue = start;
        BMUserInfo::AddMission(record);
        return record;
    }
};

TEST_F(MissionsTest, EveryConditionReadsItsCounterAndItsGoal)
{
    // Each counter tells its own key: 100 for the type, 10 for the first part, 1 for the second.
    for (std::int32_t type = 0; type < 50; ++type) {
        // The key -1 stands for the type as a whole. Type 9, for example, gets 900, 930 and 950,
        // so reading the wrong key changes the result.
        SetCounter(type, -1, 100 * type);
        SetCounter(type, 3, 100 * type + 30);
        SetCounter(type, 5, 100 * type + 50);
    }
    // Clear types 18 and 29 look up both parts at once: 635 less the start of 1 gives the 634 in
    // their rows.
    SetCounter(6, 3, 635, 5);

    // cur, clear and collection are the expected count, goal and counter key; first and second
    // become ClearVal_1 and ClearVal_2. As these default to 3 and 5, a goal of 3 or 5 also tells
    // which of them it was taken from.
    struct Case {
        std::int32_t clearType;
        std::int64_t cur;
        std::int32_t clear;
        const char* collection;
        std::int32_t first = 3;
        std::int32_t second = 5;
    };
    // clang-format off
    const Case cases[] = {
        {3, 199, 3, "2"},       {4, 299, 3, "3"},       {6, 29, 5, "0,3"},      {8, 1099, 3, "11"},     {9, 1199, 3, "12"},
        {10, 2779, 3, "9"},     {11, 949, 3, "9,5"},    {12, 1349, 3, "13,5"},  {13, 1449, 3, "14,5"},  {14, 699, 3, "7"},
        {15, 1549, 3, "15,5"},  {16, 1649, 3, "16,5"},  {17, 1749, 3, "17,5"},  {18, 634, 1, "6,3,5"},  {19, 1799, 3, "18"},
        {20, 1899, 3, "19"},    {21, 1999, 3, "20"},    {22, 2099, 3, "21"},    {23, 2199, 3, "22"},    {24, 2349, 3, "23,5"},
        {25, 1199, 3, "12"},    {26, 2399, 3, "24"},    {27, 2499, 3, "25"},    {28, 2629, 5, "26,3"},  {29, 634, 1, "6,3,5"},
        {30, 3329, 5, "33,3"},  {31, 3399, 3, "34"},    {32, 3599, 3, "36"},    {34, 3729, 5, "37,3"},  {35, 799, 3, "8"},
        {36, 3829, 5, "38,3"},  {37, 3929, 5, "39,3"},  {38, 4029, 5, "40,3"},  {39, 4129, 5, "41,3"},  {40, 4229, 5, "42,3"},
        {47, 4399, 3, "44"},    {48, 4529, 5, "45,3"},  {50, 4729, 5, ""},      {51, 4899, 3, "49"},
        // Counted from zero
        {44, 4330, 5, "43,3"},  {45, 30, 5, "0,3"},     {46, 11180, 3, "37"},   {49, 4600, 1, "46"},
        // The sum, or the largest, of all counters of a type
        {15, 4579, 3, "15", 3, -1}, {16, 4879, 3, "16", 3, -1}, {50, 14179, 5, "", -1},
        {34, 3749, 5, "37", -1}, {48, 4549, 5, "45", -1},
        // Without a count
        {0, 0, 0, ""},          {1, 0, 0, ""},          {99, 0, 0, ""},
    };
    // clang-format on
    for (const auto& each : cases) {
        const MissionInfo mission{
            .ClearType = MissionClearType{each.clearType}, .ClearVal_1 = each.first, .ClearVal_2 = each.second};
        // The argument is the start value. Clear type 3 reads 200 and gives 199; type 10 adds 900
        // + 930 + 950 and gives 2779; type 34 with -1 takes the largest, 3750, and gives 3749.
        // Type 46 ignores the start and keeps 3700 + 3730 + 3750 = 11180.
        const auto progress = mission.CheckMissionProgress(1);
        EXPECT_EQ(std::tuple(progress.cur, progress.clear, progress.collection),
                  std::tuple(each.cur, each.clear, each.collection))
            << "clear type " << each.clearType;
    }
}

TEST_F(MissionsTest, AMissionIsClearFromItsGoalUntilItIsClaimed)
{
    // Three story dungeons.
    SetCounter(14, 0, 4);
    EXPECT_FALSE(CheckClearMission(1)) << "the player has no record of it";

    // The start of 2 leaves 4 - 2 = 2 of the 3 dungeons.
    const auto record = Begin(1, 2);
    EXPECT_FALSE(CheckClearMission(1));
    EXPECT_FLOAT_EQ(GetMissionProgress(*record), 2 / 3.0f);

    // Now 5 - 2 = 3 meets the goal exactly, which is enough.
    SetCounter(14, 0, 5);
    EXPECT_TRUE(CheckClearMission(1));
    EXPECT_TRUE(CheckDailyMissionAlram());

    record->IsReceived = true;
    EXPECT_FALSE(CheckClearMission(1));
    EXPECT_FALSE(CheckClearMission(Begin(999999)));
}

TEST_F(MissionsTest, RatiosOverNothingAreDefined)
{
    // With no daily mission on record there is nothing to divide by, and the ratio counts as
    // complete.
    EXPECT_EQ(CheckProgressDailyMissionClear(), 1);
    EXPECT_EQ((MissionInfo{.ClearType = MissionClearType::Rankup}.ClearMissionProgress(0)), 0);
}

TEST_F(MissionsTest, MissionsThatCountOtherMissions)
{
    Begin(1)->IsReceived = true;
    const auto second = Begin(2);
    const auto allClear = Begin(9);
    Begin(101);
    EXPECT_FALSE(CheckClearMission(9));
    // Missions 9 and 101 are on record too but do not count: one claimed out of missions 1 and 2
    // gives 0.5.
    EXPECT_EQ(GetMissionProgress(*allClear), 0.5f);
    second->IsReceived = true;
    EXPECT_TRUE(CheckClearMission(9));

    const MissionInfo anyOne{.ClearType = MissionClearType::DailyClearCount, .ClearVal_1 = 1};
    // Two claimed against a goal of 1 give a ratio of 2, which is not capped, while the count in
    // the next check stops at the goal.
    EXPECT_EQ(anyOne.ClearMissionProgress(0), 2);
    EXPECT_EQ(anyOne.CheckMissionProgress(0).cur, 1);

    Begin(1002);
    const auto named = Begin(1001);
    EXPECT_FALSE(CheckClearMission(1002));
    // Having mission 1001 on record does not clear 1002; it has to be claimed.
    named->IsReceived = true;
    EXPECT_TRUE(CheckClearMission(1002));
}

TEST_F(MissionsTest, TheLunchMissionKeepsItsHoursAndRaisesNoAlarm)
{
    // ClearVal_1 and ClearVal_2 are hours here. The first is included and the second is not, so
    // 13:59 is still clear and 14:00 no longer.
    SetTable(ResourceTables, "missionList", R"([
        {"missionID": 10, "RewardGroup": 10, "missionType": 1, "OpenType": 1, "OpenValue": 1,
         "ClearType": 43, "ClearVal_1": 12, "ClearVal_2": 14}])");
    Begin(10);
    EXPECT_FALSE(CheckDailyMissionAlram());
    // The first tuple is spelled out because it gives the list its element type; the bare braces
    // after it could not be deduced.
    for (const auto& [hour, minute, isClear] : {std::tuple(11, 59, false), {12, 0, true}, {13, 59, true}, {14, 0, false}}) {
        BMUserInfo::SetCurrentTime(DateTime(2026, 6, 10, hour, minute));
        EXPECT_EQ(CheckClearMission(10), isClear) << hour << ":" << minute;
    }
}

TEST_F(MissionsTest, ARelayGroupWaitsForTheOneBefore)
{
    // OpenValue is the group: missions 1 and 2 form group 1, mission 3 is group 2. The rows set no
    // goal, so the order of the groups decides.
    SetTable(ResourceTables, "missionList", R"([
        {"missionID": 1, "RewardGroup": 1, "missionType": 15, "OpenType": 5, "OpenValue": 1, "ClearType": 9},
        {"missionID": 2, "RewardGroup": 2, "missionType": 15, "OpenType": 5, "OpenValue": 1, "ClearType": 9},
        {"missionID": 3, "RewardGroup": 3, "missionType": 15, "OpenType": 5, "OpenValue": 2, "ClearType": 9}])");
    const auto first = Begin(1);
    const auto later = Begin(3);
    EXPECT_TRUE(CheckClearRelayMission(first));
    EXPECT_FALSE(CheckClearRelayMission(later));
    EXPECT_FALSE(CheckAllClearRelayMissionGroup(1));

    // Mission 2, of which the player has no record, holds nothing up.
    first->IsReceived = true;
    EXPECT_TRUE(CheckClearRelayMission(later));
    EXPECT_TRUE(CheckAllClearRelayMissionGroup(1));
}

TEST_F(MissionsTest, ArenaPointsCountFromTheFirstMissionsStart)
{
    SetCounter(22, -1, 12);
    EXPECT_EQ(GetArenaAttackWinPoint(), 12);
    Begin(901, 5);
    // The start value of mission 901 is taken off: 12 - 5 = 7. Without a record the whole counter
    // counts.
    EXPECT_EQ(GetArenaAttackWinPoint(), 7);
    EXPECT_EQ(GetTagArenaAttackWinPoint(), 0);
}

TEST_F(MissionsTest, AfterLoadingAgainEachMissionIsClaimedOnce)
{
    // A second load has to replace what the first one built. If it added to it, mission 401 would
    // be listed twice below.
    RunToEnd(BMMission::LoadMissionInfo());
    Begin(401);
    SetCounter(12, -1, 5);

    EXPECT_THAT(GetAutoClearMission(), ElementsAre(401));
    EXPECT_EQ(Describe(GetMissionInfo(9)->clearReward), "20/-1 x 30, 143/-1 x 1");
}

TEST_F(MissionsTest, ARepeatedIDOrRewardGroupStopsTheLoading)
{
    // The first text repeats the mission ID, the second the reward group. SetTable itself throws,
    // and the error names the table.
    for (const char* json : {R"([{"missionID": 1, "RewardGroup": 1}, {"missionID": 1, "RewardGroup": 2}])",
                             R"([{"missionID": 1, "RewardGroup": 1}, {"missionID": 2, "RewardGroup": 1}])"})
        EXPECT_THAT([&] { SetTable(ResourceTables, "missionList", json); }, ThrowsMessage<TableError>(HasSubstr("missionList")));
}

TEST_F(MissionsTest, AnAchievementMustBeOpenReachedAndUnclaimed)
{
    // Clear type 45 reads counter "0,500" from zero with a goal of 1, while OpenValue 5 keeps the
    // achievement shut until 5 is cleared.
    SetTable(ResourceTables, "achievementList", R"([
        {"achievementID": 5, "achievementType": 2, "OpenType": 2, "OpenValue": 5, "ClearType": 45, "ClearVal_1": 500, "ClearVal_2": 1,
         "RewardGroup": 5}])");
    // The goal is reached, but the achievement is not open yet, so its progress stays 0.
    Clear({500});
    EXPECT_FALSE(BMMissionAchievement::CheckClearAbleArchievementMission());
    EXPECT_EQ(BMMissionAchievement::GetMissionProgress(5), 0);

    Clear({5});
    EXPECT_TRUE(BMMissionAchievement::CheckClearMission(5));
    EXPECT_EQ(BMMissionAchievement::GetMissionProgress(5), 1);

    BMUserInfo::AddAchievementMission(5);
    EXPECT_FALSE(BMMissionAchievement::CheckClearMission(5));
    EXPECT_EQ(BMMissionAchievement::GetAchievementInfo(999), nullMissionInfo());
}

TEST_F(MissionsTest, OnlyItsOwnAchievementsCompleteTheHeroRoad)
{
    SetTable(ResourceTables, "achievementList", R"([
        {"achievementID": 105, "achievementType": 2, "RewardGroup": 1},
        {"achievementID": 102, "achievementType": 3, "RewardGroup": 2},
        {"achievementID": 103, "achievementType": 2, "RewardGroup": 3},
        {"achievementID": 200, "achievementType": 4, "RewardGroup": 4}])");
    // The last ID is the highest of type 2, not that of its last row, which is 103.
    EXPECT_EQ(BMMissionAchievement::AchieveType2LastID(), 105);

    // Two are claimed, as many as type 2 has, but 102 is of type 3, so a plain count would be
    // fooled.
    BMUserInfo::AddAchievementMission({102, 103});
    EXPECT_FALSE(BMMissionAchievement::CheckAllCompleteArchievementMission());
    BMUserInfo::AddAchievementMission(105);
    EXPECT_TRUE(BMMissionAchievement::CheckAllCompleteArchievementMission());
}

} // namespace
