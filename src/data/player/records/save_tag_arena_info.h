/*
 * Nests a match from the outside in: the table holds rounds, and a round holds its random seed and
 * its units.
 */
#pragma once

#include "data/player/records/br_save_unit_info_and_item.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

// The rounds of a tag-arena match in their first format. Replays use SaveTagArenaInfoTableV2.

struct SaveUnitInfo {
    std::int32_t position = 0;
    Ref<BRSaveUnitInfoAndItem> unitData;

    FIELDS(position, unitData)
};

struct SaveTagArenaInfo {
    std::int32_t tagRound = 0;
    std::int32_t randomSeed = 0;
    // The two sides have separate lists, so a unit needs no team number, unlike in V2.
    std::vector<Ref<SaveUnitInfo>> saveControl;
    std::vector<Ref<SaveUnitInfo>> saveNPC;

    FIELDS(tagRound, randomSeed, saveControl, saveNPC)
};

struct SaveTagArenaInfoTable {
    std::string clientVersion;
    std::vector<Ref<SaveTagArenaInfo>> saveData;

    FIELDS(clientVersion, saveData)
};
