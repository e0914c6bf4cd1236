/*
 * Opens raw connections beside the player's own session and checks how the sample servers answer
 * logins, linked ids, coupons and match claims on them. A test sends requests through the proxy of
 * an `Other`, whose stub keeps the first number of each message, and then compares the list that
 * CodesOf takes once the servers have replied. What has become of accounts and guilds is read
 * inside servers.Run. The player's own session shows the other side: texts, requests sent again
 * and refusals.
 */
#include "account/auth.h"
#include "base/enums/auth_type.h"
#include "framework/popups/bm_popup_box.h"
#include "net/protocol/center_server_c2s_proxy.h"
#include "net/protocol/game/events.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/match_server_c2s_proxy.h"
#include "net/protocol/rmi_stub.h"
#include "net/session/br_net_center_server.h"
#include "net/transport/message.h"
#include "net/transport/net_client.h"
#include "sample/server/core/devices.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "sample/server/match/arena_rooms.h"
#include "server/call_table.h"
#include "support/game_test.h"

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::SizeIs;

namespace Server {

namespace {

constexpr auto Reliable = RmiContext::Reliable;
constexpr std::int32_t Guest = ToInt(AuthType::GuestAuth), Google = ToInt(AuthType::GoogleAuth);

// A connection beside the player's, which keeps the messages that it gets.
template<class Proxy> struct Other final : RmiStub {
    explicit Other(Service service)
    {
        client.AttachProxy(proxy);
        client.AttachStub(*this);
        const auto ignore = [](ErrorType) {};
        client.Connect(
            {.port = SampleServers::CenterPort + ToInt(service), .OnJoinServerComplete = ignore, .OnLeaveServer = ignore});
        EveryFrame().Subscribe(&lifetime, [this] { client.FrameMove(); });
    }

    // Reads no further than the first number and reports each message as handled, so a refusal
    // shows as its code and a full login as a count of messages.
    bool ProcessReceivedMessage(Message& message) override
    {
        codes.push_back(message.Read<std::int32_t>());
        return true;
    }

    Proxy proxy;
    CNetClient client;
    std::vector<std::int32_t> codes; // the first number of each
    // Declared last and so destroyed first, before the client that the frame callback uses.
    Owner lifetime;
};

class ServerAccounts : public GameTest {
protected:
    template<class Proxy> std::vector<std::int32_t> CodesOf(Other<Proxy>& other)
    {
        servers.AwaitReplies();
        // The exchange leaves the list empty, so each call tells just what came since the last
        // one.
        return std::exchange(other.codes, {});
    }

    std::vector<std::int32_t> LogIn(Other<GameServerC2S::Proxy>& other, const Device& device, std::int32_t accountID)
    {
        other.proxy.LogInReq(device.id, accountID, device.authType, 0, "", "", 0, 0, 0, 0);
        return CodesOf(other);
    }

    // For requests sent by the player's own session, whose replies no `Other` sees.
    std::int32_t Answered()
    {
        servers.AwaitReplies();
        return TakeRefusal();
    }

    const Device own{BMAuth::GetID(), Guest};
    const std::int32_t ownID = State().AccountID;
};

TEST_F(ServerAccounts, OnlyTheAccountsDeviceLogsInAndASecondLoginEndsTheFirst)
{
    Other<GameServerC2S::Proxy> other(Service::Game);
    // An unknown id, the right id under the wrong kind of login, and the right device with a
    // neighbour's account all fail alike.
    EXPECT_THAT(LogIn(other, {"a stranger", Guest}, ownID), ElementsAre(NotOwned));
    EXPECT_THAT(LogIn(other, {own.id, Google}, ownID), ElementsAre(NotOwned));
    EXPECT_THAT(LogIn(other, own, NeighbourIDs().front()), ElementsAre(NotOwned));
    // Three refusals must leave the connection signed out and the player's own session
    // undisturbed.
    other.proxy.CouponRewardReq("WELCOME");
    EXPECT_THAT(CodesOf(other), ElementsAre(NotSignedIn));
    EXPECT_FALSE(BRNetCenterServer::userKick());

    EXPECT_THAT(LogIn(other, own, ownID), SizeIs(6));
    // Gives the player's client the frames in which it learns of the second login and shows the
    // text.
    Pass(1);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("another device")));
    EXPECT_THAT(LogIn(other, own, ownID), SizeIs(6)) << "the same connection is no second one";
}

TEST_F(ServerAccounts, ACreationThatIsRepeatedMakesNoSecondAccount)
{
    Other<CenterServerC2S::Proxy> center(Service::Center);
    for (const std::int32_t group : {1, 1, 77, 2})
        center.proxy.CreateAccountInfoReq(own.id, Guest, "", group);
    center.proxy.CreateAccountInfoReq(std::string(100'000, 'x'), Guest, "", 1);
    EXPECT_THAT(CodesOf(center), ElementsAre(0, 0, 0, 0, NotAllowed));
    // Four accepted creations leave just two cards beyond the neighbours', and the overlong id
    // adds none.
    servers.Run([&] { EXPECT_THAT(All<Card>(), SizeIs(NeighbourCount + 2)); });
}

TEST_F(ServerAccounts, ALinkedIdLeadsToTheAccountUntilItIsWithdrawn)
{
    Other<GameServerC2S::Proxy> other(Service::Game);
    Other<CenterServerC2S::Proxy> center(Service::Center);
    // Gives the id an account of its own first, so that linking it below is refused with -9004.
    center.proxy.CreateAccountInfoReq("taken", Google, "", ToInt(PlayerKind::Veteran));
    LogIn(other, own, ownID);

    other.proxy.AddUserDeviceReq("taken", Google);
    other.proxy.WithdrawGoogleDeviceReq("taken");
    other.proxy.AddUserDeviceReq("free", Google);
    // The first device may go while "free" still leads to the account, which therefore keeps its
    // guild for now.
    other.proxy.WithdrawUserDeviceReq(own.id, Guest);
    EXPECT_THAT(CodesOf(other), ElementsAre(-9004, NotOwned, 0, 0));
    EXPECT_THAT(LogIn(other, {"free", Google}, ownID), SizeIs(6));
    EXPECT_THAT(LogIn(other, own, ownID), ElementsAre(NotOwned));

    // Once nothing leads to it any more, its place in the guild and its name are others'.
    servers.Run([this] { EXPECT_TRUE(MemberOf(*GuildOf(ownID), ownID)->IsGuildMaster()); });
    // The login just before was refused, so he signs in by the remaining id before he withdraws
    // that too.
    LogIn(other, {"free", Google}, ownID);
    other.proxy.NickNameChangeReq("Bertram");
    other.proxy.WithdrawGoogleDeviceReq("free");
    EXPECT_THAT(CodesOf(other), ElementsAre(0, 0));
    servers.Run([this] {
        EXPECT_FALSE(GuildOf(ownID));
        EXPECT_EQ(Find<Card>(ownID)->NickName, FirstName(ownID));
        const std::int32_t next = CreateAccount(PlayerKind::Veteran);
        EXPECT_TRUE(MemberOf(*GuildOf(next), next)->IsGuildMaster());
    });
}

TEST_F(ServerAccounts, ACouponComesByMailOnce)
{
    const std::size_t mails = State().PostInfo.size();
    // Spaces and small letters don't matter to the code, so the second entry repeats the first and
    // gets -9006. The restart after each try shows that the use is remembered beyond it.
    for (const auto& [typed, code] : {std::pair(" welcome ", 0), {"WELCOME", -9006}, {"", -9005}}) {
        GameServer::CouponRewardReq(typed);
        EXPECT_EQ(Answered(), code) << typed;
        RestartBoth();
    }
    EXPECT_THAT(State().PostInfo, SizeIs(mails + 1));
}

TEST_F(ServerAccounts, AMatchConnectionKeepsTheFirstSignedInAccountThatItNames)
{
    Other<MatchServerC2S::Proxy> match(Service::Match);
    // The neighbour isn't signed in, so naming him first binds nothing. Once ownID is accepted,
    // the same neighbour gets MatchIsOver instead of NotSignedIn, for the connection goes on
    // answering as ownID.
    for (const std::int32_t named : {NeighbourIDs().front(), ownID, NeighbourIDs().front()})
        match.proxy.CheckPlayStateReq(named, 1);
    EXPECT_THAT(CodesOf(match), ElementsAre(NotSignedIn, MatchIsOver, MatchIsOver));

    Session().ConnectCenterServer();
    servers.AwaitReplies();
    EXPECT_THAT(TakeRequests(), Contains("LogInReq"));
    servers.Run([&] { EXPECT_TRUE(VisitorOf(ownID, Service::Match)) << "a reconnection ends no match"; });

    Other<GameServerC2S::Proxy> other(Service::Game);
    LogIn(other, own, ownID);
    servers.Run([&] { EXPECT_FALSE(VisitorOf(ownID, Service::Match)) << "a second login does"; });
}

TEST_F(ServerAccounts, EveryRequestOfZerosIsAnsweredWithoutAnErrorBeforeAndAfterTheLogin)
{
    Other<GameServerC2S::Proxy> other(Service::Game);
    for (const bool isLoggedIn : {false, true}) {
        for (const CallInfo& call : CallTable) {
            if (call.service != Service::Game)
                continue;
            // Each call goes out once without a body and once with a thousand zero bytes, and a
            // reply must come exactly when the table names one.
            for (const std::size_t length : {0, 1000}) {
                Message zeros;
                zeros.Advance(length);
                other.proxy.RmiSend(Reliable, call.id, std::move(zeros));
                EXPECT_EQ(CodesOf(other).empty(), call.replyID == CallInfo::NoReply)
                    << call.name << ", logged in: " << isLoggedIn;
            }
        }
        // Signs in for the second round; the first has run without a login.
        LogIn(other, own, ownID);
    }
    // The game sends these to nobody.
    EXPECT_THAT(TakeErrors(), testing::Each(testing::EndsWith(" has no handler")));
}

TEST_F(ServerAccounts, TheClientFindsItsWayBackAfterTheServersWereKilled)
{
    Go(SceneType::EMenu);
    // A change just before the stop, so that the comparison at the end has something recent to
    // find.
    OnServer([] { Grant(ResourceType::Gold, -1, 7); });
    servers.Stop();
    Pass(3);
    EXPECT_TRUE(BMPopupBox::CheckPopupBox("PopupboxNetWait"_popup));

    servers.Start();
    Pass(5);
    EXPECT_THAT(TakeRequests(), Contains("LogInReq"));
    EXPECT_FALSE(BMPopupBox::CheckPopupBox("PopupboxNetWait"_popup));
    ExpectStoreMatchesAccount();
}

} // namespace

} // namespace Server
