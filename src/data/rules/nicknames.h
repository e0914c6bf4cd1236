#pragma once

#include <cstdint>

namespace BMUserInfo {

// In diamonds; nothing while the player has the name that he was given.
std::int32_t GetNickNameChangeCost();

} // namespace BMUserInfo
