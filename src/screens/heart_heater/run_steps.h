#pragma once

#include "base/enums/heroes/e_grade.h"

class Owner;

// What several screens of the heart heater ask and do.
namespace HeartHeater {

// The grade of the run's story group.
EGrade GradeOfRun();

// For the battle of a route point.
void OpenTeamScreen(std::int32_t dungeonID);

// Once a chapter's reward is taken: the choice of the next chapter's grade, or the finish.
void ShowWhatFollowsChapter();

// Tells the player once that the season is over, and then leads to the hub.
void WatchSeasonEnd(Owner* screen);

} // namespace HeartHeater
