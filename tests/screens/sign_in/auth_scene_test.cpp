#include "account/auth.h"
#include "account/platform_accounts.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "engine/core/files.h"
#include "engine/platform/application.h"
#include "engine/platform/services/stand_in.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_match_server.h"
#include "net/session/session_popups.h"
#include "support/game_test.h"
#include "support/missing_pack.h"

using enum SceneType;
using testing::Contains, testing::HasSubstr, testing::IsEmpty, testing::Not;

namespace {

class SigningIn : public GameTest {
protected:
    SigningIn() : GameTest(std::nullopt) {}

    static std::string AuthFile() { return Files::DataFolder() + "/bromworks/auth.json"; }
    // Compares whole strings, looked up anew at each call, so a text with something filled in
    // isn't found this way; such checks use HasSubstr.
    static bool Shows(std::int32_t text) { return std::ranges::count(ShownTexts(), BMString::GetString(text)) > 0; }
    static bool IsInHub() { return BMScene::CurrentScene() == EMenu; }

    // From 1 on: the first child is the row that is copied.
    void ChooseGroup(std::size_t row)
    {
        Press("BtnSelectServer");
        // A failed ASSERT_TRUE returns from this helper alone, and the calling test goes on with
        // its next press.
        ASSERT_TRUE(SimulatedInput::Tap(Scene::Root().FindBelow("Groups")->Find("Content")->Children().at(row)));
        Settle();
    }

    // Past the questions that are asked once on a device.
    void OpenChoices()
    {
        // Both are set before the scene is entered. Without the terms a test would first have to
        // press BtnAgree, and a skipScenario of -1 means unanswered and brings up a question at
        // the start.
        BMAuth::Unsaved().Terms = 1;
        BMAuth::Unsaved().skipScenario = 0;
        Go(EAuth);
    }

    // Goes through the sign-in as a stored guest, with a fault after so many frames. False if he was in the hub before that.
    bool SignInUntilFault(int frames, const std::function<void()>& fault)
    {
        BMScene::LoadScene(EAuth, {.stack = false, .refresh = true});
        // The frames are counted from the end of the scene change, so the number measures the
        // sign-in and not the loading before it.
        while (BMScene::isMoveScene())
            Frames();
        // The tap is tried after every frame, so the start comes as soon as the button takes it.
        // If the hub opens during the 40th pass, 39 frames still bring the fault, while 40 return
        // false without one. With 0 the fault strikes at once.
        for (int frame = 0; frame < frames && !IsInHub(); ++frame) {
            Frames();
            SimulatedInput::TapNamed("TouchToStart");
        }
        const bool isOnTheWay = !IsInHub();
        if (isOnTheWay)
            fault();
        return isOnTheWay;
    }

    // Presses what he is offered, and never waits longer than he has to put up with.
    void PressOnToTheHub(const std::string& fault)
    {
        // 20 + 10 * 0.35 allows 23.5 between two taps that hit. A hit sets waited to 0, which the
        // loop's own step turns into 0.35. The limit of 12 presses ends a circle in which the same
        // offer keeps coming back.
        constexpr double Step = 0.35;
        constexpr double LongestWait = 20 + 10 * Step;
        double waited = 0;
        for (int presses = 0; !IsInHub(); waited += Step) {
            ASSERT_TRUE(waited < LongestWait && presses < 12) << fault << fmt::format(": {}", fmt::join(ShownTexts(), " | "));
            Frame::Step(Step);
            Frames(3);
            const auto pressesOn = {"Confirm", "BtnReconnect", "TouchToStart"};
            // any_of stops at the first button that can be tapped, so a round presses one at most,
            // and Confirm goes before the others.
            if (std::ranges::any_of(pressesOn, SimulatedInput::TapNamed))
                waited = 0, ++presses;
        }
    }
};

} // namespace

TEST_F(SigningIn, AGuestAgreesPicksAGroupAndFindsHisAccountAgainAfterALogOut)
{
    std::string log;
    // SetSink hands back the sink it replaces. Passing nullptr gets hold of the present one, so
    // that the lambda can forward to it and the end of the test can put it back before the locals
    // that the lambda refers to are gone.
    const Log::Sink problems = Log::SetSink(nullptr);
    Log::SetSink([&](Log::Level level, std::string_view line) { log += line, problems(level, line); });

    Go(EAuth);
    Press("BtnAgree");
    Press("GuestLogin");
    EXPECT_TRUE(Shows("servers.group.new"_text)) << "the recommended group";
    ChooseGroup(2);
    EXPECT_TRUE(Shows("servers.group.veteran"_text));
    Press("TouchToStart");
    PressBack();
    ASSERT_TRUE(IsInHub());
    EXPECT_EQ(BMAuth::State().skipScenario, -1) << "a question without an answer is asked again";
    Go(EAuth);
    Press("TouchToStart");
    Press("No");
    ASSERT_TRUE(IsInHub());
    EXPECT_EQ(BMAuth::State().skipScenario, 1);
    Refresh();
    ExpectStoreMatchesAccount();

    const std::int32_t account = BMUserInfo::State().AccountID;
    Go(EAuth);
    Press("BtnLogOutServer");
    Press("Yes");
    EXPECT_FALSE(BMAuth::IsSign());
    Press("GuestLogin");
    // Drops the requests sent so far, so that the check below covers the start alone.
    TakeRequests();
    Press("TouchToStart");
    EXPECT_TRUE(IsInHub());
    EXPECT_EQ(BMUserInfo::State().AccountID, account);
    EXPECT_THAT(TakeRequests(), Not(Contains("CreateAccountInfoReq")));

    Log::SetSink(problems);
    // Finding OnJoinServerComplete shows that the log was really caught; an empty one would
    // satisfy the second half by itself.
    EXPECT_THAT(log, testing::AllOf(HasSubstr("OnJoinServerComplete"), Not(HasSubstr(BMAuth::GetID()))));
}

TEST_F(SigningIn, QuickTapsOnAWayToSignInLeaveTheChoiceOfServer)
{
    OpenChoices();
    // The point is read once and kept, so the later taps hit whatever has come to lie there since.
    const auto point = SimulatedInput::PointOfNamed("GuestLogin");
    ASSERT_TRUE(point);
    for (int tap = 0; tap < 5; ++tap) {
        SimulatedInput::Tap(*point);
        Pass(0.3);
    }
    Settle();
    EXPECT_TRUE(IsShown("TouchToStart"));
    // After a pause the same point does start the game. That proves the five taps before were held
    // back and didn't just miss the button.
    Pass(0.5);
    SimulatedInput::Tap(*point);
    Settle();
    EXPECT_TRUE(IsInHub());
}

TEST_F(SigningIn, QuickTapsWhileTheServersAreAwaitedStart)
{
    OpenChoices();
    Press("GuestLogin");
    // The position has to be read while the button is shown, before the scene is loaded again with
    // slow servers.
    const auto point = SimulatedInput::PointOfNamed("TouchToStart");
    ASSERT_TRUE(point);
    BMScene::LoadScene(EAuth, {.stack = false, .refresh = true});
    while (BMScene::isMoveScene())
        Frames();
    servers.DelayReplies(1);
    EXPECT_TRUE(IsShown("Connecting"));
    // Eight taps 0.25 apart last 2, twice the delay of the replies, so some fall into the wait and
    // some after it.
    for (int tap = 0; tap < 8; ++tap) {
        SimulatedInput::Tap(*point);
        Pass(0.25);
    }
    Settle();
    EXPECT_TRUE(IsInHub());
}

TEST_F(SigningIn, APlatformThatRefusesOrIsClosedLeadsBackToTheChoices)
{
    BMAuth::GooglePlayServiceInitialize();
    OpenChoices();
    EXPECT_FALSE(Shows("signIn.facebook"_text)) << "its service has not started";
    for (const auto outcome : {ServiceOutcome::Refusal, ServiceOutcome::Closed}) {
        StandIn::For(Service::GameService).outcome = outcome;
        Press("GoogleConnect");
        EXPECT_TRUE(Shows(5392));
        Press("Confirm");
    }
    EXPECT_THAT(TakeRequests(), IsEmpty());
    EXPECT_TRUE(BMAuth::EmptyAuth()) << "the options would not offer its link";

    StandIn::For(Service::GameService).outcome = ServiceOutcome::Success;
    Press("GoogleConnect");
    Press("TouchToStart");
    ASSERT_TRUE(IsInHub());
    const std::int32_t account = BMUserInfo::State().AccountID;

    // Reads the stored state again in place of what the sign-in left in memory; the next start
    // must still reach the same account.
    BMAuth::LoadData();
    Go(EAuth);
    Press("TouchToStart");
    EXPECT_TRUE(IsInHub()) << "with the id that the file doesn't keep";
    EXPECT_EQ(BMUserInfo::State().AccountID, account);
}

// The platform's account lies in the group offered first and the guest's in another. When the
// platform signs in again, the group that the guest chose last must not decide, not even if the
// first question about the groups is refused.
TEST_F(SigningIn, WhoeverSignsInIsLedToTheGroupThatHoldsHisAccount)
{
    const auto logOut = [this] {
        Go(EAuth);
        Press("BtnLogOutServer");
        Press("Yes");
    };
    BMAuth::GooglePlayServiceInitialize();
    OpenChoices();
    Press("GoogleConnect");
    Press("TouchToStart");
    const std::int32_t account = BMUserInfo::State().AccountID;

    logOut();
    Press("GuestLogin");
    ChooseGroup(2);
    Press("TouchToStart");
    EXPECT_NE(BMUserInfo::State().AccountID, account);

    logOut();
    RefuseNext("GetServerGroupInfoReq");
    Press("GoogleConnect");
    Press("Confirm");
    Press("BtnReconnect");
    Press("TouchToStart");
    EXPECT_TRUE(IsInHub());
    EXPECT_EQ(BMUserInfo::State().AccountID, account);
}

TEST_F(SigningIn, AnotherNationBringsItsLanguageAndAFreshChoiceOfGroup)
{
    OpenChoices();
    Press("GuestLogin");
    Press("BtnSelectServer");
    Press("NationOpen");
    ASSERT_TRUE(SimulatedInput::Tap(Scene::Root().FindBelow("ContryParent")->Children().back()));
    Settle();
    Press("Yes");
    Pass(2.5);
    EXPECT_EQ(BMString::CurrentLanguage(), Language::Korean);
    // Shows looks the texts up in the new language, so these match only if the labels were written
    // anew. The check below finds placeholders left unfilled.
    EXPECT_TRUE(Shows("signIn.start"_text) && Shows("serverSelect.title"_text) && Shows("serverSelect.noAccount"_text));
    EXPECT_THAT(ShownTexts(), testing::Each(Not(HasSubstr("{0}"))));
    PressBack();
    Press("TouchToStart");
    EXPECT_TRUE(IsInHub());
}

TEST_F(SigningIn, WhereverTheLinkOrTheServerFailsThePlayerCanGoOn)
{
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"a cut link", [&] { servers.CutLinks(); }},
        {"silence", [&] { servers.DelayReplies(25); }},
        {"a restart", [&] { servers.Stop(), servers.Start(); }},
    };
    SignIn(PlayerKind::New);
    // The question about the stories must be answered already, because PressOnToTheHub presses
    // neither Yes nor No.
    BMAuth::SetSkipScenario(0, true);
    for (const auto& [name, fault] : faults) {
        // Moves the fault one frame later each round, until the hub is reached before it can
        // strike.
        for (int frames = 0; SignInUntilFault(frames, fault); ++frames) {
            // An ASSERT in the helper leaves only the helper; this wrapper ends the test as well,
            // at the first moment that fails.
            ASSERT_NO_FATAL_FAILURE(PressOnToTheHub(fmt::format("{} after {} frames", name, frames)));
            // Takes back the delay that the silence has set, or the next round would begin with
            // it.
            servers.DelayReplies(0);
            Settle();
        }
        Settle();
    }
}

TEST_F(SigningIn, OnePressStartsAlsoAfterMinutesInTheBackground)
{
    OpenChoices();
    Press("GuestLogin");
    servers.Stop(), servers.Start(); // the center server no longer knows the link
    Pass(3);
    // The delay of 1 keeps the start under way while the log-out is tapped at 0.5 and the popups
    // are counted at 0.9.
    servers.DelayReplies(1);
    EXPECT_TRUE(SimulatedInput::TapNamed("TouchToStart"));
    Pass(0.5);
    EXPECT_TRUE(SimulatedInput::TapNamed("BtnLogOutServer"));
    Pass(0.4);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << "he is on his way already";
    Pass(10);
    EXPECT_TRUE(IsInHub());
}

TEST_F(SigningIn, ARefusedStepIsToldAndCanBeTriedAgain)
{
    OpenChoices();
    servers.SetReachable(false);
    Press("GuestLogin");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can’t be reached")));
    Press("Confirm");
    servers.SetReachable(true);
    RefuseNext("GetServerGroupInfoReq");
    Press("BtnReconnect");
    Press("Confirm");
    Press("BtnReconnect");
    for (const char* request : {"CreateAccountInfoReq", "GetConnectGameServerInfoReq"}) {
        RefuseNext(request);
        Press("TouchToStart");
        EXPECT_TRUE(Shows(SessionPopups::GameServerUnavailableText)) << request;
        Press("Confirm");
    }
    // A refused login needs BtnReconnect before the next start, whereas after the two requests
    // above TouchToStart works again at once.
    RefuseNext("LogInReq");
    Press("TouchToStart");
    Press("Confirm");
    Press("BtnReconnect");
    Press("TouchToStart");
    EXPECT_TRUE(IsInHub() && !Application::IsQuitting());
}

TEST_F(SigningIn, ALoginThatComesAfterAllLeavesWhoChoosesAnotherServerAtHisChoice)
{
    OpenChoices();
    Press("GuestLogin");
    servers.gate = [this](const Server::CallInfo& call) -> std::optional<std::int32_t> {
        // Only the login begins the delay, so the steps before it are answered promptly. Its reply
        // is due after 25: the player opens the choice of server at 22, and the 10 that follow let
        // the login arrive while he is choosing.
        if (call.name == std::string_view("LogInReq"))
            servers.DelayReplies(25);
        return std::nullopt;
    };
    EXPECT_TRUE(SimulatedInput::TapNamed("TouchToStart"));
    Pass(22);
    Press("BtnSelectServer");
    Pass(10);
    EXPECT_FALSE(IsInHub());
    EXPECT_TRUE(IsOpen("PopupBoxSelectServer"_popup));
}

// A login whose hub can't be opened leaves the player at the sign-in, with all that it has brought.
TEST_F(SigningIn, WhoChangesTheServerAfterALoginTakesNothingAlong)
{
    OpenChoices();
    Press("GuestLogin");
    ChooseGroup(2);
    // Without the hub's pack the login succeeds but the scene can't open, so the account of the
    // first group is loaded while the player is still at the sign-in.
    WithoutPackOf(EMenu, [this] {
        Press("TouchToStart");
        Press("Confirm");
    });
    const std::int32_t account = BMUserInfo::State().AccountID;

    ChooseGroup(1);
    Press("TouchToStart");
    ASSERT_TRUE(IsInHub());
    EXPECT_NE(BMUserInfo::State().AccountID, account);
    // Anything left over from the first account would make the store differ from the server's.
    Refresh();
    ExpectStoreMatchesAccount();
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr(BMScene::GetSceneAssetBundleName(EMenu))));

    auto& rooms = BRNetMatchServer::Instance();
    rooms.Connect();
    Settle();
    ASSERT_EQ(rooms.GetConnectedState(), IsConnectedState::OK);
    Go(EAuth);
    EXPECT_NE(rooms.GetConnectedState(), IsConnectedState::OK) << "they would take the next player for this one";
}

TEST_F(SigningIn, WhoClosedTheQuestionAboutTheStoriesIsAskedAgainWhenHeStartsAnew)
{
    OpenChoices();
    // Overrides the answer that OpenChoices has given, so that the question comes up.
    BMAuth::Unsaved().skipScenario = -1;
    Press("GuestLogin");
    WithoutPackOf(EMenu, [this] {
        Press("TouchToStart");
        PressBack();
        Press("Confirm");
    });
    Press("BtnReconnect");
    Press("TouchToStart");
    Press("Yes");
    EXPECT_TRUE(IsInHub());
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr(BMScene::GetSceneAssetBundleName(EMenu))));
}

TEST_F(SigningIn, ALessonThatBeginsThereIsReconnectedLikeAnyScreen)
{
    servers.PlayTutorials();
    OpenChoices();
    Press("GuestLogin");
    Press("TouchToStart");
    EXPECT_TRUE(BMScene::inTutorialScene());
    TakeRequests();
    // Logs in again from within the tutorial; the request must go out there, too.
    Session().LogInAnew();
    Settle();
    EXPECT_THAT(TakeRequests(), Contains("LogInReq"));
}

TEST_F(SigningIn, NoGuestIsMadeSilentlyOverALostOneOrWithoutBeingSaved)
{
    // The mere presence of this file, empty as it is, makes the guest login ask first.
    Files::Write(AuthFile() + ".unreadable", "");
    OpenChoices();
    Press("GuestLogin");
    EXPECT_TRUE(Shows("signIn.newGuest"_text));
    Press("No");

    // A folder with something in it takes the path auth.json.new, and with that the guest can't be
    // saved. He must then be given up altogether: no stored sign-in and no request to the servers.
    Files::CreateFolder(AuthFile() + ".new/in the way");
    Press("GuestLogin");
    Press("Yes");
    EXPECT_TRUE(Shows("signIn.guestNotSaved"_text));
    Press("Confirm");
    EXPECT_TRUE(BMAuth::EmptyAuth());
    EXPECT_THAT(TakeRequests(), IsEmpty());

    Files::Delete(AuthFile() + ".new");
    Press("GuestLogin");
    Press("Yes");
    EXPECT_TRUE(Shows("signIn.start"_text));
}
