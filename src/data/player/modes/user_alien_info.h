#pragma once

#include "base/records/dungeons/br_alien_info.h"

// How far the player's search for alien dungeons has come.
struct UserAlienInfo : BRAlienInfo {
    void SetInfo(const BRAlienInfo& info) { BRAlienInfo::operator=(info); }
};
