/*
 * Keeps the list of tutorials and decides which are due and which can be skipped. Load fills the
 * list and then hangs the skip flags on their tutorials, so the later checks need nothing but the
 * tutorial itself and the player's state. IsReached and CheckSkipTutorial are separate questions,
 * and a caller that wants both answers has to ask both.
 */
#include "data/rules/missions/tutorials.h"

#include "base/enums/rewards/collection_type.h"
#include "base/records/arenas/br_arena_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/tutorial_rows.h"
#include "content/tables/table_loader.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/rules/dungeons/progression.h"
#include "engine/core/managed.h"

namespace Tutorials {

namespace {

struct State {
    std::vector<Ref<TutorialOpenSpec>> all;
};
Managed<State> state;

} // namespace

Sequence Load()
{
    co_await TutorialTables.Fetch();
    // The list has to come first, because Find looks up the flags' tutorials in it. A flag for an
    // unknown tutorial is dropped.
    TutorialTables.List("tutorialList", state->all);
    TutorialTables.Each<TutorialSkipFlag>("tutorialSkipFlag", [](const Ref<TutorialSkipFlag>& flag) {
        if (const auto tutorial = Find(flag->tutorialID))
            tutorial->tutorialSkipFlag.push_back(flag);
    });
}

const std::vector<Ref<TutorialOpenSpec>>& All()
{
    return state->all;
}

// Searches from the front, so the order of the list decides between equal ids.
Ref<TutorialOpenSpec> Find(std::int32_t tutorialID)
{
    const auto found = std::ranges::find(All(), tutorialID, &TutorialOpenSpec::tutorialID);
    return found == All().end() ? nullptr : *found;
}

bool IsReached(const TutorialOpenSpec& tutorial)
{
    if (BMUserInfo::CheckClearTutorial(tutorial.tutorialID))
        return false;
    // A preTutorialID or dungeonClear of -1 means that there is no such condition.
    if (tutorial.preTutorialID != -1 && !BMUserInfo::CheckClearTutorial(tutorial.preTutorialID))
        return false;
    return tutorial.dungeonClear == -1 || BMContents::CheckDungeonClear(tutorial.dungeonClear);
}

} // namespace Tutorials

bool TutorialOpenSpec::CheckSkipTutorial() const
{
    // One fulfilled flag is enough; a tutorial without flags is not skipped.
    return std::ranges::any_of(tutorialSkipFlag, [](const auto& flag) { return CheckSkipTutorial(*flag); });
}

bool TutorialOpenSpec::CheckSkipTutorial(const TutorialSkipFlag& flag)
{
    // A hero that the player lacks can't be shown to him.
    const auto hasGrown = [&flag](std::int32_t BRUnitInfo::* growth) {
        // For the hero flags, value1 is the hero's id and value2 the least growth. With a value2
        // of 30, a hero at 30 passes and one at 29 does not.
        const auto hero = BMUserInfo::GetUnitInfoFromID(flag.value1);
        return !hero || (*hero).*growth >= flag.value2;
    };

    switch (flag.skipFlag) {
    // The meaning of value1 depends on the flag: a dungeon id here, a hero id for the three below,
    // and the count to reach for the two after those.
    case SKIP_FLAG::DUNGEON_CLEAR: return BMContents::CheckDungeonClear(flag.value1);
    case SKIP_FLAG::UNIT_LEVEL: return hasGrown(&BRUnitInfo::Level);
    case SKIP_FLAG::UNIT_TIER: return hasGrown(&BRUnitInfo::Tier);
    case SKIP_FLAG::UNIT_GRADE: return hasGrown(&BRUnitInfo::Grade);
    case SKIP_FLAG::WEAPON_ENHANCE: return BMUserInfo::GetCollectionValue(CollectionType::ItemGradeUpCount) >= flag.value1;
    case SKIP_FLAG::GACHA_OPEN: return BMUserInfo::GetCollectionTypeAllValue(CollectionType::GachaOpenCount) >= flag.value1;
    // Uses neither value of the flag. The player must have an arena record, and its season must
    // pass the season check.
    case SKIP_FLAG::SET_ARENA_DEFENSE: {
        const auto& arena = BMUserInfo::State().userArenaInfo;
        return arena && BMUserInfo::CheckSeasonValue(SeasonType::Arena, arena->iSeasonID);
    }
    // An unknown flag skips nothing.
    default: return false;
    }
}
