#pragma once

#include "engine/core/fields.h"

struct BRResourceInfo;

// What opens a content.
struct ContentOpenType {
    std::int32_t ContentsID = 0;
    std::int32_t OpenType = 0;
    std::int32_t OpenValue = 0;

    FIELDS(ContentsID, OpenType, OpenValue)
};

// Whether a scene shows the quick menu and the chat button.
struct FloatingBtnInfo {
    std::int32_t sceneType = 0;
    std::int32_t floatingMenu = 0;
    std::int32_t floatingChat = 0;

    FIELDS(sceneType, floatingMenu, floatingChat)
};

// A set of stories, and what opens it.
struct StorySetInfo {
    std::int32_t storySetID = 0;
    std::int32_t storyOpenType = 0;
    std::int32_t storyOpenValue = 0;

    FIELDS(storySetID, storyOpenType, storyOpenValue)
};

// One piece of a story.
struct StoryInfo {
    std::int32_t storyID = 0;
    std::int32_t storyIndex = 0;
    std::int32_t storySetID = 0;
    std::int32_t storyType = 0;
    std::int32_t storyValue = 0;
    std::int32_t soundID = 0;

    FIELDS(storyID, storyIndex, storySetID, storyType, storyValue, soundID)
};

// The requests that are offered in one scene.
struct RequestInfo {
    std::int32_t SceneType = 0;
    std::int32_t MaxCount = 0;
    std::int32_t RequestGroupID = 0;
    std::int32_t Refresh_ResourceType1 = 0;
    std::int32_t Refresh_ResourceType2 = 0;
    std::int32_t Refresh_ResourceVal1 = 0;
    std::int32_t BaseStrID = 0;
    std::int32_t OngoingStrID = 0;
    std::int32_t CompleteStrID = 0;

    FIELDS(SceneType, MaxCount, RequestGroupID, Refresh_ResourceType1, Refresh_ResourceType2, Refresh_ResourceVal1, BaseStrID,
           OngoingStrID, CompleteStrID)

    Ref<BRResourceInfo> GetRefreshCost() const;
};

// A request; its time is in minutes.
struct RequestGroupInfo {
    std::int32_t RequestID = 0;
    std::int32_t RequestGroupID = 0;
    std::int32_t RequestGrade = 0;
    std::int32_t RequestTime = 0;
    std::int32_t RequestUnitGroup = 0;
    std::int32_t RewardGroup = 0;
    std::int32_t Frequency = 0;

    FIELDS(RequestID, RequestGroupID, RequestGrade, RequestTime, RequestUnitGroup, RewardGroup, Frequency)
};
