#pragma once

#include "base/enums/heroes/e_grade.h"
#include "base/enums/modes/heart_heater_map_type.h"
#include "engine/core/ref.h"

struct BRHeartHeaterPassiveInfo;
struct BRResourceInfo;
struct HHChapterViewInfo;
struct HHDungeonList;
struct HHPassive;

// The heart heater: a run through three chapters, each a map whose points lie on lines. The run itself is part of the player's
// state.
namespace BMHeartHeater {

// Of the story group with that grade: the rank it recommends (0 without one), its id and its difficulty text (-1 without one).
std::int32_t GetStoryGroupRecommandUserRank(std::int32_t grade);
std::int32_t GetStoryGroupByGrade(std::int32_t grade);
std::int32_t GetStoryGroupDiffcultStringID(std::int32_t grade);
EGrade GetGradeByStoryGroup(std::int32_t storyGroup);
Ref<const HHDungeonList> GetDungeonInfo(std::int32_t dungeonID);

// The row of a collected passive at its present level.
Ref<const HHPassive> GetPassiveInfo(const BRHeartHeaterPassiveInfo& collected);
std::string GetBuffLevelString(const HHPassive& passive);
std::string GetBuffNameString(std::int32_t passiveID);
std::string GetBuffDescString(std::int32_t passiveID);

// Chapters count from 0, and are shown from 1.
bool IsLastChapter(std::int32_t chapter);
std::string GetDisplayChapterName(std::int32_t chapter);
// The chapter after this one, if any story group has a chapter grade of that number; else -1.
std::int32_t GetNextChapter(std::int32_t storyGroup, std::int32_t chapter);
// The chapter grades among which the player chooses next.
std::vector<std::int32_t> GetNextChapterGradeList(std::int32_t storyGroup, std::int32_t currentChapter,
                                                  std::int32_t currentChapterGrade);
// The grade's letter with the chapter grade behind it, as in "A+2".
std::string GetChapterGradeString(std::int32_t grade, std::int32_t chapterGrade);
Ref<const HHChapterViewInfo> GetChapterViewInfo(std::int32_t storyGroup, std::int32_t chapterGrade);
std::vector<Ref<BRResourceInfo>> GetChapterDisplayRewards(std::int32_t storyGroup, std::int32_t chapterGrade);

// Whether a battle is fought at a point of that type.
bool IsDungeonPoint(HeartHeaterMapType type);
// A move leads to a point of the next line, and nowhere else.
bool IsMovable(std::int32_t currentIndex, std::int32_t moveIndex);
// -1 for a map without points.
std::int32_t GetLastPointIndex();

} // namespace BMHeartHeater
