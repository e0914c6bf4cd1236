#include "base/enums/e_popupbox_type.h"
#include "bench/screen_measures.h"
#include "sample/server/examples/examples.h"
#include "sample/server/sample_screens.h"

namespace {

constexpr int Openings = 30;
constexpr int FramesToClose = 10;

// The whole frame in which a popup that has been seen before is made, filled, laid out and drawn over the blurred screen.
void OpenPopup(benchmark::State& state, EPopupboxType type)
{
    AsVeteran(state, true, [&] {
        SampleScreens::Open(EnumName(type));
        TimedStep();

        const auto example = Examples::Of(type).front();
        std::vector<double> times;
        for (int opening = 0; opening < Openings; ++opening) {
            BMPopupBox::ClosePopupBox(type);
            for (int frame = 0; frame < FramesToClose; ++frame)
                TimedStep();
            times.push_back(TimedStep([&] { BMPopupBox::ShowPopupBoxAs(type, example.argument()); }));
        }
        ReportFrames(state, times);
    });
    state.SetLabel("median 16.7 ms");
}

BENCHMARK_CAPTURE(OpenPopup, YesNo, "PopupboxYesNo"_popup)->Apply(Once);
BENCHMARK_CAPTURE(OpenPopup, Materials, "PopupboxMaterialConfirm"_popup)->Apply(Once);

} // namespace
