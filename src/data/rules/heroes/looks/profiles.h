#pragma once

#include "engine/core/ref.h"

struct ProfileInfo;

// The portraits that a player shows to others.
namespace BMUnit {

// Image numbers of the large and the small picture; -1 without a row.
std::int32_t GetProfileDetailImage(std::int32_t profileID, std::int32_t skinIndex);
std::int32_t GetProfileSDImage(std::int32_t profileID, std::int32_t skinIndex);
// The profiles that the player owns, in display order.
std::vector<Ref<const ProfileInfo>> GetProfileList();

} // namespace BMUnit
