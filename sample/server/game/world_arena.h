#pragma once

#include "engine/core/fields.h"

namespace Server {

// The world arena match that an account was given last: Own<WorldArenaMatch>().
struct WorldArenaMatch {
    static constexpr std::int64_t NoRoom = -1;

    std::int32_t opponentID = -1;
    std::int64_t roomIndex = NoRoom; // none against a neighbour, whom the client plays
    bool isRanked = false;           // placement matches are too
    bool hasStarted = false;         // its battle has begun, and the ticket is paid
    bool isOver = false;             // its result has been counted

    FIELDS(opponentID, roomIndex, isRanked, hasStarted, isOver)
};

// Who has closed the game in a battle against the computer has lost it.
void LoseAbandonedMatch();

} // namespace Server
