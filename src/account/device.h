#pragma once

#include "base/enums/e_resolution_type.h"
#include "content/texts/language.h"
#include "engine/core/geometry.h"
#include "engine/flow/stream.h"

// The screen, and what else this build knows of its device.
namespace BMDevice {

// What the interface is laid out for.
inline constexpr Vec2 targetResolution{1280, 720};
// The screen's size at the start.
inline Vec2 originResolution;

void SetResolution(EResolutionType type);
// The present option at once, and then each change.
Stream<EResolutionType> OnChangeResolution();
// The whole screen, in pixels.
Rect GetSafeArea();
// The shape of the target resolution over that of the canvas; 1 when they are alike.
float GetTargetResolutionUnitRatio();

// The fixed answer of this build.
inline bool IsIOSDeviceLowSpecification()
{
    return false;
}

} // namespace BMDevice
