/*
 * Describes a match as a table of rounds, each with its seed, winner, units and recorded steps. A
 * unit is reduced to a few numbers instead of a full hero record with items.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

// The rounds of a tag-arena match, as the server keeps them for its replay.

struct SaveUnitInfoV2 {
    // Both sides share the one list saveUnit, so each unit has to name its team.
    std::int32_t team = 0;
    std::int32_t position = 0;
    std::int32_t unitID = 0;
    std::int32_t unitLevel = 0;
    std::int32_t skinType = 0;
    std::int32_t maxHP = 0;
    std::int32_t currentRareness = 0;
    std::int32_t skinID = 0;

    FIELDS(team, position, unitID, unitLevel, skinType, maxHP, currentRareness, skinID)
};

// Recorded steps.
struct SaveTagArenaGameData {
    // Kept with each block of steps, not once for the whole table.
    std::int32_t saveDataVersion = 0;
    std::vector<std::int64_t> gameData;

    FIELDS(saveDataVersion, gameData)
};

// One round.
struct SaveTagArenaInfoV2 {
    std::int32_t tagRound = 0;
    std::int32_t randomSeed = 0;
    std::int32_t winTeam = 0;
    std::vector<Ref<SaveUnitInfoV2>> saveUnit;
    std::vector<Ref<SaveTagArenaGameData>> gameData;

    FIELDS(tagRound, randomSeed, winTeam, saveUnit, gameData)
};

struct SaveTagArenaInfoTableV2 {
    std::vector<Ref<SaveTagArenaInfoV2>> saveData;

    FIELDS(saveData)
};
