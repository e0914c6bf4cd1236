#include "net/protocol/center_server_c2s_stub.h"
#include "net/protocol/center_server_s2c_proxy.h"
#include "net/protocol/center_server_s2c_stub.h"
#include "net/protocol/game/chat.h"
#include "net/protocol/game/heroes.h"
#include "net/protocol/game/social.h"
#include "net/protocol/game_server_c2s_common.h"
#include "net/protocol/game_server_c2s_proxy.h"
#include "net/protocol/game_server_c2s_stub.h"
#include "net/protocol/game_server_s2c_proxy.h"
#include "net/protocol/game_server_s2c_stub.h"
#include "net/session/br_net_center_server.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "net/session/request_guard.h"
#include "net/transport/message.h"
#include "net/transport/net_client.h"
#include "sample/server/memory_network.h"
#include "sample/server/protocol_server.h"
#include "support/engine_test.h"

using testing::Contains, testing::ElementsAre, testing::EndsWith, testing::HasSubstr;

namespace {

// Wires a client without the login that follows a session's own connect.
struct Wiring : ServerSession {
    static constexpr auto Wire = &Wiring::Attach;
};

// The game session, and a server in the same frames.
class Session : public EngineTest {
protected:
    Session()
    {
        Frame::Add(Frame::Phase::Input, [this] { network.Deliver(); });
        Frame::Add(Frame::Phase::Sessions, [this] { session.Update(); });
        server.OnLeft.Subscribe(&lifetime, [this](CallServer::HostID id) { gone.push_back(id); });
    }

    CallServer::HostID Connect()
    {
        const auto note = [this](ErrorType result) { lastResult = result; };
        session.client = Ref<CNetClient>::Make(network.Dial());
        (session.*Wiring::Wire)(*session.proxy, *session.stub);
        session.client->Connect({.OnJoinServerComplete = note, .OnLeaveServer = note});
        Frames(5);
        EXPECT_EQ(lastResult, ErrorType::ErrorType_Ok);
        return session.client->hostID();
    }

    BRNetGameServer& session = BRNetGameServer::Instance();
    ProtocolServer<GameServerC2S::Stub, GameServerS2C::Proxy> server;
    MemoryNetwork network{[this](auto socket) { server.Accept(std::move(socket)); }};
    ErrorType lastResult = ErrorType::ErrorType_None;
    std::vector<CallServer::HostID> gone;
};

using CenterSession = EngineTest;

} // namespace

TEST_F(Session, AGuardHoldsUntilItsRequestHasEndedInSomeWay)
{
    const CallServer::HostID id = Connect();
    struct {
        const char* name;
        std::function<void()> end;
        const char* heard;
    } const endings[] = {
        {"the reply", [&] { server.Reply().PostSendAck(0); }, "answered"},
        {"a refusal", [&] { server.Reply().PostSendAck(5); }, "failed"},
        {"a dropped link", [&] { server.Drop(id); }, "failed"},
        {"a dropped client", [&] { session.client = nullptr; }, "failed"},
        {"a request without a client", [] {}, "failed"},
    };
    server.stub.PostSendReq = [](auto&&...) { return true; };
    server.stub.UnitLevelUpReq = [](auto&&...) { return true; };
    session.stub->PostSendAck = [&](std::int32_t error) {
        session.Refused(GameServerC2S::Common::Rmi_PostSendReq, error);
        return true;
    };
    RequestGuard guard, other;
    std::string heard;
    const auto post = [&] { GameServer::PostSendReq(1, 1, "", ""); };
    const auto tell = [&](const char* word) { return [&heard, word] { heard += word; }; };
    EXPECT_FALSE(guard.Send(&lifetime, [] {})) << "nothing was sent";
    for (const auto& [name, end, expected] : endings) {
        EXPECT_TRUE(guard.Send(&lifetime, post, tell("answered"), tell("failed"))) << name;
        EXPECT_TRUE(other.Send([&] { GameServer::UnitLevelUpReq(1); })) << name;
        Frames(10);
        EXPECT_EQ(guard.Send(post), !session.client) << name;
        end();
        Frames(5);
        EXPECT_EQ(std::exchange(heard, {}), expected) << name;
        other.Release();
    }
    EXPECT_THAT(TakeWarnings(), Contains("request 30018 is lost: there is no connection"));
    EXPECT_THROW(guard.Send(&lifetime, [&] { GameServer::NewChatReq(nullptr); }), MessageError);
    EXPECT_FALSE(guard.IsBusy()) << "a request that cannot be written";
}

TEST_F(Session, AReplyThatFailsIsLoggedAndTheNextIsHandled)
{
    Connect();
    session.stub->PostSendAck = [](std::int32_t) -> bool { throw std::runtime_error("broken"); };
    std::string notice;
    session.stub->SystemNoticeInfoNot = [&](const std::string& text) { return notice = text, true; };
    server.stub.PostSendReq = [](auto&&...) { return true; };
    server.stub.UnitLevelUpReq = [](auto&&...) { return true; };
    RequestGuard post, levelUp;
    post.Send(&lifetime, [&] { GameServer::PostSendReq(1, 1, "", ""); });
    levelUp.Send(&lifetime, [&] { GameServer::UnitLevelUpReq(1); });
    Frames(5);
    server.Reply().PostSendAck(0);
    server.Reply().SystemNoticeInfoNot("next");
    Frames(2);
    EXPECT_THAT(TakeErrors(), ElementsAre("BRNetGameServer OK, message 40023: broken"));
    EXPECT_FALSE(post.IsBusy());
    EXPECT_TRUE(levelUp.IsBusy()) << "its reply may still come";
    EXPECT_EQ(notice, "next");
}

TEST_F(Session, TheServerKeepsNoticesForAClientThatIsAwayButNotForEver)
{
    std::string notices;
    session.stub->SystemNoticeInfoNot = [&](const std::string& text) { return notices += text, true; };
    const CallServer::HostID id = Connect();
    server.Drop(id);
    server.To(id).SystemNoticeInfoNot("while away");
    Frames(10);
    EXPECT_EQ(notices, "while away");

    Pass(2 * CallServer::HeartbeatSeconds);
    EXPECT_GT(session.client->GetPingMS(), 0u);

    network.isReachable = false;
    server.Drop(id);
    Pass(CallServer::KeepSeconds);
    EXPECT_THAT(gone, ElementsAre(id));
}

TEST_F(Session, TheServerRefusesToResumeWhomItHasClosed)
{
    const CallServer::HostID id = Connect();
    server.Drop(id);
    server.Close(id);
    Frames(10);
    EXPECT_EQ(lastResult, ErrorType::ErrorType_ReconnectFail);
}

TEST_F(Session, TheServerClosesOnlyTheClientThatSendsNonsense)
{
    const CallServer::HostID first = Connect();
    const Ref<CNetClient> bystander = session.client;
    const CallServer::HostID second = Connect();

    Message textOfNegativeLength;
    textOfNegativeLength.Write(std::int32_t{-1});
    session.proxy->RmiSend(RmiContext::Reliable, GameServerC2S::Common::Rmi_FindFriendReq, textOfNegativeLength);
    Frames(5);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("30024")));
    EXPECT_EQ(lastResult, ErrorType::ErrorType_DisconnectFromRemote);
    EXPECT_THAT(gone, ElementsAre(second));
    EXPECT_EQ(bystander->hostID(), first);
    EXPECT_EQ(bystander->ConnectState(), CNetClient::EConnectState::Connected);
}

TEST_F(CenterSession, PumpsItselfAndMayEndWithItsObjectInsideAHandler)
{
    ProtocolServer<CenterServerC2S::Stub, CenterServerS2C::Proxy> server;
    MemoryNetwork network([&](auto socket) { server.Accept(std::move(socket)); });
    server.stub.GetConnectGameServerInfoReq = [&](std::int32_t group) {
        server.Reply().GetConnectGameServerInfoAck(0, "first", group);
        server.Reply().GetConnectGameServerInfoAck(0, "too late", group);
        return true;
    };

    const Link<SceneObject> object = Build(R"({"BRNetCenterServer": {}})");
    BRNetCenterServer& center = *object->Get<BRNetCenterServer>();
    std::vector<std::string> heard;
    center.stub->GetConnectGameServerInfoAck = [&](std::int32_t, const std::string& host, std::int32_t port) {
        object->Destroy();
        heard.push_back(fmt::format("{}:{} {}", host, port, center.GetConnectedState()));
        return true;
    };
    center.client = Ref<CNetClient>::Make(network.Dial());
    center.client->AttachProxy(center.proxy);
    center.client->AttachStub(*center.stub);
    center.client->Connect({.OnJoinServerComplete = [](ErrorType) {}, .OnLeaveServer = [](ErrorType) {}});
    center.proxy.GetConnectGameServerInfoReq(3);
    for (int frame = 0; frame < 10; ++frame) {
        network.Deliver();
        Frames();
    }
    EXPECT_THAT(heard, ElementsAre("first:3 SocketNone"));
}
