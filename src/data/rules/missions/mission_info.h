#pragma once

#include "base/enums/rewards/achievement_type.h"
#include "base/enums/rewards/mission_clear_type.h"
#include "base/enums/rewards/mission_open_type.h"
#include "base/enums/rewards/mission_type.h"
#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct ScriptAchievement;
struct ScriptAchievementReward;
struct ScriptMissionInfo;
struct ScriptMissionReward;

// What a mission's cell shows as "cur / clear". Both are 0 for a condition without a count.
struct MissionProgress {
    std::int64_t cur = 0;
    std::int32_t clear = 0;
    std::string collection; // the key of the counter behind it, for test builds
};

// The rule of one mission or achievement: when it opens, when it is cleared, and what it gives.
struct MissionInfo {
    std::int32_t missionID = -1;
    std::int32_t missionString = -1;
    std::int32_t Desc = -1;
    std::int32_t eventType = -1;
    MissionType missionType = MissionType::None;
    AchievementType achievementType = AchievementType::None;
    MissionOpenType OpenType = MissionOpenType::None;
    std::int32_t OpenValue = 0;
    MissionClearType ClearType = MissionClearType::None;
    std::int32_t ClearVal_1 = 0;
    std::int32_t ClearVal_2 = 0;
    bool AutoClear = false; // the reward is claimed without the player's asking
    std::int32_t LinkType = 0;
    std::int32_t LinkValue = 0;
    Rows<BRResourceInfo> clearReward;
    std::int32_t contentType = -1;
    std::int32_t itemClearGroupID = -1;

    // Takes over a row of the mission or the achievement table.
    void SetInfo(const ScriptMissionInfo& row);
    void SetInfo(const ScriptAchievement& row);
    // Adds a reward.
    void SetInfo(const ScriptMissionReward& row);
    void SetInfo(const ScriptAchievementReward& row);

    // Copies, for cells and lists.
    std::vector<Ref<BRResourceInfo>> GetRewards() const;

    // False without an open condition, and for relay missions, which open group by group.
    bool CheckOpen() const;

    // These three measure the player's counter from the value that it had when the mission began.
    bool ClearMission(std::int64_t startCollectionValue) const;
    // 1 means done; it can be more.
    float ClearMissionProgress(std::int64_t startCollectionValue) const;
    MissionProgress CheckMissionProgress(std::int64_t startCollectionValue) const;

    // The number that screens put into the mission's text; not always its goal.
    std::int32_t GetClearValue() const;
};
