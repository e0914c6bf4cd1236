/*
 * Applies the chosen resolution to the window and tells listeners about it, and answers questions
 * about the canvas.
 */
#include "account/device.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/window.h"
#include "engine/ui/screen.h"

namespace BMDevice {

namespace {

constexpr float RatioTolerance = 1e-5f;

Managed<Reactive<EResolutionType>> resolutionType;

} // namespace

void SetResolution(EResolutionType type)
{
    // Any other type leaves the window alone but is still announced below.
    if (type == EResolutionType::FLEX || type == EResolutionType::FIX) {
        const Vec2 size = type == EResolutionType::FLEX ? originResolution : targetResolution;
        Window::SetSize(static_cast<int>(size.x), static_cast<int>(size.y));
        Window::SetFullScreen(true);
        Log::Info("[TEST LOG] resolution set {}x{}", size.x, size.y);
    }
    resolutionType->SetAndNotify(type);
}

Stream<EResolutionType> OnChangeResolution()
{
    return *resolutionType;
}

Rect GetSafeArea()
{
    return {0, 0, Window::Size().x, Window::Size().y};
}

float GetTargetResolutionUnitRatio()
{
    const Vec2 canvas = Screen::CanvasSize();
    // Compares the two shapes, width by height: a 16:9 target on a 4:3 canvas gives 1.33. Rounding
    // errors next to 1 become exactly 1.
    const float ratio = (targetResolution.x / targetResolution.y) / (canvas.x / canvas.y);
    return std::abs(ratio - 1) < RatioTolerance ? 1 : ratio;
}

} // namespace BMDevice
