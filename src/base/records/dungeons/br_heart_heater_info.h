/*
 * Keeps a run's place in its chapters and waves, the health of both sides, the passives held and
 * the route. Heroes and monsters share one record type, so the list that an entry sits in tells
 * how to read its key.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRHeartHeaterPassiveInfo;
struct BRHeartHeaterRoute;
struct BRHeartHeaterUnitInfo;

// The whole state of a heart heater run.
struct BRHeartHeaterInfo {
    std::int32_t storyGroupID = -1;
    std::int32_t seasonRoguelike = -1;
    std::int32_t pointIndex = 0;
    std::int32_t chapterIndex = 0;
    std::int32_t chapterGrade = 0; // a HeartHeaterChapterGrade
    std::int32_t currentWave = 0;
    bool clearChapter = false; // the chapter's reward was taken
    std::vector<Ref<BRHeartHeaterUnitInfo>> vecUnitInfo;
    // The key here is a position, while in vecUnitInfo it is a uid, so position 3 and uid 3 are
    // different units.
    std::vector<Ref<BRHeartHeaterUnitInfo>> vecCurrMonsterInfo;
    std::vector<Ref<BRHeartHeaterPassiveInfo>> vecPassiveInfo;
    std::vector<Ref<BRHeartHeaterRoute>> vecPointRoute;

    FIELDS(storyGroupID, seasonRoguelike, pointIndex, chapterIndex, chapterGrade, currentWave, clearChapter, vecUnitInfo,
           vecCurrMonsterInfo, vecPassiveInfo, vecPointRoute)
};
