/*
 * Fills the event list with made-up events of six kinds, opens the event box on them and then
 * presses its tabs one by one. The opening is the sum of its frames, while the change of form is
 * the worst single frame of all tabs. The UIDs tie it together: they join an event to its list row
 * and are part of the name by which a tab is found.
 */
#include "bench/screen_measures.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/rows/event_rows.h"
#include "content/tables/table_store.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popup_args/events.h"

namespace {

// Tab n is the object named Event followed by 1000 + n, so the UIDs must run on without gaps.
constexpr std::int32_t FirstMadeUp = 1000;
constexpr int FramesToOpen = 30;

// Every kind of event as often as the box has room for it: 18 tabs.
void MakeUpEvents()
{
    const DateTime now = BMUserInfo::GetTime();
    // Only the events are cleared. The rows in the tables stay, and the made-up ones are added to
    // them.
    BMEvent::vecEventInfo().clear();
    std::int32_t uid = FirstMadeUp;
    // The UID is shared by all calls and goes on counting: the first call takes 1000 to 1006, the
    // second 1007 to 1010, and the last one 1017.
    const auto add = [&](std::int32_t kind, std::int32_t form, int count, std::string first, std::string second) {
        for (; count > 0; --count, ++uid) {
            BMResource::tables->eventListInfo.push_back(Ref<EventList>::Of({.eventListUID = uid,
                                                                            .eventFormID = form,
                                                                            .bannerID = 11,
                                                                            .eventIcon = 1,
                                                                            .eventTabName = 905403,
                                                                            .tabIndex = uid}));
            // A day to either side of the present keeps the event running for the whole benchmark.
            BMEvent::vecEventInfo().push_back(Ref<BREventInfo>::Of({.UID = uid,
                                                                    .ID = kind,
                                                                    .EventListUID = uid,
                                                                    .tmStart = now.AddDays(-1),
                                                                    .tmEnd = now.AddDays(1),
                                                                    .Arg1 = first,
                                                                    .Arg2 = second}));
        }
    };
    add(5005, 1, 7, "", "1211,1212,1213,1214,1215,1261,1262,1263,1264,1265");
    add(5003, 2, 4, "1", "5");
    add(5010, 3, 1, "1", "");
    add(5013, 4, 4, "", "");
    add(1009, 5, 1, "", "");
    add(1003, 6, 1, "", "");
}

double OpenForm(std::int32_t tab)
{
    // The tab has to exist, for the result of the search is used unchecked; the caller asks for it
    // first.
    const double work =
        TimedStep([tab] { Scene::Root().FindBelow(fmt::format("Event{}", FirstMadeUp + tab))->Get<Toggle>()->Press(); });
    // The frame after the press is timed too, in case the larger part of the work falls there.
    return std::max(work, TimedStep());
}

void EventBoxOfAllTabs(benchmark::State& state)
{
    AsVeteran(state, false, [&] {
        TimedSceneChange(SceneType::EMenu);
        MakeUpEvents();
        double open = 0;
        BMPopupBox::ShowPopupBox(Ref<PBEventBox>::Make());
        for (int frame = 0; frame < FramesToOpen; ++frame)
            open += TimedStep();
        state.counters["opening"] = open;

        double worst = 0;
        int tabs = 0;
        // Looks a little past the 18 made-up tabs. A missing one is passed over, and the counter
        // shows how many were really there.
        for (std::int32_t tab = 0; tab < 20; ++tab)
            if (Scene::Root().FindBelow(fmt::format("Event{}", FirstMadeUp + tab))) {
                worst = std::max(worst, OpenForm(tab));
                ++tabs;
            }
        state.counters["tabs"] = tabs;
        state.counters["changing the form"] = worst;
    });
    state.SetLabel("opening 100 ms, changing the form 50 ms");
}
BENCHMARK(EventBoxOfAllTabs)->Apply(Once);

} // namespace
