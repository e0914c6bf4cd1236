#pragma once

#include "base/records/arenas/br_arena_match_user.h"

// An opponent as it is fought.
struct ArenaMatchUser : BRArenaMatchUser {
    void SetInfo(const BRArenaMatchUser& info) { BRArenaMatchUser::operator=(info); }
};
