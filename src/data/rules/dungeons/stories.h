#pragma once

#include "content/rows/rows.h"
#include "engine/core/ref.h"

struct StoryInfo;
struct StorySetInfo;

// The sets of stories that play before and after dungeons.
namespace BMContents {

// The set before a dungeon's battle, and the one after its victory. None if skipping is allowed and the player wants it.
Ref<const StorySetInfo> CheckStoryStartDungeon(std::int32_t dungeonID, bool allowSkip);
Ref<const StorySetInfo> CheckStoryEndDungeon(std::int32_t dungeonID, bool allowSkip);
// The stories of a set count from 1.
Ref<const StoryInfo> GetStory(std::int32_t storySetID, std::int32_t storyIndex);

// Whether a set may be replayed: it belongs to a cleared story dungeon (of that floor and season).
bool CheckDungeonStory(const StorySetInfo& set);
bool CheckDungeonStory(const StorySetInfo& set, std::int32_t floor, std::int32_t storySeason);
// All such sets, by id.
Rows<StorySetInfo> GetDungeonStoryList();
Rows<StorySetInfo> GetDungeonStoryList(std::int32_t floor, std::int32_t storySeason);

} // namespace BMContents
