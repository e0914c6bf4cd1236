/*
 * Drives the viewer's tapper over real screens and checks it from two sides: seeded runs must
 * report no faults, and planted faults must be reported. Tap runs the tapper and keeps its replay
 * line, while Play takes such a line of steps and runs it in a Session. The last test joins the
 * two, comparing a digest of the state after a run with the one after its replay.
 */
#include "base/records/all.h"
#include "data/player/player_state.h"
#include "data/player/possessions/commanders.h"
#include "engine/core/files.h"
#include "engine/core/json/json.h"
#include "engine/core/text.h"
#include "engine/scene/scene.h"
#include "sample/server/core/account.h"
#include "support/engine_test.h"
#include "tools/viewer/device.h"
#include "tools/viewer/tapper.h"

#include <regex>

using testing::Contains;
using testing::HasSubstr;

namespace {

class Tapping : public EngineTest {
protected:
    // `plant` is called before each step, with its number.
    std::vector<std::string> Tap(const std::string& arguments, int steps, std::function<void(int)> plant = [](int) {})
    {
        // Splits at plain spaces, so arguments given here cannot hold quoted values; Play is the
        // one that understands quotes.
        const auto line = CommandLine::Parse(Split(arguments, ' '));
        Window::SetSize(line.window.width, line.window.height);
        Device device(line, line.name);
        Tapper::Experience experience;
        Tapper tapper(device, line, experience);
        int step = 0;
        // Asked before each step whether to go on, so `plant` runs once more than `steps` when
        // nothing stops the run earlier: with 0 steps it still gets plant(0), then 1 <= 0 ends the
        // run.
        auto faults = tapper.Run([&] {
            plant(step);
            return ++step <= steps;
        });
        replay = tapper.Replay();
        return faults;
    }

    // Plays the steps as the viewer would, and answers what it finds.
    static std::set<std::string> Play(const std::string& arguments)
    {
        // A word is either a quoted run, which may hold spaces and is taken from group 1 without
        // its quotes, or a run without spaces.
        static const std::regex Word("'([^']*)'|[^ ]+");
        std::vector<std::string> words;
        for (std::sregex_iterator word(arguments.begin(), arguments.end(), Word), end; word != end; ++word)
            words.push_back((*word)[word->str().starts_with('\'') ? 1 : 0]);
        const auto line = CommandLine::Parse(words);
        Window::SetSize(line.window.width, line.window.height);
        Device device(line, line.name);
        Session session(device, line.name, nullptr);
        session.Play(line.steps);
        return session.Findings();
    }

    static std::string State()
    {
        // Game time is part of the digest, so a replay has to take as long as the run it repeats.
        return fmt::format("{} {} {}", Scene::Name(), Clock::GameTime(), ToJson(Server::Account::OfStore()));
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
    // The line is cut before the first typed text, because Split would break a quoted value apart.
    // Without " --type", find gives npos and the whole line is kept.
    EXPECT_GE(CommandLine::Parse(Split(replay.substr(0, replay.find(" --type")), ' ')).steps.size(), 5u);
}

TEST_F(Tapping, FindsAScreenThatNothingLeadsOutOf)
{
    // Hides the top-level objects again before each step, so that a screen which comes up in
    // between offers no way out either.
    const auto clear = [](int) {
        for (const auto& top : Scene::Root().Children())
            top->Show(false);
    };
    EXPECT_THAT(Tap("EMenu --tap 1", 200, clear), Contains(HasSubstr("leads out of")));
}

TEST_F(Tapping, FindsAStoreThatHasDrifted)
{
    // No step is needed: `plant` runs once even with 0 steps, and the changed field is found at
    // the end.
    EXPECT_THAT(Tap("EMenu --tap 1", 0, [](int) { BMUserInfo::State().WallPaperID = 99; }), Contains(HasSubstr("WallPaperID")));
}

TEST_F(Tapping, AResultThatTheArenaHasYetToCountIsNoDrift)
{
    EXPECT_THAT(Play("EMenu --press ArenaBtn --press Doors/arenaBtn --wait 2 --back --press Card4/opponentObj/matchBtn "
                     "--press btnStart --wait 20 --press pauseBtn --wait 1 --press Yes --wait 15 --compare"),
                testing::IsEmpty());
    // Proves that the presses really led into the fight; a run stuck in the menu could have no
    // findings either.
    EXPECT_EQ(Scene::Name(), "PvpPlay");
}

TEST_F(Tapping, SignsInAnewAlsoWhereAScreenWouldDoSoByItself)
{
    EXPECT_THAT(Play("PopupBoxHeartHeaterDungeonBuffSelect --wait 1 --refuse --press ConfirmBtn --sign-in --compare"),
                testing::IsEmpty());
}

TEST_F(Tapping, AScreenKeepsWhatItShowsDuringANewSignIn)
{
    EXPECT_THAT(Play("MenuSceneShopPrefabNew --wait 2 --sign-in --compare"), testing::IsEmpty());
}

TEST_F(Tapping, OfTwoTapsInAFrameNobodyReadsWhatTheFirstBringsAndTheSecondPays)
{
    EXPECT_THAT(Play("CommanderPrefab --press moveDetailBtn --wait 1 --row 12 levelUpBtn --wait 1 --press tabBGMBtn --wait 1 "
                     "--with tabInfoBtn --press 1108,622"),
                testing::IsEmpty());
    EXPECT_EQ(BMUserInfo::GetCommander(1)->Tier, 3);
}

TEST_F(Tapping, ItsStepsLeadToTheSameStateAgain)
{
    Tap("TagPvpPlay --tap 1", 40);
    // Must be read before the relaunch, which starts over from the state that the replay has to
    // rebuild.
    const std::string state = State();
    Relaunch();
    Files::Delete(Files::DataFolder() + "/bromworks/saveinfo.json"); // the switches that were left on
    Play(replay);
    EXPECT_EQ(State(), state);
}

} // namespace
