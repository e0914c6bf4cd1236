#include "data/player/player_state.h"
#include "engine/core/text.h"
#include "engine/scene/scene.h"
#include "support/engine_test.h"
#include "tools/viewer/device.h"
#include "tools/viewer/tapper.h"

using testing::Contains;
using testing::HasSubstr;

namespace {

class Tapping : public EngineTest {
protected:
    // `plant` is called before each step, with its number.
    std::vector<std::string> Tap(const std::string& arguments, int steps, std::function<void(int)> plant = [](int) {})
    {
        const auto line = CommandLine::Parse(Split(arguments, ' '));
        Window::SetSize(line.window.width, line.window.height);
        Device device(line, line.name);
        Tapper::Experience experience;
        Tapper tapper(device, line, experience);
        int step = 0;
        auto faults = tapper.Run([&] {
            plant(step);
            return ++step <= steps;
        });
        replay = tapper.Replay();
        return faults;
    }

    std::string replay;
};

class TappingSeeds : public Tapping, public testing::WithParamInterface<const char*> {};

INSTANTIATE_TEST_SUITE_P(, TappingSeeds,
                         testing::Values("EAuth --tap 1", "EMenu --tap 2 --language fr", "EMenu --tap 3 --as new --language ko",
                                         "EMenu --tap 4 --language zh --size 1280x960"));

TEST_P(TappingSeeds, FindNothing)
{
    EXPECT_THAT(Tap(GetParam(), 250), testing::IsEmpty()) << "./play view " << replay;
}

TEST_F(Tapping, FindsAnErrorLineAndTellsStepsThatTheViewerTakes)
{
    EXPECT_THAT(Tap("EMenu --tap 1", 20, [](int step) { step == 9 ? Log::Error("planted") : void(); }),
                Contains("error: planted"));
    EXPECT_GE(CommandLine::Parse(Split(replay.substr(0, replay.find(" --type")), ' ')).steps.size(), 5u);
}

TEST_F(Tapping, FindsAScreenThatNothingLeadsOutOf)
{
    const auto clear = [](int) {
        for (const auto& top : Scene::Root().Children())
            top->Show(false);
    };
    EXPECT_THAT(Tap("EMenu --tap 1", 200, clear), Contains(HasSubstr("leads out of")));
}

TEST_F(Tapping, FindsAStoreThatHasDrifted)
{
    EXPECT_THAT(Tap("EMenu --tap 1", 0, [](int) { BMUserInfo::State().WallPaperID = 99; }), Contains(HasSubstr("WallPaperID")));
}

} // namespace
