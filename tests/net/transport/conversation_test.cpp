/*
 * Holds whole conversations between a real client and server while the link is cut at one chosen
 * byte, and checks that the client gets over it. Scissors count the bytes of both directions, and
 * CutSocket wraps each socket the server accepts, so one count runs on through every resume.
 * Conversation joins, asks numbered requests and waits for a reply or a reported loss. WholeLink
 * repeats that with a later cut each time until the conversation ends before the cut. The
 * remaining tests cover how host texts and ports are resolved.
 */
#include "net/protocol/center_server_c2s_proxy.h"
#include "net/protocol/center_server_c2s_stub.h"
#include "net/protocol/center_server_s2c_proxy.h"
#include "net/protocol/center_server_s2c_stub.h"
#include "net/transport/ipv6_supporter.h"
#include "net/transport/message.h"
#include "net/transport/net_client.h"
#include "net/transport/tcp_socket.h"
#include "sample/server/memory_network.h"
#include "sample/server/protocol_server.h"
#include "sample/server/tcp_acceptor.h"
#include "support/engine_test.h"

#include <atomic>
#include <thread>

using testing::ElementsAre, testing::Pair, testing::StartsWith;

namespace {

using State = CNetClient::EConnectState;

// A byte budget too large to be used up, which is how the scissors are disarmed.
constexpr std::int64_t Never = std::numeric_limits<std::int64_t>::max();

// Breaks the link once, after so many bytes in both directions and across all sockets.
class Scissors {
public:
    explicit Scissors(std::int64_t offset) : left(offset) {}

    // How many of these bytes still pass; none if the cut is not among them.
    std::optional<std::size_t> CutWithin(std::string_view bytes)
    {
        const std::int64_t before = left.fetch_sub(std::ssize(bytes));
        return before >= 0 && before < std::ssize(bytes) ? std::optional<std::size_t>(before) : std::nullopt;
    }

    // Answers whether they have cut.
    bool PutAway() { return left.exchange(Never) < 0; }

private:
    std::atomic<std::int64_t> left;
};

// The server's end of a link that the scissors may cut.
class CutSocket final : public Socket {
public:
    CutSocket(std::unique_ptr<Socket> socket, std::shared_ptr<Scissors> scissors)
        : socket(std::move(socket)), ear(std::make_shared<Ear>())
    {
        // The ear refers to the socket weakly, so a socket that holds on to its listener does not
        // keep itself alive.
        ear->socket = this->socket;
        ear->scissors = std::move(scissors);
    }

    void Start(std::shared_ptr<SocketListener> listener) override
    {
        // Must be set before the socket starts, because the ear forwards events to the server
        // without a check.
        ear->server = std::move(listener);
        socket->Start(ear);
    }

    void Send(std::string bytes) override
    {
        // The bytes before the cut still go out, so the client may be left with part of a frame.
        const auto passing = ear->scissors->CutWithin(bytes);
        socket->Send(bytes.substr(0, passing.value_or(bytes.size())));
        if (passing)
            ear->Cut();
    }

    void Abort() override { socket->Abort(); }

private:
    // Stands between the socket and the server's listener. Only received bytes are counted here;
    // the other events pass through unchanged.
    struct Ear final : SocketListener {
        void OnOpened() override { server->OnOpened(); }
        void OnSent() override { server->OnSent(); }
        void OnClosedByPeer() override { server->OnClosedByPeer(); }
        void OnFailed(std::string_view reason) override { server->OnFailed(reason); }

        void OnReceived(std::string_view bytes) override
        {
            const auto passing = scissors->CutWithin(bytes);
            server->OnReceived(bytes.substr(0, passing.value_or(bytes.size())));
            if (passing)
                Cut();
        }

        // Aborts the real socket for the client's side and reports the failure to the server
        // itself. The socket may already be gone, hence the lock.
        void Cut()
        {
            if (const auto held = socket.lock())
                held->Abort();
            server->OnFailed("cut");
        }

        std::weak_ptr<Socket> socket;
        std::shared_ptr<Scissors> scissors;
        std::shared_ptr<SocketListener> server;
    };

    std::shared_ptr<Socket> socket;
    std::shared_ptr<Ear> ear;
};

// Sends in a context of its own choice.
class InContext final : public RmiChannel {
public:
    InContext(Ref<RmiChannel> channel, RmiContext context) : channel(std::move(channel)), context(context) {}

    // Drops the context that the generated proxy passes and puts its own in its place, which lets
    // one request type travel in all four.
    void RmiSend(RmiContext, std::int32_t packetID, Message packet) override
    {
        channel->RmiSend(context, packetID, std::move(packet));
    }

private:
    Ref<RmiChannel> channel;
    RmiContext context;
};

// A client and a server that echoes numbered requests, in each of the four contexts in turn.
class Conversation {
public:
    enum class Medium { Memory, Tcp };

    Conversation(Medium medium, std::int64_t cutOffset)
        : scissors(std::make_shared<Scissors>(cutOffset)), client(medium == Medium::Tcp ? DialTcp : memory.Dial())
    {
        memory.chunkSize = 1;
        if (medium == Medium::Tcp)
            acceptor.emplace(CallServer::AnyPort, Taker());

        // The reply goes back in the same context as its request, because both sides derive it
        // from the number.
        server.stub.GetServerGroupInfoReq = [this](const std::string& text, std::int32_t number, auto...) {
            Note(served, number, text);
            auto reply = server.Reply();
            reply.m_core = Ref<InContext>::Make(reply.m_core, ContextOf(number));
            reply.GetConnectGameServerInfoAck(0, text, number);
            return true;
        };
        stub.GetConnectGameServerInfoAck = [this](std::int32_t, const std::string& text, std::int32_t number) {
            Note(answered, number, text);
            return true;
        };
        // The id is ignored: Ask has one request open at a time, so a higher count is all it
        // needs.
        proxy.OnRequestLost = [this](std::int32_t) { ++losses; };
        client.AttachProxy(proxy);
        client.AttachStub(stub);
        // Taken once, after the client has attached the proxy. Ask wraps this channel anew for
        // each request; wrapping proxy.m_core instead would pile one wrapper on another.
        toServer = proxy.m_core;
    }

    // Join, requests, a heartbeat, a drop with its resume, and more requests. Answers whether the scissors have cut.
    bool Hold()
    {
        // If the cut falls into the first join there is no session to resume and the join fails.
        // The scissors cut once, so the second try has to succeed.
        if (!Join())
            EXPECT_TRUE(Join());
        // Numbers 1 to 4 use the contexts 1, 2, 3 and 0, so each has been used before the
        // heartbeat.
        for (int i = 0; i < 4; ++i)
            Ask();
        Frame::Step(CallServer::HeartbeatSeconds);
        Ask();
        // The server breaks the link on its own here, so a cut can also fall into the bytes of a
        // resume.
        server.Drop(client.hostID());
        Ask();
        Ask();

        // The client may still have to learn of a cut, but then the link is whole.
        const bool wasCut = scissors->PutAway();
        EXPECT_TRUE(Ask() || Ask());
        EXPECT_EQ(joins, 1);
        return wasCut;
    }

private:
    // Relies on the contexts having the values 0 to 3; request 5, for example, is back at context
    // 1.
    static RmiContext ContextOf(std::int32_t number) { return RmiContext{number % 4}; }
    static std::string TextOf(std::int32_t number) { return fmt::format("request {}", number); }

    // Whole, in order, and never twice.
    static void Note(std::int32_t& last, std::int32_t number, const std::string& text)
    {
        EXPECT_EQ(text, TextOf(number));
        EXPECT_GT(number, std::exchange(last, number));
    }

    // Used by the memory network and the TCP acceptor alike. The function reads server and
    // scissors only when a socket arrives.
    MemoryNetwork::Taker Taker()
    {
        return
            [this](std::unique_ptr<Socket> socket) { server.Accept(std::make_unique<CutSocket>(std::move(socket), scissors)); };
    }

    bool Join()
    {
        // A result left from an earlier try would end the wait at once.
        joinResult.reset();
        client.Connect({
            .port = acceptor ? acceptor->Port() : 0,
            .OnJoinServerComplete = [this](ErrorType result) { joinResult = result; },
            .OnLeaveServer = [](ErrorType result) { ADD_FAILURE() << "left with " << EnumName(result); },
        });
        Await([this] { return joinResult.has_value(); });
        // Adds one for a successful join and nothing for a failed one, so a second call can still
        // answer true.
        joins += joinResult == ErrorType::ErrorType_Ok;
        return joins > 0;
    }

    // Ends with the reply or with word of a loss, and with the link up.
    bool Ask()
    {
        const std::int32_t number = ++asked;
        const int lossesBefore = losses;
        proxy.m_core = Ref<InContext>::Make(toServer, ContextOf(number));
        proxy.GetServerGroupInfoReq(TextOf(number), number, 0, 0);
        Await([&] { return (answered == number || losses > lossesBefore) && client.ConnectState() == State::Connected; });
        return answered == number;
    }

    // The frames' clock moves only through the pause between two attempts, so a slow machine runs into no limit.
    void Await(const std::function<bool()>& condition)
    {
        // Real time is only a guard against hanging. The loop also ends on any recorded failure,
        // so a broken run does not sit through the thirty seconds at each step.
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (!condition() && !testing::Test::HasFailure()) {
            ASSERT_LT(std::chrono::steady_clock::now(), end) << "hangs in " << EnumName(client.ConnectState());
            Frame::Step(client.ConnectState() == State::ReconnectFail ? 1 : 0);
            memory.Deliver();
            client.FrameMove();
            // Over TCP the bytes come from outside this loop, which therefore gives them a moment
            // instead of spinning.
            if (acceptor)
                std::this_thread::sleep_for(std::chrono::microseconds(50));
        }
    }

    // The order of these members matters. The sockets share the scissors, the network and the
    // acceptor hand sockets to the server, and the client is built from the network's dialer.
    // Destruction runs the other way, so the client goes first.
    std::shared_ptr<Scissors> scissors;
    ProtocolServer<CenterServerC2S::Stub, CenterServerS2C::Proxy> server;
    MemoryNetwork memory{Taker()};
    std::optional<TcpAcceptor> acceptor;

    std::optional<ErrorType> joinResult;
    int joins = 0;
    int losses = 0;
    std::int32_t asked = 0;
    std::int32_t served = 0;
    std::int32_t answered = 0;

    CenterServerC2S::Proxy proxy;
    Ref<RmiChannel> toServer;
    CenterServerS2C::Stub stub;
    CNetClient client;
};

class WholeLink : public EngineTest {
protected:
    static void CutAtEvery(std::int64_t stride, Conversation::Medium medium)
    {
        std::int64_t offset = 0;
        // Each offset gets a fresh conversation. Hold answers false once the offset lies beyond
        // the last byte exchanged; on a failure the offset is not raised, so the message below
        // names the one that failed.
        while (Conversation(medium, offset).Hold() && !HasFailure())
            offset += stride;
        EXPECT_FALSE(HasFailure()) << "cut after byte " << offset;
        EXPECT_GT(offset, 400) << "the conversation ended early";
    }

    // What a first connect over TCP reports.
    static ErrorType Connect(const std::string& hostname, std::int32_t port)
    {
        // Declared before the client, whose callbacks write to it, so it outlives them.
        // ErrorType_None serves as "nothing reported yet".
        ErrorType result = ErrorType::ErrorType_None;
        const auto note = [&](ErrorType value) { result = value; };
        CNetClient client;
        client.Connect({.hostname = hostname, .port = port, .OnJoinServerComplete = note, .OnLeaveServer = note});
        EXPECT_TRUE(PassUntil([&] { return client.FrameMove(), result != ErrorType::ErrorType_None; }));
        return result;
    }
};

} // namespace

TEST_F(WholeLink, AConversationSurvivesACutAfterAnyByte)
{
    CutAtEvery(1, Conversation::Medium::Memory);
}

TEST_F(WholeLink, SoItDoesOverTcp)
{
    // Cuts after 0, 17, 34 bytes and so on; the rounds sleep over TCP, which would make a cut at
    // each byte slow.
    CutAtEvery(17, Conversation::Medium::Tcp);
}

TEST_F(WholeLink, AHostWithoutAnAddressFallsBackAndABadPortFails)
{
    std::optional<ProtocolServer<CenterServerC2S::Stub, CenterServerS2C::Proxy>> server(std::in_place);
    const std::uint16_t port = server->Listen();
    EXPECT_EQ(Connect("", port), ErrorType::ErrorType_Ok);
    EXPECT_THAT(TakeErrors(), ElementsAre("convertedHost null or empty"));

    // Cut down to 16 bits this would be the server's real port again (70536 becomes 5000), so the
    // connect would succeed if the range were not checked.
    EXPECT_EQ(Connect("127.0.0.1", port + 65536), ErrorType::ErrorType_TCPConnectFailure);
    EXPECT_THAT(TakeErrors(), ElementsAre(StartsWith("BeginConnect error: ")));
    EXPECT_EQ(Connect("127.0.0.1", 0), ErrorType::ErrorType_TCPConnectFailure);
}

TEST_F(WholeLink, AnIPv6AddressLeadsThereToo)
{
    if (!std::filesystem::exists("/proc/net/if_inet6"))
        GTEST_SKIP() << "this machine knows no IPv6";
    ProtocolServer<CenterServerC2S::Stub, CenterServerS2C::Proxy> server;
    // An IPv4 address in its IPv6 form, so the IPv6 path can reach the same server.
    EXPECT_EQ(Connect("::ffff:127.0.0.1&&ipv6", server.Listen()), ErrorType::ErrorType_Ok);
}

TEST_F(WholeLink, AHostTextNamesItsAddressAndFamily)
{
    using enum CIPv6Supporter::ADDRESSFAM;
    const auto convert = [](const std::string& text) {
        const auto host = CIPv6Supporter::ConvertHostInfo(text);
        return std::pair(host.convertedHost, host.convertedFamily);
    };
    // Only the exact ending "&&ipv6" selects the family and is removed. With "&&ipv66" the text
    // stays whole and counts as IPv4.
    EXPECT_THAT(convert("10.0.0.1"), Pair("10.0.0.1", IPv4));
    EXPECT_THAT(convert("64:ff9b::10.0.0.1&&ipv6"), Pair("64:ff9b::10.0.0.1", IPv6));
    EXPECT_THAT(convert("10.0.0.1&&ipv66"), Pair("10.0.0.1&&ipv66", IPv4));
    EXPECT_THAT(convert("localhost"), testing::AnyOf(Pair("127.0.0.1", IPv4), Pair("::1", IPv6)));
    for (const char* name : {"a10.0.0.1", "10.0.0.1000", "10.0.1"})
        EXPECT_FALSE(CIPv6Supporter::IsIPAddress(name)) << name;
}
