#pragma once

#include "engine/scene/link.h"

class Image;

// The pictures of the arenas' tiers. An unknown tier leaves the image as it is.
namespace BMContents {

// The emblem, and the back and the gauge of the tier reward. The tag arena uses these too.
void SetArenaTierImage(std::int32_t tier, Link<Image> image);
void SetArenaTierRewardBackImage(std::int32_t tier, Link<Image> image);
void SetArenaTierRewardImage(std::int32_t tier, Link<Image> image);
// Sets the emblem of a world arena tier.
void GetWorldArenaTierImage(std::int32_t tier, Link<Image> image);

} // namespace BMContents
