/*
 * Sets clients that write raw messages against a server on an in-memory network, and checks that
 * floods, silence and guessing cost the offender his connection and leave others alone. Nothing
 * moves by itself: the network delivers once per frame, so a test sends, lets frames or time pass
 * and then looks. Link events land as words in the trace, where "down" means that a player may
 * still return and "left" that he is gone for good; Take also empties it. The last test alone uses
 * a real TCP acceptor.
 */
#include "net/protocol/center_server_c2s_common.h"
#include "net/protocol/center_server_c2s_stub.h"
#include "net/protocol/center_server_s2c_proxy.h"
#include "net/transport/frame_cutter.h"
#include "sample/server/memory_network.h"
#include "sample/server/protocol_server.h"
#include "sample/server/tcp_acceptor.h"
#include "support/engine_test.h"
#include "support/trace.h"

#include <arpa/inet.h>
#include <sys/resource.h>
#include <unistd.h>

using namespace BasicType;
using testing::ElementsAre, testing::HasSubstr;

namespace {

constexpr std::int32_t Request = CenterServerC2S::Common::Rmi_GetConnectGameServerInfoReq;

// A client that keeps to no rule.
struct Stranger final : SocketListener {
    void OnOpened() override {}
    void OnSent() override {}
    void OnClosedByPeer() override { hasEnded = true; }
    void OnFailed(std::string_view) override { hasEnded = true; }

    void OnReceived(std::string_view bytes) override
    {
        // Bytes may arrive split or joined, so they are collected and the loop takes out whole
        // messages until none is left.
        cutter.Append(bytes);
        while (auto message = cutter.Next()) {
            lastID = message->ID();
            if (lastID == PACKETID_SC_HOSTID_INFO) {
                // The ID comes before the key in the message, so the order of these reads matters.
                hostID = message->Read<std::int64_t>();
                key = message->Read<std::uint32_t>();
            }
        }
    }

    void Send(const Message& message, int times = 1) const
    {
        // Joins the copies into one send, so that a flood arrives in one piece.
        std::string bytes;
        for (int i = 0; i < times; ++i)
            bytes += message.Frame();
        socket->Send(bytes);
    }

    // Owned by the fixture's sockets; not to be used once that list is cleared.
    Socket* socket = nullptr;
    FrameCutter cutter;
    std::int64_t hostID = 0;
    std::uint32_t key = 0;
    std::int32_t lastID = 0;
    bool hasEnded = false;
};

class HostileClients : public EngineTest {
protected:
    HostileClients()
    {
        // Counts requests by caller, which shows whose messages were really handled.
        server.stub.GetConnectGameServerInfoReq = [this](std::int32_t) { return ++served[server.Caller()]; };
        server.OnLinkDown.Subscribe(&lifetime, trace.Noting("down"));
        server.OnLinkBack.Subscribe(&lifetime, trace.Noting("back"));
        server.OnLeft.Subscribe(&lifetime, trace.Noting("left"));
        EveryFrame().Subscribe(&lifetime, [this] { network.Deliver(); });
    }

    std::shared_ptr<Stranger> Connect(bool joins = true)
    {
        const auto stranger = std::make_shared<Stranger>();
        stranger->socket = sockets.emplace_back(network.Dial()({})).get();
        stranger->socket->Start(stranger);
        // Gives the server's greeting time to arrive, since it carries the hostID the tests rely
        // on.
        Frames(3);
        if (joins)
            stranger->Send(Message::System(PACKETID_CS_HOSTID_RECV));
        Frames(2);
        return stranger;
    }

    // Tries to take over a connection from a new link and returns the ID of the server's answer,
    // success or failure.
    std::int32_t Resume(std::int64_t hostID)
    {
        const auto stranger = Connect(false);
        stranger->Send(Message::System(PACKETID_CS_HOSTID_RECONNECT, hostID));
        Frames(2);
        return stranger->lastID;
    }

    void SendTooMuch(std::int64_t hostID)
    {
        const std::string notice(200'000, 'x');
        // Runs until the total is past the limit, so the last notice is the one that breaks it.
        for (std::size_t sent = 0; sent <= CallServer::MostUnsentBytes; sent += notice.size())
            server.To(hostID).UserKickNot(notice, {}, {});
        Frames();
    }

    // Members are destroyed from the bottom up: sockets and network go before the server, and the
    // server before the trace and the counts its callbacks write to.
    Trace trace;
    std::map<std::int64_t, int> served;
    ProtocolServer<CenterServerC2S::Stub, CenterServerS2C::Proxy> server;
    MemoryNetwork network{[this](auto socket) { server.Accept(std::move(socket)); }};
    std::vector<std::unique_ptr<Socket>> sockets;
};

TEST_F(HostileClients, NobodyCanGuessAnothersConnectionFromHisOwn)
{
    const auto victim = Connect(), stranger = Connect();
    EXPECT_GT(std::abs(victim->hostID - stranger->hostID), 1'000'000);
    EXPECT_NE(victim->key, stranger->key);
    // The ID next to his own and two small ones. The empty trace afterwards shows that failed
    // guesses do not disturb the victim.
    for (const std::int64_t guess : {stranger->hostID - 1, std::int64_t{1}, std::int64_t{0}})
        EXPECT_EQ(Resume(guess), PACKETID_SC_RECONNECT_FAIL);
    EXPECT_EQ(trace.Take(), "");

    EXPECT_EQ(Resume(victim->hostID), PACKETID_SC_RECONNECT_SUCCESS);
    // The right ID moves the victim's seat to the new link: his old one goes down, then he is
    // back.
    EXPECT_EQ(trace.Take(), "down back");
}

TEST_F(HostileClients, AFloodHoldsUpNobodyAndEndsItsLineAtTheLimit)
{
    const auto flooder = Connect(), player = Connect();
    flooder->Send(Message::System(Request), 10'000);
    player->Send(Message::System(Request));
    Frames(2);
    EXPECT_EQ(served[player->hostID], 1);
    // Of 10,000 requests just one frame's share is served, while the other player's single request
    // gets through in the same time.
    EXPECT_EQ(served[flooder->hostID], CallServer::MessagesPerFrame);

    // A request without content is HEADSIZE bytes long. Dividing rounds down, so one more is
    // needed to pass the limit: with 100 bytes allowed and heads of 30, 4 messages make 120.
    flooder->Send(Message::System(Request), CallServer::MostUnreadBytes / HEADSIZE + 1);
    Frames(2);
    EXPECT_TRUE(flooder->hasEnded);
    EXPECT_FALSE(player->hasEnded);
    EXPECT_EQ(trace.Take(), "left");
}

TEST_F(HostileClients, LittleIsDoneForOneWhoHasGone)
{
    const auto flooder = Connect();
    flooder->Send(Message::System(Request), 1000);
    Frames();
    // Destroys the client's end while much of the flood is still unread; the server may finish
    // only a small part of it.
    sockets.clear();
    Frames(100);
    EXPECT_LT(served[flooder->hostID], 2 * CallServer::MostFarewells);
    EXPECT_EQ(trace.Take(), "down");
}

TEST_F(HostileClients, WhatWaitsForOneWhoDoesNotReadOrIsAwayHasALimit)
{
    const auto deaf = Connect(), away = Connect();
    // Replies now stay in the network, so what the server sends piles up as unsent bytes.
    network.holdsReplies = true;
    SendTooMuch(deaf->hostID);
    EXPECT_EQ(trace.Take(), "left");

    // An absent player first counts as down; once too much waits for him, he is given up.
    server.Drop(away->hostID);
    SendTooMuch(away->hostID);
    EXPECT_EQ(trace.Take(), "down left");
}

TEST_F(HostileClients, ASilentLinkIsDroppedAfterSomeHeartbeats)
{
    const auto neverJoins = Connect(false), mute = Connect(), lively = Connect();
    for (int beat = 0; beat <= CallServer::MostSilentHeartbeats; ++beat) {
        EXPECT_FALSE(neverJoins->hasEnded || mute->hasEnded);
        // Sends a byte at each beat and still has to be dropped: bytes alone are no sign of life
        // without joining.
        neverJoins->socket->Send(std::string(1, beat == 0 ? 100 : 0));
        lively->Send(Message::System(PACKETID_HEART_BIT));
        Frames();
        Frame::Step(CallServer::HeartbeatSeconds);
    }
    EXPECT_TRUE(neverJoins->hasEnded && mute->hasEnded);
    EXPECT_FALSE(lively->hasEnded);
    // Two links end, but only the mute client had joined, so only he is reported.
    EXPECT_EQ(trace.Take(), "down");
}

TEST_F(HostileClients, OneWhoIsDismissedIsNotHeardAndSoonClosed)
{
    const auto kicked = Connect();
    server.Dismiss(kicked->hostID);
    kicked->Send(Message::System(Request));
    // Still open one second before the deadline; the next 1.1 seconds go just past it.
    Pass(CallServer::DismissalSeconds - 1);
    EXPECT_TRUE(served.empty());
    EXPECT_FALSE(kicked->hasEnded);
    Pass(1.1);
    EXPECT_TRUE(kicked->hasEnded);
}

TEST_F(HostileClients, ConnectionsAreTakenAgainAfterTheDescriptorsRanOut)
{
    // Atomic, so that the acceptor may set it from another thread.
    std::atomic<bool> isTaken = false;
    const TcpAcceptor acceptor(CallServer::AnyPort, [&](auto) { isTaken = true; });
    // Created before the limit falls, because it needs a descriptor itself.
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(acceptor.Port()), .sin_addr = {htonl(INADDR_LOOPBACK)}};

    rlimit usual{};
    getrlimit(RLIMIT_NOFILE, &usual);
    // Lowers only the soft limit. A lowered hard limit could not be raised again without
    // privileges.
    const rlimit none{0, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    // Succeeds although the server cannot accept: the kernel completes the handshake for a
    // listening socket.
    EXPECT_EQ(connect(client, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    EXPECT_TRUE(PassUntil([this] { return !TakeWarnings().empty(); }));
    // The connection still waits in the kernel's queue, so the acceptor must take it without a new
    // attempt by the client.
    setrlimit(RLIMIT_NOFILE, &usual);

    EXPECT_TRUE(PassUntil([&] { return isTaken.load(); }));
    close(client);
}

} // namespace
