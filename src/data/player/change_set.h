#pragma once

#include "data/player/change_map.h"

struct BRCheckServerInfo;

namespace BMUserInfo {

// Applies a reply's added, changed and deleted records, and adds what the player gained or lost to changeValue.
// May ask for mission rewards that clear themselves, and announce a new account rank.
void CheckServerInfo(const BRCheckServerInfo& info, ChangeMap& changeValue);
void CheckServerInfo(const BRCheckServerInfo& info);

} // namespace BMUserInfo
