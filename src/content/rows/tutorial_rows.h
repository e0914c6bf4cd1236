#pragma once

#include "engine/core/enum.h"
#include "engine/core/fields.h"

// What a player must have done for a tutorial to be needless.
ENUM(SKIP_FLAG,
    NONE = -1,
    DUNGEON_CLEAR = 0,
    UNIT_LEVEL = 1,
    UNIT_TIER = 2,
    UNIT_GRADE = 3,
    WEAPON_ENHANCE = 4,
    GACHA_OPEN = 5,
    SET_ARENA_DEFENSE = 6)

struct TutorialSkipFlag {
    std::int32_t tutorialID = -1;
    SKIP_FLAG skipFlag = SKIP_FLAG::DUNGEON_CLEAR;
    std::int32_t value1 = -1;
    std::int32_t value2 = -1;
    std::int32_t value3 = -1;

    FIELDS(tutorialID, skipFlag, value1, value2, value3)
};

// A tutorial, and what opens it. The rows stand in the order of their priority.
struct TutorialOpenSpec {
    std::int32_t tutorialID = -1;
    std::int32_t preTutorialID = -1;
    std::int32_t dungeonClear = -1;

    FIELDS(tutorialID, preTutorialID, dungeonClear)

    // Whether any of its conditions makes it needless.
    bool CheckSkipTutorial() const;
    static bool CheckSkipTutorial(const TutorialSkipFlag& flag);

    std::vector<Ref<const TutorialSkipFlag>> tutorialSkipFlag;
};
