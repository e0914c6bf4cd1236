/*
 * Holds one finished arena fight as plain data, with the same set of values for the attacker and
 * for the defender. Match points are kept from both before and after the fight. The numbers start
 * at -1 until they are filled in, except the two skins.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// One past arena battle.
struct BRArenaBattleLog {
    std::int32_t iLogIndex = -1;
    std::int32_t iSeasonID = -1;
    std::int32_t iWinLose = -1;
    std::int32_t iAttackUserAccountID = -1;
    std::string strAttackUserNickName;
    std::int64_t iAttackUserExp = -1;
    // The points won or lost are the after value less this one: 1200 before and 1215 after is a
    // gain of 15. An unfilled record has -1 in both and so gives 0, the same as an unchanged
    // score.
    std::int32_t iAttackUserBeforeMatchPoint = -1;
    std::int32_t iAttackUserAfterMatchPoint = -1;
    std::int32_t iAttackUserTotalPower = -1;
    std::int32_t iAttackUserUnitID = -1;
    std::int32_t iAttackUserTier = -1;
    std::int32_t iDefenseUserAccountID = -1;
    std::string strDefenseUserNickName;
    std::int64_t iDefenseUserExp = -1;
    std::int32_t iDefenseUserBeforeMatchPoint = -1;
    std::int32_t iDefenseUserAfterMatchPoint = -1;
    std::int32_t iDefenseUserTotalPower = -1;
    std::int32_t iDefenseUserUnitID = -1;
    std::int32_t iDefenseUserTier = -1;
    DateTime tmRegDate;
    std::string strPlayRecordInfo; // the replay, compressed
    // Starts at 0, so a test for -1 does not show whether a skin was filled in.
    std::int32_t AttackUserSkinID = 0;
    std::int32_t DefenseUserSkinID = 0;

    FIELDS(iLogIndex, iSeasonID, iWinLose, iAttackUserAccountID, strAttackUserNickName, iAttackUserExp,
           iAttackUserBeforeMatchPoint, iAttackUserAfterMatchPoint, iAttackUserTotalPower, iAttackUserUnitID, iAttackUserTier,
           iDefenseUserAccountID, strDefenseUserNickName, iDefenseUserExp, iDefenseUserBeforeMatchPoint,
           iDefenseUserAfterMatchPoint, iDefenseUserTotalPower, iDefenseUserUnitID, iDefenseUserTier, tmRegDate,
           strPlayRecordInfo, AttackUserSkinID, DefenseUserSkinID)
};
