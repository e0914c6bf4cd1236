#pragma once

#include "engine/core/fields.h"

// A story of the heart heater.
struct HHStoryGroupInfo {
    std::int32_t StoryGroup = 0;
    std::int32_t QuestGrade = 0;
    std::int32_t LimitAccountLevel = 0;
    std::int32_t DifficultStrID = 0;

    FIELDS(StoryGroup, QuestGrade, LimitAccountLevel, DifficultStrID)
};

// The monster levels that a chapter's preview shows.
struct HHChapterViewInfo {
    std::int32_t StoryGroup = 0;
    std::int32_t chapterGrade = 0;
    std::int32_t monLevelMin = 0;
    std::int32_t monLevelMax = 0;

    FIELDS(StoryGroup, chapterGrade, monLevelMin, monLevelMax)
};

// A reward that a chapter's preview shows.
struct HHChapterViewItemInfo {
    std::int32_t StoryGroup = 0;
    std::int32_t chapterGrade = 0;
    std::int32_t type1 = 0;
    std::int32_t type2 = 0;
    std::int32_t type3 = 0;
    std::int32_t val1 = 0;
    std::int32_t val2 = 0;
    std::int32_t val3 = 0;
    std::int32_t isView = 0;

    FIELDS(StoryGroup, chapterGrade, type1, type2, type3, val1, val2, val3, isView)
};

// A point on a line of the board.
struct HHLineInfo {
    std::int32_t lineIndex = 0;
    std::int32_t pointIndex = 0;

    FIELDS(lineIndex, pointIndex)
};

// A level of a passive that is won on the board.
struct HHPassive {
    std::int32_t HHPassiveType = 0;
    std::int32_t level = 0;
    std::int32_t passiveID = 0;
    std::int32_t passiveIcon = 0;

    FIELDS(HHPassiveType, level, passiveID, passiveIcon)
};
