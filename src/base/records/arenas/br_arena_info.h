#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAwakenStat;

// A player's standing in one of the arenas.
struct BRArenaInfo {
    std::int32_t iAccountID = 0;
    std::int32_t iSeasonID = -1;
    std::int32_t iMatchPoint = 0;
    std::string strNickname;
    std::int64_t iExp = 0;
    std::int32_t iWinCount = 0;
    std::int32_t iLoseCount = 0;
    std::int32_t iGrade = 1;
    std::int32_t iRewardCount = 0; // tier rewards taken
    DateTime tmLastRecvTime;
    DateTime tmUpdateTime;
    std::int32_t iRank = -1;
    std::int32_t RepresentProfile = -1;
    std::int32_t GroupID = -1;
    std::int32_t MatchUpdateEnable = 0; // the opponents may be renewed before their time
    std::int32_t Winning = 0;           // wins in a row
    std::int32_t Losing = 0;            // losses in a row
    std::int32_t TestExamWin = 0;
    std::int32_t TestExamLose = 0;
    bool isTestExam = false;
    std::vector<Ref<BRAwakenStat>> vecAwakenStat;
    std::int32_t TestExamWinning = 0;
    std::int32_t TestExamLosing = 0;
    std::int32_t SkinID = 0;

    FIELDS(iAccountID, iSeasonID, iMatchPoint, strNickname, iExp, iWinCount, iLoseCount, iGrade, iRewardCount, tmLastRecvTime,
           tmUpdateTime, iRank, RepresentProfile, GroupID, MatchUpdateEnable, Winning, Losing, TestExamWin, TestExamLose,
           isTestExam, vecAwakenStat, TestExamWinning, TestExamLosing, SkinID)
};
