#pragma once

#include "base/enums/heroes/element_type.h"
#include "engine/core/color.h"
#include "engine/scene/link.h"

class Image;

// What the battle's bars share.
namespace BarParts {

// The front follows at once and the trail slowly, so that a loss shows as a band. The trail may be none.
void Fill(Link<Image> front, Link<Image> trail, float share);
// Of a unit's level; none for what is not one of the five elements.
std::optional<Color> LevelColor(ElementType element);
// The large face of a boss.
void ShowBossPicture(std::int32_t bossID, Link<Image> image);

} // namespace BarParts
