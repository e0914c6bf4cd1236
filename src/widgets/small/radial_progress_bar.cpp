/*
 * Limits a percentage to its range, then hands it to the ring and, where there are any, the texts.
 */
#include "widgets/small/radial_progress_bar.h"

#include "engine/core/numbers.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"

COMPONENT(RadialProgressBar)

namespace {

constexpr float Full = 100;

} // namespace

void RadialProgressBar::SetAmount(float fillamount)
{
    currentAmount = std::clamp(fillamount, 0.0f, Full);
    if (UseString) {
        // Cut off, not rounded: 99.9 reads "99%", and "100%" appears only with a full ring.
        TextIndicator->Get<Label>()->SetText(fmt::format("{}%", Truncate(currentAmount)));
        TextLoading->Show(currentAmount >= Full);
    }
    LoadingBar->Get<Image>()->SetFillAmount(currentAmount / Full);
}
