#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"

// The battle that the game server takes the player to be in.
struct BRPlayState {
    std::int32_t iModeID = -1;
    std::int32_t iPartyType = -1; // a PartyType
    std::int32_t iMatchAccountID = -1;
    std::int32_t iPlayState = -1; // a MultyPlayState
    std::int32_t iSeasonID = -1;
    std::int32_t iRandomSeed = -1;
    DateTime tmRegDate;
    std::int64_t RoomIndex = -1;

    FIELDS(iModeID, iPartyType, iMatchAccountID, iPlayState, iSeasonID, iRandomSeed, tmRegDate, RoomIndex)
};
