/*
 * Checks which attendance event counts as running at a given moment, and how counters of one type
 * are summed and compared. The attendance test stores events one after another and asks again
 * after each. The counter test mixes two types to show that they stay apart.
 */
#include "base/enums/user_condition.h"
#include "data/player/offers/events.h"
#include "data/player/player_test.h"

using namespace BMUserInfo;

namespace {

using PlayerEvents = EngineTest;

} // namespace

TEST_F(PlayerEvents, OfTheAttendanceEventsThatRunTheLastStoredCounts)
{
    const auto now = GetTime();
    const auto store = [](UserCondition type, DateTime start, DateTime end) {
        AddEventAttendance(New<BRAttendanceEvent>({.tmStartEvent = start, .tmEndEvent = end, .EventType = ToInt(type)}));
    };
    // This event starts in a minute, so nothing runs yet and the result is empty.
    store(UserCondition::Event1003_Condition_New, now.AddMinutes(1), now.AddDays(1));
    EXPECT_FALSE(GetAttendanceEventType());

    // Both ends belong to an event.
    store(UserCondition::Event1003_Condition_Return, now, now.AddDays(1));
    EXPECT_EQ(GetAttendanceEventType().value().type, UserCondition::Event1003_Condition_Return);
    // The event ends at this very moment and still counts, which holds only while GetTime stands
    // still during the test.
    store(UserCondition::Event1003_Condition_Old, now.AddDays(-1), now);
    EXPECT_EQ(GetAttendanceEventType().value().type, UserCondition::Event1003_Condition_Old);
    EXPECT_EQ(GetAttendanceEventType().value().tmEnd, now);
}

TEST_F(PlayerEvents, CountersAreSummedAndComparedWithinTheirType)
{
    SetCounter(CollectionType::DungeonClearCount, 1, 3);
    SetCounter(CollectionType::DungeonClearCount, 2, 5);
    // The total of the other type stays 3 + 5 = 8. The largest value never falls below zero here:
    // a lone -9 gives 0.
    SetCounter(CollectionType::GetUnitCount, 1, -9);
    EXPECT_EQ(GetCollectionTypeAllValue(CollectionType::DungeonClearCount), 8);
    EXPECT_EQ(GetCollectionTypeMaxValue(CollectionType::DungeonClearCount), 5);
    EXPECT_EQ(GetCollectionTypeMaxValue(CollectionType::GetUnitCount), 0);
}
