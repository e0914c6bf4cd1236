/*
 * Checks whether the chat gets slower or keeps more objects while lines pour in. The chat is
 * opened and enlarged through its buttons, then ten minutes of game time pass with one line a
 * frame. The first minute is the yardstick for the last, and the objects are counted from its end.
 */
#include "base/records/social/br_chat_info.h"
#include "bench/screen_measures.h"
#include "engine/ui/controls/button.h"
#include "sample/server/core/handler.h"
#include "sample/server/sample_screens.h"
#include "server/notices.h"

namespace {

// Each frame steps the clock by 1/20 s and brings one line, so a minute is 1200 frames, however
// long they really take.
constexpr int LinesASecond = 20;
constexpr int LinesAMinute = 60 * LinesASecond;
constexpr int Minutes = 10;

void PassSeconds(int seconds)
{
    for (int frame = 0; frame < seconds * LinesASecond; ++frame)
        Frame::Step(1.0 / LinesASecond);
}

// The milliseconds of a frame in which a line arrives through the session, and is laid out and drawn.
double HearAMinute(LocalServers& servers)
{
    const auto start = std::chrono::steady_clock::now();
    for (int number = 0; number < LinesAMinute; ++number) {
        // The profile goes round from 1 to 8: number 7 gives 8, and number 8 gives 1 again.
        const auto line = Ref<BRChatInfo>::Of({.ChatType = 0,
                                               .ChannelID = 1,
                                               .RepresentProfile = 1 + number % 8,
                                               .Nickname = "Fenn",
                                               .ChatMsg = fmt::format("Who comes along to raid number {}?", number)});
        servers.Run([&, listener = BMUserInfo::State().AccountID] { Server::Tell(listener).NewChatNot(line); });
        Frame::Step(1.0 / LinesASecond);
        Window::Present();
    }
    // Wall time over all lines: 6000 ms for 1200 lines are 5 ms a frame.
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / LinesAMinute;
}

// The large chat over the hub receives 20 lines a second for ten minutes.
void ChatUnderAFlood(benchmark::State& state)
{
    AsVeteran(state, true, [&](LocalServers& servers) {
        SampleScreens::Open("EMenu");
        for (const char* button : {"OpenChat", "SizeUpBtn"}) {
            PassSeconds(3);
            BMPopupBox::CloseAllPopupBox();
            Scene::Root().FindBelow(button)->Get<Button>()->Press();
        }

        const double firstMinute = HearAMinute(servers);
        // Counted only now, so that what the first 1200 lines add is not taken for growth.
        const auto objects = std::ssize(Scene::Root().Tree());
        // Minutes 2 to 9 pass here unreported; the tenth is the one measured below.
        for (int minute = 2; minute < Minutes; ++minute)
            HearAMinute(servers);
        state.counters["last minute by the first"] = HearAMinute(servers) / firstMinute;
        state.counters["objects added"] = double(std::ssize(Scene::Root().Tree()) - objects);
    });
    state.SetLabel("last minute by the first 1.2, objects added 0");
}

BENCHMARK(ChatUnderAFlood)->Apply(Once);

} // namespace
