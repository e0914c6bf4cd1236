/*
 * Finds the story sets tied to dungeons, both for playing them around a battle and for listing
 * those that can be replayed. A set is tied to its dungeon by an open type, which says before or
 * after, and an open value, which is the dungeon's id. The start and end checks differ only in
 * that type. The replay lists filter the whole table through CheckDungeonStory and then sort by
 * set id.
 */
#include "data/rules/dungeons/stories.h"

#include "account/auth.h"
#include "base/enums/modes/contents_type.h"
#include "content/rows/content_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/core/sort.h"

namespace BMContents {

namespace {

constexpr std::int32_t BeforeBattle = 1;
constexpr std::int32_t AfterVictory = 2;

Ref<const StorySetInfo> FindStorySet(std::int32_t openType, std::int32_t dungeonID, bool allowSkip)
{
    // The player's skip setting counts only when the caller allows skipping; with allowSkip false
    // the set is found regardless.
    if (allowSkip && BMAuth::State().skipScenario == 1)
        return {};
    // If several sets share the type and dungeon, the first in table order wins.
    return FindFirst(Tables().storySetInfo,
                     [&](const auto& set) { return set.storyOpenType == openType && set.storyOpenValue == dungeonID; });
}

Rows<StorySetInfo> SortedByID(Rows<StorySetInfo> sets)
{
    SortBy(sets, [](const auto& set) { return set->storySetID; });
    return sets;
}

} // namespace

Ref<const StorySetInfo> CheckStoryStartDungeon(std::int32_t dungeonID, bool allowSkip)
{
    return FindStorySet(BeforeBattle, dungeonID, allowSkip);
}

Ref<const StorySetInfo> CheckStoryEndDungeon(std::int32_t dungeonID, bool allowSkip)
{
    return FindStorySet(AfterVictory, dungeonID, allowSkip);
}

Ref<const StoryInfo> GetStory(std::int32_t storySetID, std::int32_t storyIndex)
{
    return FindFirst(Tables().storyInfo,
                     [&](const auto& story) { return story.storySetID == storySetID && story.storyIndex == storyIndex; });
}

bool CheckDungeonStory(const StorySetInfo& set)
{
    // The open type is not looked at, so sets from before and after the battle both qualify once
    // the dungeon is cleared.
    const auto dungeon = GetDungeonData(set.storyOpenValue);
    // The null test must come first, because an open value may name no dungeon. Hard dungeons are
    // turned away by the mode test even when cleared.
    return dungeon && dungeon->modeType == ContentsType::Dungeon && CheckDungeonClear(set.storyOpenValue);
}

bool CheckDungeonStory(const StorySetInfo& set, std::int32_t floor, std::int32_t storySeason)
{
    // The general check runs first, so floor and season are looked up only for a dungeon known to
    // exist and to be cleared.
    return CheckDungeonStory(set) && GetDungeonFlow(set.storyOpenValue) == floor &&
           GetDunegonSeason(set.storyOpenValue) == storySeason;
}

Rows<StorySetInfo> GetDungeonStoryList()
{
    return SortedByID(Filtered(Tables().storySetInfo, [](const auto& set) { return CheckDungeonStory(set); }));
}

Rows<StorySetInfo> GetDungeonStoryList(std::int32_t floor, std::int32_t storySeason)
{
    return SortedByID(
        Filtered(Tables().storySetInfo, [&](const auto& set) { return CheckDungeonStory(set, floor, storySeason); }));
}

} // namespace BMContents
