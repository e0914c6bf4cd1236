/*
 * Colours the figure's own material once, then lets the strength of the fill fall from `power` to
 * zero in each loop.
 */
#include "battle/view/skeleton_flash.h"

#include "engine/ui/graphics/skeleton_graphic.h"

namespace {

constexpr float FlashShare = 0.75f;

} // namespace

Tween FlashSkeleton(Link<SkeletonGraphic> skeleton, Color color, int loops, float power, float seconds)
{
    // This also keeps the division below from a count of zero.
    if (!skeleton || loops < 1)
        return {};
    skeleton->OwnMaterial().fillColor = color;
    const auto fill = [skeleton](float phase) { skeleton->OwnMaterial().fillPhase = phase; };
    // Three loops in 2 seconds take 0.5 each.
    return Tween::To(&*skeleton, "flash", power, 0.0f, seconds * FlashShare / float(loops), fill).SetLoops(loops);
}
