#pragma once

#include "engine/scene/link.h"

class Image;

// Of a role stat's slot 0, 1 or 2. Any other slot leaves the image's colour.
void SetRoleStatColor(std::int32_t index, Link<Image> image);
// Attack, defence and HP as whole numbers; the two critical stats in percent, with one decimal.
std::string FormatRoleStat(std::int32_t roleStatPointType, float value);
