#pragma once

#include "base/type3_key.h"
#include "engine/core/fields.h"

struct BRResourceInfo;
struct ScriptMissionReward;

// Title and looks of a hero pass.
struct PassTypeInfo {
    std::int32_t passType = 0;
    std::int32_t titleString = 0;
    std::int32_t imageType = 0;
    std::int32_t PointGoodsUID = 0;
    std::int32_t uiTabImage = 0;
    std::string uiMainColor;
    std::string uiTabIconImage;
    std::int32_t specialLayoutLockString = 0;
    std::int32_t helpString = 0;

    FIELDS(passType, titleString, imageType, PointGoodsUID, uiTabImage, uiMainColor, uiTabIconImage, specialLayoutLockString,
           helpString)
};

inline constexpr std::int32_t FirstHeroPass = -1; // a passType

// A level of a hero pass.
struct HeroPassMissionList {
    std::int32_t passType = 0;
    std::int32_t season = 0;
    std::int32_t ClearVal = 0;
    std::int32_t RewardGroup1 = 0;
    std::int32_t RewardGroup2 = 0;
    std::int32_t SpecialDisplay = 0;
    std::int32_t index = 0;

    FIELDS(passType, season, ClearVal, RewardGroup1, RewardGroup2, SpecialDisplay, index)

    // No columns: the table manager gives the levels of the first pass their rewards while it loads.
    std::vector<Ref<BRResourceInfo>> clearRewardNormal;
    std::vector<Ref<BRResourceInfo>> clearRewardSpecial;

    Type3Key Key() const { return {season, passType, -1}; }
    void SetRewardNormal(const ScriptMissionReward& reward);
    void SetRewardSpecial(const ScriptMissionReward& reward);

    // Copies of the special rewards.
    std::vector<Ref<BRResourceInfo>> GetSpecialReward() const;
};

// A mission that earns pass points, and its place on the pass's board.
struct PassPointMission {
    std::int32_t passType = 0;
    std::int32_t season = 0;
    std::int32_t missionType = 0;
    std::int32_t missionGroup = 0;
    std::int32_t missionID = 0;
    std::int32_t line = 0;
    std::int32_t index = 0;

    FIELDS(passType, season, missionType, missionGroup, missionID, line, index)

    Type3Key Key() const { return {season, passType, -1}; }
};
