#pragma once

#include "engine/core/enum.h"

// The list that a mission belongs to.
ENUM(MissionType,
    None = 0,
    DailyMission = 1,
    WeeklyMission = 2,
    RankupPackage = 3,
    Instance = 4,
    GuildDaily = 5,
    GuildWeekly = 6,
    DimensionGapDaily = 7,
    Event = 8,
    ArenaDaily = 9,
    Event1011 = 10,
    WorldArenaWeekly = 11,
    MissionEvent = 12,
    HeroPassEvent_Daily = 13,
    HeroPassEvent_Weekly = 14,
    RelayMissionEvent = 15,
    ScenarioSeason_0 = 16,
    ScenarioSeason_1 = 17,
    TagArenaDaily = 18,
    Achievements = 19)
