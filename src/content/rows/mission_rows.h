/*
 * Holds missions, achievements, their rewards and the price of instant completion as table rows. A
 * mission or achievement does not contain its rewards: it carries a RewardGroup, and the reward
 * rows with that number belong to it. Reward and cost rows then turn their own columns into a
 * resource object. Missions and achievements have separate reward types, so a group number has
 * meaning just together with the kind of row it came from.
 */
#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// A mission.
struct ScriptMissionInfo {
    std::int32_t missionID = 0;
    std::int32_t missionString = 0;
    std::int32_t Desc = 0;
    std::int32_t eventType = 0;
    std::int32_t missionType = 0;
    std::int32_t OpenType = 0;
    std::int32_t OpenValue = 0;
    std::int32_t ClearType = 0;
    std::int32_t ClearVal_1 = 0;
    std::int32_t ClearVal_2 = 0;
    std::int32_t AutoClear = 0;
    std::int32_t LinkType = 0;
    std::int32_t LinkValue = 0;
    std::int32_t RewardGroup = 0;
    // Starts at -1, the mark for a column not in use, whereas the columns above start at 0.
    std::int32_t contentType = -1;
    // Refers to the column of the same name in MissionClearCost; -1 refers to no group.
    std::int32_t itemClearGroupID = -1;

    FIELDS(missionID, missionString, Desc, eventType, missionType, OpenType, OpenValue, ClearType, ClearVal_1, ClearVal_2,
           AutoClear, LinkType, LinkValue, RewardGroup, contentType, itemClearGroupID)
};

// One of the rewards of a mission or of a level of a hero pass.
struct ScriptMissionReward {
    // Not unique: a mission with several rewards has several rows with the same number.
    std::int32_t RewardGroup = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceType3 = 0;
    std::int32_t Val1 = 0;
    std::int32_t Val2 = 0;
    std::int32_t Val3 = 0;

    FIELDS(RewardGroup, ResourceType1, ResourceType2, ResourceType3, Val1, Val2, Val3)

    Ref<BRResourceInfo> ToBRResource() const;
};

// An achievement.
struct ScriptAchievement {
    std::int32_t achievementID = 0;
    std::int32_t achievementString = 0;
    std::int32_t achievementType = 0;
    std::int32_t OpenType = 0;
    std::int32_t OpenValue = 0;
    std::int32_t ClearType = 0;
    std::int32_t ClearVal_1 = 0;
    std::int32_t ClearVal_2 = 0;
    std::int32_t AutoClear = 0;
    // The three post columns exist for achievements alone; a mission row has none.
    std::int32_t postType = 0;
    std::int32_t postName = 0;
    std::int32_t postDesc = 0;
    std::int32_t LinkType = 0;
    std::int32_t LinkValue = 0;
    std::int32_t RewardGroup = 0;

    FIELDS(achievementID, achievementString, achievementType, OpenType, OpenValue, ClearType, ClearVal_1, ClearVal_2, AutoClear,
           postType, postName, postDesc, LinkType, LinkValue, RewardGroup)
};

// One of the rewards of an achievement.
struct ScriptAchievementReward {
    std::int32_t RewardGroup = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceType3 = 0;
    std::int32_t Val1 = 0;
    std::int32_t Val2 = 0;
    std::int32_t Val3 = 0;

    FIELDS(RewardGroup, ResourceType1, ResourceType2, ResourceType3, Val1, Val2, Val3)

    Ref<BRResourceInfo> ToBRResource() const;
};

// What clearing a mission at once costs.
struct MissionClearCost {
    // Starts at 0 while the mission's column starts at -1, so a default mission does not match a
    // default cost row.
    std::int32_t itemClearGroupID = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceType3 = 0;
    std::int32_t resourceValue1 = 0;
    std::int32_t resourceValue2 = 0;
    std::int32_t resourceValue3 = 0;

    FIELDS(itemClearGroupID, resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3)

    Ref<BRResourceInfo> GetCost() const;
};
