/*
 * Ties one count to a slider, two buttons and a text. Slider and buttons change it through the
 * same clamping function, and the count's own subscription then brings all the controls up to
 * date.
 */
#include "widgets/small/count_chooser.h"

#include "engine/ui/controls/slider.h"
#include "framework/text/bctm_pro.h"
#include "widgets/small/quick_presses.h"

COMPONENT(CountChooser)

void CountChooser::Init(std::int32_t most, std::int32_t least)
{
    const auto choose = [this, least, most](std::int64_t wanted) {
        // The lower limit is applied last and so wins: with a most of 0 and a least of 1 the
        // result is 1.
        count.Set(Saturate32(std::max<std::int64_t>(std::min<std::int64_t>(wanted, most), least)));
    };
    // Without this, a second Init would leave the old handlers running with the old limits.
    limits.EndAll();
    count.Set(std::min(count.Value(), most));
    slider->SetWholeNumbers(true);
    slider->SetRange(float(least), float(most));
    slider->SetValue(float(count.Value()));
    // The slider rounds large counts, and must not hand that back.
    slider->OnValue().Subscribe(&limits, [this, choose, most](float value) {
        // A float can't hold 16777217 and gives 16777216, so the comparison is made between
        // floats. At the right end the exact limit is taken instead of the rounded value.
        if (value != float(count.Value()))
            choose(value == float(most) ? most : Truncate64(value));
    });
    // The sum is made in 64 bits, because adding 1 to the largest 32-bit count would overflow.
    QuickPresses(*plusBtn).Subscribe(&limits, [this, choose] { choose(std::int64_t{count.Value()} + 1); });
    QuickPresses(*minusBtn).Subscribe(&limits, [this, choose] { choose(count.Value() - 1); });
    count.Subscribe(&limits, [this, most](std::int32_t value) {
        minusBtn->Object()->Show(value > 1);
        plusBtn->Object()->Show(value < most);
        countText->SetText(value, most);
        slider->SetValue(float(value));
    });
}
