#pragma once

#include "engine/core/color.h"
#include "engine/flow/tween.h"
#include "engine/scene/link.h"

class SkeletonGraphic;

// Fills a figure with a colour that fades, `loops` times within three quarters of the time. Its material needs the fill shader.
Tween FlashSkeleton(Link<SkeletonGraphic> skeleton, Color color, int loops, float power, float seconds);
