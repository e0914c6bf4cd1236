#pragma once

#include "engine/core/fields.h"

// What starts a tutorial.
struct TutorialOpenSpec {
    std::int32_t tutorialID = 0;
    std::int32_t preTutorialID = 0;
    std::int32_t dungeonClear = 0;
    std::int32_t tutorialSkipFlag = 0;

    FIELDS(tutorialID, preTutorialID, dungeonClear, tutorialSkipFlag)
};

// What makes a tutorial needless.
struct TutorialSkipFlag {
    std::int32_t tutorialID = 0;
    std::int32_t skipFlag = 0;
    std::int32_t value1 = 0;
    std::int32_t value2 = 0;
    std::int32_t value3 = 0;

    FIELDS(tutorialID, skipFlag, value1, value2, value3)
};
