#pragma once

#include "engine/core/color.h"
#include "engine/scene/link.h"

class Image;

// How the groups of heroes are shown.
namespace BMUnit {

inline constexpr std::int32_t AllGroups = -1;

// The group's name, or the word for all of them.
std::string GetGroupTitle(std::int32_t groupID);
// Nothing for an unknown group.
std::optional<Color> GetGroupColor(std::int32_t groupID);
void SetGroupIcon(std::int32_t groupID, Link<Image> image);
// What stands behind a unit in its profile. Not every group has one, and then the image stays.
void SetGroupProfileBackground(std::int32_t groupID, Link<Image> image);

} // namespace BMUnit
