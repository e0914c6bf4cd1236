/*
 * Holds the rows of the dimension gap tables as plain integer columns that start at 0. Level
 * ranges and stages both carry DimensionGapGroup, so the two tables can be joined on it. The
 * member names double as JSON keys, so a rename must be made in the data as well. The point reward
 * row also builds resource objects through GetReward; the other rows have no logic and leave range
 * checks to their users.
 */
#pragma once

#include "engine/core/fields.h"

// A declaration is enough here, since GetReward names the type just as the argument of Ref.
struct BRResourceInfo;

// The dimension gap for a range of player levels.
struct DimensionGapInfoExcel {
    std::int32_t MinLevel = 0;
    std::int32_t MaxLevel = 0;
    std::int32_t DimensionGapGroup = 0;
    std::int32_t InstantGoalPoint = 0;
    std::int32_t ChainMovePoint = 0;
    std::int32_t UnitDeathPoint = 0;
    std::int32_t TeamChangePoint = 0;
    std::int32_t DailyMission_1 = 0;
    std::int32_t DailyMission_2 = 0;
    std::int32_t DailyMission_3 = 0;

    // Names all ten members; a new column needs a member above and an entry here.
    FIELDS(MinLevel, MaxLevel, DimensionGapGroup, InstantGoalPoint, ChainMovePoint, UnitDeathPoint, TeamChangePoint,
           DailyMission_1, DailyMission_2, DailyMission_3)
};

// A stage of the dimension gap.
struct DimensionGapListExcel {
    std::int32_t dungeonID = 0;
    std::int32_t DimensionGapGroup = 0;
    std::int32_t Stage_index = 0;
    std::int32_t MinUnitGrade = 0;
    std::int32_t StagePoint = 0;
    // This exact spelling is the JSON key and must stay equal to the one in the data.
    std::int32_t TunrPointGroup = 0;
    std::int32_t InstantGroupID = 0;
    std::int32_t NextDungeonID = 0;
    std::int32_t DailyClearMissionID = 0;

    FIELDS(dungeonID, DimensionGapGroup, Stage_index, MinUnitGrade, StagePoint, TunrPointGroup, InstantGroupID, NextDungeonID,
           DailyClearMissionID)
};

// The rewards for a range of points.
struct DimensionGapPointRewardExcel {
    std::int32_t MinPoint = 0;
    std::int32_t MaxPoint = 0;
    // Three resources lie side by side as two types and one value; GetReward lists them by name,
    // so a fourth group needs a change there too.
    std::int32_t Resource_1_Type1 = 0;
    std::int32_t Resource_1_Type2 = 0;
    std::int32_t Resource_1_Val1 = 0;
    std::int32_t Resource_2_Type1 = 0;
    std::int32_t Resource_2_Type2 = 0;
    std::int32_t Resource_2_Val1 = 0;
    std::int32_t Resource_3_Type1 = 0;
    std::int32_t Resource_3_Type2 = 0;
    std::int32_t Resource_3_Val1 = 0;

    FIELDS(MinPoint, MaxPoint, Resource_1_Type1, Resource_1_Type2, Resource_1_Val1, Resource_2_Type1, Resource_2_Type2,
           Resource_2_Val1, Resource_3_Type1, Resource_3_Type2, Resource_3_Val1)

    std::vector<Ref<BRResourceInfo>> GetReward() const;
};

// The points for clearing a stage within a range of turns.
struct DimensionGapTurnPointExcel {
    std::int32_t GroupID = 0;
    std::int32_t MinTurn = 0;
    std::int32_t MaxTurn = 0;
    std::int32_t TurnPoint = 0;

    FIELDS(GroupID, MinTurn, MaxTurn, TurnPoint)
};

// A goal that can be set during a stage.
struct InstantGoalExcel {
    std::int32_t InstantID = 0;
    std::int32_t GroupID = 0;
    std::int32_t InstantType = 0;
    std::int32_t InstantValue = 0;
    std::int32_t ClearPoint = 0;
    std::int32_t Frequency = 0;
    std::int32_t DescID = 0;

    FIELDS(InstantID, GroupID, InstantType, InstantValue, ClearPoint, Frequency, DescID)
};
