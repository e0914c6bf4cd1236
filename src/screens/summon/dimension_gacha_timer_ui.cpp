#include "base/records/summons/br_dimension_gacha.h"
#include "screens/summon/dimension_gacha_data_dependency.h"
#include "widgets/timers/timer_ui.h"

// Counts down to when the cube that the hero tab shows opens for free again.
class DimensionGachaTimerUI : public TimerUI {
public:
    FIELDS_OF(TimerUI)

protected:
    void Created() override
    {
        const auto data = Object()->GetAbove<DimensionGachaDataDependency>();
        data->OnGachaInfoAsObservable().NotNone().Subscribe(
            this, [this](const Ref<BRDimensionGacha>& cube) { SetTime(cube->GetGachaEndTime()); });
    }
};
COMPONENT(DimensionGachaTimerUI)
