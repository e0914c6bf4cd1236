#pragma once

#include "base/enums/e_resolution_type.h"
#include "engine/core/geometry.h"
#include "engine/flow/stream.h"

namespace BMDevice {

// The screen's size at the start.
inline Vec2 originResolution;

void SetResolution(EResolutionType type);
// The present option at once, and then each change.
Stream<EResolutionType> OnChangeResolution();
// The shape of the target resolution over that of the canvas; 1 when they are alike.
float GetTargetResolutionUnitRatio();

} // namespace BMDevice
