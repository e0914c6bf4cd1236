/*
 * Runs whole logins and reconnections of the real session against a scripted center and game
 * server joined to it by in-memory networks. The center names the game server's address, the game
 * server answers a login with six replies, and a test can make one chosen answer fail. Messages
 * move only while frames run, so the tests step frames or shift the server's clock and then look
 * at the popups, the requests sent and the "login" entries in the trace. The last two tests use
 * the complete sample servers instead.
 */
#include "account/auth.h"
#include "base/enums/auth_type.h"
#include "base/enums/scene_type.h"
#include "base/records/all.h"
#include "base/settings.h"
#include "data/player/br_local_data.h"
#include "data/player/local_settings.h"
#include "data/player/offers/gacha_event.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/player/social/mail.h"
#include "engine/core/text.h"
#include "engine/platform/application.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/protocol/center_server_c2s_stub.h"
#include "net/protocol/center_server_s2c_proxy.h"
#include "net/protocol/game/heroes.h"
#include "net/protocol/game/login.h"
#include "net/protocol/game/server_info.h"
#include "net/protocol/game/session.h"
#include "net/protocol/game_server_c2s_common.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/game_server_c2s_stub.h"
#include "net/protocol/game_server_s2c_common.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/session/br_net_center_server.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "net/transport/dialer.h"
#include "net/transport/message.h"
#include "sample/server/content_server.h"
#include "sample/server/memory_network.h"
#include "sample/server/protocol_server.h"
#include "support/game_test.h"
#include "support/popup_test.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

namespace {

namespace Replies = GameServerS2C::Common;
namespace Requests = GameServerC2S::Common;

constexpr auto Reliable = RmiContext::Reliable;
constexpr std::int32_t CenterPort = 1, GamePort = 2, Account = 77;

// A signed-in guest, and a center and a game server that play their part of a login.
class Login : public PopupTest {
protected:
    // What a server does in place of its next answer.
    enum class Fault { None, Silence, Cut, Close };

    Login()
    {
        Settings::Current().bromserverInfo = {.isReal = false, .testServer2 = "center", .testPort2 = CenterPort};
        BMAuth::GuestLoginSign();
        BMAuth::SetCurrentAuth(AuthType::GuestAuth);
        BMAuth::Unsaved().selectServerGroup = BRServerGroupInfo().GroupID; // as the sign-in has chosen
        // The port alone decides which network a connection goes to: the center's port leads to
        // the center, any other to the game server.
        CurrentDialer() = [this](const ServerAddress& to) { return (to.port == CenterPort ? toCenter : toGame).Dial()(to); };
        // Deliveries are tied to the frame, so nothing arrives between frames unless a test calls
        // Deliver itself.
        Frame::Add(Frame::Phase::Input, [this] { toCenter.Deliver(), toGame.Deliver(); });
        ScriptCenter();
        // A stub's function returns true to say that it took the request, even where a fault keeps
        // it from answering.
        game.stub.LogInReq = [this](auto&&...) { return AnswerLogin(), true; };
        game.stub.TotalUnitPowerInfoReq = Ignore;
        game.stub.NewChangeChatChannelReq = Ignore;
        game.stub.CheckServerInfoReq = Ignore;
        game.stub.CheckEventInfoReq = Ignore;
        game.stub.ClientPlayCheckLogReq = Ignore;
        GameServer::OnLogin().Subscribe(&lifetime, [this](std::int32_t error) { trace(fmt::format("login:{}", error)); });
        // The listener that was there before is kept and still told, since replacing it outright
        // would hide the requests from whoever had set it.
        session.proxy->OnRequestSent = [this, told = session.proxy->OnRequestSent](std::int32_t id) {
            sent.push_back(id);
            told(id);
        };
    }

    // Apart from the constructor so that a test that has replaced these answers can restore them.
    // Accounts and error codes are looked up when a request comes, which lets a test change them
    // between two logins.
    void ScriptCenter()
    {
        center.stub.GetServerGroupInfoReq = [this](auto&&...) {
            const auto group = Ref<BRServerGroupInfo>::Of({.CenterServerIp = "center", .CenterServerPort = CenterPort});
            if (MayAnswer(center))
                center.Reply().GetServerGroupInfoAck(0, {group}, accounts);
            return true;
        };
        center.stub.GetConnectGameServerInfoReq = [this](std::int32_t) {
            if (MayAnswer(center))
                center.Reply().GetConnectGameServerInfoAck(addressError, "game", GamePort);
            return true;
        };
    }

    void AnswerLogin()
    {
        // MayAnswer is asked before each of the six replies, so a fault can strike between any two
        // of them. The range is tested first, so nothing is counted once the sixth has gone out. A
        // refused login ends with its first reply.
        for (std::int32_t id = Replies::Rmi_LogInAck01; id <= Replies::Rmi_LogInAck06 && MayAnswer(game); ++id) {
            Send(id, loginError);
            if (loginError != 0)
                return;
        }
    }

    // All that follows the first number reads as zeros.
    void Send(std::int32_t id, std::int32_t first)
    {
        Message message;
        message.Write(first);
        game.Reply().RmiSend(Reliable, id, message);
    }

    bool MayAnswer(CallServer& server)
    {
        // The counter runs only while a fault is set. With 2, two answers pass and the third is
        // struck.
        if (fault == Fault::None || answersBeforeFault-- > 0)
            return true;
        // A cut link may still be resumed, whereas a closed one is over for good.
        if (fault == Fault::Cut)
            server.Drop(server.Caller());
        if (fault == Fault::Close)
            server.Close(server.Caller());
        // A fault strikes once, so the session's next attempt finds a server that answers again.
        fault = Fault::None;
        return false;
    }

    void SignIn()
    {
        // The address is set directly, so this first login doesn't involve the center;
        // reconnections do.
        session.hostname = "game";
        session.port = GamePort;
        session.InitGameServerObject();
        session.Connect();
        Frames(25);
    }

    // The session's limits go by the server's clock.
    static void Skip(double seconds)
    {
        // Moves the clock without running the time in between, so a limit of many minutes costs
        // only the 40 frames in which the session notices it.
        BMUserInfo::SetCurrentTime(BMUserInfo::GetTime().AddSeconds(seconds));
        Frames(40);
    }

    static bool IsOpen(EPopupboxType type) { return BMPopupBox::CheckPopupBox(type); }

    // Fits a request of any signature: it is accepted, and no reply ever comes.
    static constexpr auto Ignore = [](auto&&...) { return true; };

    BRNetGameServer& session = BRNetGameServer::Instance();
    ProtocolServer<CenterServerC2S::Stub, CenterServerS2C::Proxy> center;
    ProtocolServer<GameServerC2S::Stub, GameServerS2C::Proxy> game;
    // Declared after the servers so that it is destroyed before them, as its callback hands them
    // the sockets.
    MemoryNetwork toCenter{[this](auto socket) { center.Accept(std::move(socket)); }};
    MemoryNetwork toGame{[this](auto socket) { game.Accept(std::move(socket)); }};

    std::vector<Ref<BRAccountInfo>> accounts{Ref<BRAccountInfo>::Of({.AccountID = Account})};
    std::int32_t addressError = 0;
    std::int32_t loginError = 0;
    Fault fault = Fault::None;
    // Center answers and login replies share this one count.
    int answersBeforeFault = 0;
    std::vector<std::int32_t> sent;
};

using LiveSession = GameTest;

} // namespace

TEST_F(Login, DeferredRequestsWaitForTheLoginAndThenGoInTheirOrder)
{
    // Not a usable channel. The session settles on 1 and tells the server, without waiting for a
    // reply.
    BMAuth::Unsaved().chatChannelID = -3;
    // Asked for in the opposite order to the one in which they must go out after the login.
    session.CheckEventInfoReq();
    session.CheckServerInfoReq();
    GameServer::OnLogin().First().Subscribe(&lifetime, [&] {
        EXPECT_EQ(sent.at(0), Requests::Rmi_LogInReq);
        // Drops the login's own request, so that only what follows it is compared below.
        sent.clear();
        SampleWorld::AddPlayer(); // the scripted login has no heroes
    });
    SignIn();
    EXPECT_EQ(trace.Take(), "login:0");
    std::erase(sent, Requests::Rmi_ClientPlayCheckLogReq); // the store's complaint that it has no products
    EXPECT_THAT(sent, ElementsAre(Requests::Rmi_CheckServerInfoReq, Requests::Rmi_TotalUnitPowerInfoReq,
                                  Requests::Rmi_CheckEventInfoReq, Requests::Rmi_NewChangeChatChannelReq));
    EXPECT_EQ(BMAuth::State().chatChannelID, 1);

    // This refusal leads to a new login of its own accord, with no popup for the player.
    Send(Replies::Rmi_CheckEventInfoAck, -7);
    Frames(15);
    EXPECT_EQ(trace.Take(), "login:0") << "a server that has forgotten the player";
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
}

TEST_F(Login, EachRefusalHasItsOwnEnd)
{
    // A row without a popup expects none to open, and isLogged says whether a log request follows
    // the login request. The row that ends the program comes last, as nothing here takes the
    // quitting back.
    const struct {
        std::int32_t error;
        std::optional<EPopupboxType> popup;
        bool isLogged;
        const char* published;
    } cases[] = {
        {-564, {}, true, ""},
        {-1, "PopupboxConfirm"_popup, true, "login:-1"},
        {-416, "PopupBoxPatchForceUpdate"_popup, false, ""},
        {-909, "PopupboxConfirm"_popup, false, ""},
    };
    for (const auto& [error, popup, isLogged, published] : cases) {
        SCOPED_TRACE(error);
        loginError = error;
        sent.clear();
        SignIn();
        EXPECT_EQ(trace.Take(), published);
        EXPECT_EQ(sent.back(), isLogged ? Requests::Rmi_ClientPlayCheckLogReq : Requests::Rmi_LogInReq);
        ASSERT_EQ(BMPopupBox::GetCountActivePopupbox(), int(popup.has_value()));
        EXPECT_TRUE(!popup || IsOpen(*popup));
        // Closed so that the next case counts from zero. For -909 this also comes before the check
        // that the program is quitting.
        BMPopupBox::ClosePopupBox(popup.value_or("PopupboxConfirm"_popup));
        EXPECT_EQ(Application::IsQuitting(), error == -909);
    }
}

TEST_F(Login, AContentServerThatFallsSilentHoldsNobodyBack)
{
    Settings& settings = Settings::Current();
    // The dots are taken out of the version, so 1.2.3 would ask for real_patchinfo123.json.
    const std::string list = "/aldervane/patchinfo/real_patchinfo" + Replace(settings.version, ".", "") + ".json";
    ContentServer content("no folder");
    content.Put(list, "{}");
    // The list exists, but its answer stalls, which is a different case from a missing file or a
    // refused connection.
    content.Inject(list, ContentServer::Fault::Stall);
    content.KeepRequests();
    settings.contentHost = content.Address();
    settings.bromserverInfo.isReal = true;
    SignIn();
    // Waits until the request has arrived, so that the missing login below is due to the stall and
    // not to a slow start.
    EXPECT_TRUE(PassUntil([&] { return !content.Requests().empty(); }));
    EXPECT_EQ(trace.Take(), "");
    Pass(10);
    EXPECT_EQ(trace.Take(), "login:0");
    // The settings are shared beyond this test, so the change is undone.
    settings.bromserverInfo.isReal = false;
}

TEST_F(Login, ALinkThatResumesShowsOnlyItsOwnWaitPopupAndNeedsNoLogin)
{
    SignIn();
    trace.Take();
    // These servers never answer what follows a login.
    for (const std::int32_t request : sent)
        session.proxy->OnRequestLost(request);
    // The same kind of popup as the link's own, so only its number can tell which of the two must
    // stay open.
    const std::int32_t purchase = BMPopupBox::ShowPopupBox(Ref<PBNetWait>::Make());
    toGame.isReachable = false;
    game.Drop(game.Caller());
    Pass(1);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 2);
    const auto wait = BMPopupBox::FrontPopup();
    const std::int32_t later = BMPopupBox::ShowPopupBox(Ref<PBConfirm>::Make());
    Pass(0.5);
    EXPECT_EQ(BMPopupBox::FrontPopup(), wait) << "it holds the player back from all others";
    BMPopupBox::ClosePopupBox(later);

    toGame.isReachable = true;
    Pass(2);
    // The link has closed the popup that it opened, and the purchase's is left. The empty trace
    // shows that no login was needed.
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    EXPECT_TRUE(BMPopupBox::CheckPopupBox(purchase));
    EXPECT_EQ(trace.Take(), "");
}

TEST_F(Login, AReplyThatTheLinkHasLostOrThatNeverComesBringsANewLogin)
{
    SignIn();
    for (const bool isCut : {true, false}) {
        trace.Take();
        GameServer::UnitLevelUpReq(1);
        Frames(2);
        if (isCut)
            game.Drop(game.Caller());
        // A cut is noticed soon after the link is back. Without one, only the limit of about 20
        // seconds for an unanswered request can tell, so the wait goes just beyond it.
        Pass(isCut ? 3 : 21);
        EXPECT_EQ(trace.Take(), "login:0") << isCut;
    }
}

TEST_F(Login, ALinkThatStaysDownIsGivenUpAtTheLimitOfItsServers)
{
    SignIn();
    for (const bool isGlobal : {true, false}) {
        Settings::Current().bromserverInfo.isReal = !isGlobal;
        toGame.isReachable = false;
        game.Drop(game.Caller());
        // Lets the session notice the loss first, so that its wait begins before the clock is
        // moved.
        Frames(5);
        // The limits lie near 900 seconds for the global servers and near 15 for the others. The
        // skip stops just short of them, and the two seconds that follow go past.
        Skip(isGlobal ? 898 : 13);
        EXPECT_FALSE(session.reconnectServer);
        Pass(2);
        EXPECT_TRUE(session.reconnectServer);

        // Restored before the link is given back, since the reconnection goes through the scripted
        // center at the test address.
        Settings::Current().bromserverInfo.isReal = false;
        toGame.isReachable = true;
        Skip(20);
        EXPECT_FALSE(session.reconnectServer);
    }
}

TEST_F(Login, ALinkThatTheServerHasClosedIsNotWaitedForAsOneThatMayResume)
{
    SignIn();
    trace.Take();
    session.isConnectServer = false; // as when the pump hears of the close before the watchdog does
    game.Close(game.Caller());
    Frames(5);
    // With these settings a link that might resume would be given about 900 seconds. A closed one
    // is replaced after about 15, so 13 bring nothing yet and 3 more bring the login.
    Skip(13);
    EXPECT_EQ(trace.Take(), "");
    Skip(3);
    EXPECT_EQ(trace.Take(), "login:0");
}

TEST_F(Login, AReconnectionGetsThroughWhicheverOfItsAnswersFails)
{
    SignIn();
    // Two answers from the center and six login replies. With three kinds of fault that makes 24
    // rounds.
    constexpr int Answers = 2 + 6;
    for (const Fault kind : {Fault::Silence, Fault::Cut, Fault::Close})
        for (int answer = 0; answer < Answers; ++answer) {
            SCOPED_TRACE(fmt::format("fault {} at answer {}", int(kind), answer));
            trace.Take();
            fault = kind;
            // At 3, for example, both center answers and the first login reply pass, and the
            // second login reply is struck.
            answersBeforeFault = answer;
            game.Close(game.Caller());
            Frames(40);
            EXPECT_TRUE(IsOpen("PopupboxNetWait"_popup));

            sent.clear();
            // Long enough for the stalled attempt to be given up and for the next one, which meets
            // no fault, to finish.
            Skip(20);
            EXPECT_EQ(trace.Take(), "login:0");
            EXPECT_THAT(sent, Contains(Requests::Rmi_CheckServerInfoReq));
            EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
        }
    EXPECT_EQ(BMUserInfo::State().AccountID, Account);
    // Each attempt uses a center connection of its own, and none may be left in the scene after
    // all these rounds.
    EXPECT_THAT(Scene::Root().GetAllBelow<BRNetCenterServer>(), IsEmpty());
}

TEST_F(Login, AReconnectionGoesOnWhileAnswersComeSlowlyAndAfterTheProgramHasSlept)
{
    SignIn();
    trace.Take();
    // Both requests are left open so that the test can send their answers by hand at its own pace.
    center.stub.GetConnectGameServerInfoReq = Ignore;
    game.stub.LogInReq = Ignore;
    sent.clear();
    game.Close(game.Caller());
    Frames(40);
    // Seven such waits add up to 105 seconds, far more than an attempt may stay silent. The limit
    // must therefore count from the latest answer and not from the start.
    Skip(15);
    center.Reply().GetConnectGameServerInfoAck(0, "game", GamePort);
    Frames(40);
    for (std::int32_t id = Replies::Rmi_LogInAck01; id <= Replies::Rmi_LogInAck06; ++id) {
        Skip(15);
        Send(id, 0);
        Frames(2);
    }
    Frames(10);
    EXPECT_EQ(trace.Take(), "login:0");
    // A single login request shows that the slow attempt was carried through and not begun again.
    EXPECT_EQ(std::ranges::count(sent, Requests::Rmi_LogInReq), 1);

    ScriptCenter();
    game.stub.LogInReq = [this](auto&&...) { return AnswerLogin(), true; };
    fault = Fault::Silence;
    game.Close(game.Caller());
    Frames(40);
    Application::Handle({.kind = WindowEvent::Kind::Paused});
    // By the clock the wait is long over when the program resumes, but the time asleep must not be
    // held against the servers.
    BMUserInfo::SetCurrentTime(BMUserInfo::GetTime().AddSeconds(60));
    Application::Handle({.kind = WindowEvent::Kind::Resumed});
    Frames(2);
    EXPECT_FALSE(IsOpen("PopupboxConfirm"_popup)) << "no server is to blame";
    Frames(40);
    EXPECT_EQ(trace.Take(), "login:0");
}

TEST_F(Login, AMessageAboutTheServersIsNeverCoveredAndGoesWhenTheyAreBack)
{
    SignIn();
    toCenter.isReachable = false;
    game.Close(game.Caller());
    // Each round outlasts one attempt. The message must stay the only popup, with no wait popup
    // from a later attempt on top of it.
    for (int round = 0; round < 3; ++round)
        Skip(21);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can’t be reached")));
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);

    Tap("Confirm");
    Pass(1);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("can’t be reached"))) << "it has tried again";

    toCenter.isReachable = true;
    Skip(21);
    // One entry from the first sign-in, which hasn't been taken from the trace, and one from the
    // reconnection.
    EXPECT_EQ(trace.Take(), "login:0 login:0");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_FALSE(Application::IsQuitting());

    // The center can now be reached but refuses to give the address, which has a message of its
    // own. The refused online check is what starts the reconnection.
    addressError = 5;
    Send(Replies::Rmi_UserOnlineCheckAck, 5);
    Pass(1);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("isn’t answering")));
    addressError = 0;
    Tap("Confirm");
    Pass(1);
    EXPECT_EQ(trace.Take(), "login:0");
}

TEST_F(Login, AClockThatIsSetBackHoldsNoReconnectionUp)
{
    SignIn();
    trace.Take();
    toCenter.isReachable = false;
    game.Close(game.Caller());
    Frames(40);
    // A wait measured only against its old starting time would now last an hour longer.
    Skip(-3600);
    toCenter.isReachable = true;
    Skip(21);
    EXPECT_EQ(trace.Take(), "login:0");
}

TEST_F(Login, AReconnectionWithoutAnAccountLeadsToTheSignIn)
{
    SignIn();
    accounts.clear();
    game.Close(game.Caller());
    // The center answers without an account, so there is nobody to log in and the session must
    // come to rest.
    ASSERT_TRUE(PassUntil([] { return BMScene::CurrentScene() == SceneType::EAuth; }));
    EXPECT_FALSE(session.reconnectServer || session.client);
}

// He has one in another group, with which the screen on show must not go on.
TEST_F(Login, APlayerWhoseGroupIsGoneIsNotSignedInToAnotherAccountWhilePlaying)
{
    SignIn();
    // The center's only group keeps the default number, so group 4 isn't in its answer, though an
    // account is.
    BMAuth::Unsaved().selectServerGroup = 4;
    game.Close(game.Caller());
    EXPECT_TRUE(PassUntil([] { return BMScene::CurrentScene() == SceneType::EAuth; }));
}

TEST_F(Login, AKickShowsItsNoticeAndEndsAllTraffic)
{
    SignIn();
    // The server's clock runs nine days ahead of the player's. The time left must come from the
    // two dates in the notice: 72 hours and 5.5 minutes, shown as "72h 5m".
    const DateTime now = BMUserInfo::GetTime().AddDays(9);
    game.Reply().UserKickNot("Banned", now.AddHours(72).AddMinutes(5.5), now);
    game.Close(game.Caller());
    toGame.Deliver(); // both before the next frame, as for a game in the background
    toGame.Deliver();
    Frames(5);
    EXPECT_THAT(ShownTexts(), testing::AllOf(Contains("Banned"), Contains(HasSubstr("72h 5m"))));

    session.ConnectCenterServer();
    // Longer than even the 900 seconds of the global servers, so no limit can start the traffic
    // again.
    Skip(1000);
    EXPECT_FALSE(session.client || session.reconnectServer);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    Tap("ConfirmBtn");
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(Login, ARefusedCreationOfAnAccountAsksForNoGameServer)
{
    BRNetCenterServer& own = *Scene::Root().AddChild("Center")->Add<BRNetCenterServer>();
    own.ConnectGameServerInfoAck().Subscribe(&lifetime, [&](std::int32_t error) { trace(error); });
    own.Connect();
    Frames(5);
    // The refusal comes first, while the account and the port are still unset. The success then
    // shows both being taken over, which needs the center's address answer as well.
    for (const std::int32_t error : {5, 0}) {
        center.Reply().CreateAccountInfoAck(error, accounts[0]);
        Frames(5);
        EXPECT_EQ(trace.Take(), std::to_string(error));
        EXPECT_EQ(BMUserInfo::State().AccountID == Account && session.port == GamePort, error == 0);
    }
}

TEST_F(LiveSession, FindsItsWayBackToServersThatWereKilledAndAreStartedAgain)
{
    int logins = 0;
    GameServer::OnLogin().Subscribe(&lifetime, [&] { ++logins; });
    servers.Stop();
    // Time for the loss to be noticed and shown, with no server to come back to yet.
    Pass(18);
    EXPECT_GT(BMPopupBox::GetCountActivePopupbox(), 0);

    servers.Start();
    Pass(22);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(LiveSession, ARequestThatIsNeverAnsweredEndsInANewLogin)
{
    int logins = 0;
    GameServer::OnLogin().Subscribe(&lifetime, [&] { ++logins; });
    Trace trace;
    RequestGuard guard;
    const auto ask = [&](double delay) {
        servers.DelayReplies(delay);
        // The guard must accept the request, which also proves that the previous one has ended.
        ASSERT_TRUE(
            guard.Send(&lifetime, [] { GameServer::CheckServerInfoReq(); }, trace.Noting("answered"), trace.Noting("failed")));
    };

    ask(19);
    // One frame of 600 seconds must not count as waiting, or the reply, which comes after 19,
    // would be given up.
    Frame::Step(600); // asleep in the background
    Pass(25);
    EXPECT_EQ(trace.Take(), "answered");
    EXPECT_EQ(logins, 0);

    // The lost reply may have told of a deletion. No screen has saved the settings yet.
    BMUserInfo::AddPost(Ref<BRPostInfo>::Of({.UID = 987654}));
    // These entries exist only on the player's side. The new login must replace the lists and not
    // add to them, or the last check finds entries that the account lacks.
    BMUserInfo::AddMission(Ref<BRMissionInfo>::Of({.ID = 987654}));
    BMUserInfo::AddShopGoods(Ref<BRShopGoods>::Of({.GoodsUID = 987654}));
    BMUserInfo::AddGachaEventReward(Ref<BRGachaEventReward>::Of({987654, Ref<BRResourceInfo>::Make()}));
    // Kept only on the player's side, so unlike the lists it has to survive the new login.
    BMUserInfo::SetContentsLocalDataSpeed(ContentsType::HardDungeon, true);
    ask(22);
    // The limit lies near 20 seconds: the request is still awaited at 19.5 and has failed a second
    // later, before its reply is due at 22.
    Pass(19.5);
    EXPECT_TRUE(guard.IsBusy());
    Pass(1);
    EXPECT_EQ(trace.Take(), "failed");
    EXPECT_TRUE(BMPopupBox::CheckPopupBox("PopupboxNetWait"_popup));
    Pass(3);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_TRUE(BMUserInfo::GetContentsSpeedState(ContentsType::HardDungeon));
    ExpectStoreMatchesAccount();
}
