#include "widgets/small/count_chooser.h"

#include "engine/ui/controls/slider.h"
#include "framework/text/bctm_pro.h"

COMPONENT(CountChooser)

void CountChooser::Init(std::int32_t most)
{
    slider->SetWholeNumbers(true);
    slider->SetRange(0, float(most));
    slider->OnValue().Subscribe(this, [this](float value) { count.Set(Truncate(value)); });
    plusBtn->EveryPress().Subscribe(this, [this, most] { count.Set(std::min(count.Value() + 1, most)); });
    minusBtn->EveryPress().Subscribe(this, [this] { count.Set(std::max(count.Value() - 1, 0)); });
    count.Subscribe(this, [this, most](std::int32_t value) {
        minusBtn->Object()->Show(value > 1);
        plusBtn->Object()->Show(value < most);
        countText->SetText(value);
        slider->SetValue(float(value));
    });
}
