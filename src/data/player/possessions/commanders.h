/*
 * Declares how commanders are put into the player's state and found again by ID.
 */
#pragma once

#include "engine/core/ref.h"

struct BRCommanderInfo;

namespace BMUserInfo {

void AddCommander(const Ref<BRCommanderInfo>& commander);
void AddCommander(const std::vector<Ref<BRCommanderInfo>>& commanders);
Ref<BRCommanderInfo> GetCommander(std::int32_t id);

} // namespace BMUserInfo
