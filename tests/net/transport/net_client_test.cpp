/*
 * Tests CNetClient against sockets that the test plays by hand. The client's dialer makes a
 * WireSocket for each connection, and its Wire keeps the listener and the sent bytes; the test
 * calls the listener as the network would, and Frames or Pass then lets the client act and run its
 * callbacks. Hello and Call build the server's frames. Join, Flush and Resume bring the client to
 * a known state, from which the tests check joins, losses, resumes, timeouts and late events.
 */
#include "net/protocol/rmi_proxy.h"
#include "net/protocol/rmi_stub.h"
#include "net/transport/body_transform.h"
#include "net/transport/crypto.h"
#include "net/transport/message.h"
#include "net/transport/net_client.h"
#include "support/engine_test.h"
#include "support/hex.h"

using namespace BasicType;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;
using enum ErrorType;

namespace {

using State = CNetClient::EConnectState;

constexpr Crypto::Keys Keys = {0x11111111, 0x22222222, 0x33333333};
constexpr std::int32_t AnyRequest = RmiChannel::AnyRequest;

// What a test sees of one socket. It plays the socket's thread, and may go on doing so after the socket is closed.
struct Wire {
    // Kept after the client has closed the socket, so a test can still deliver late events to it.
    std::shared_ptr<SocketListener> listener;
    std::vector<std::string> sent;
    bool isClosed = false;
};

struct WireSocket : Socket {
    explicit WireSocket(Wire& wire) : wire(wire) {}
    // Destroying the socket is how a client closes it, so this is where the closing is noticed.
    ~WireSocket() override { wire.isClosed = true; }
    void Start(std::shared_ptr<SocketListener> listener) override { wire.listener = std::move(listener); }
    // Only records. The client is not told that the bytes have left until the test calls OnSent.
    void Send(std::string bytes) override { wire.sent.push_back(std::move(bytes)); }
    void Abort() override { ADD_FAILURE() << "a client closes in good order"; }

    Wire& wire;
};

struct FunctionStub : RmiStub {
    bool ProcessReceivedMessage(Message& msg) override { return process(msg); }

    std::function<bool(Message&)> process;
};

std::string FrameOf(const Message& message)
{
    return std::string(message.Frame());
}

std::string Hello(std::int64_t host, Crypto::Keys keys = Keys)
{
    return FrameOf(Message::System(PACKETID_SC_HOSTID_INFO, host, keys[0], keys[1], keys[2]));
}

std::string Call(std::int32_t id, std::string_view body = "", RmiContext context = RmiContext::Reliable)
{
    Message message;
    // The context has to be set before EncodeBody, which chooses the coding by it.
    message.Seal(id, context);
    message.ReplaceBody(body);
    EncodeBody(message, Crypto(Keys));
    return FrameOf(message);
}

class NetClient : public EngineTest {
protected:
    NetClient()
    {
        // The vectors gather what the callbacks report, in order, and the tests often empty them
        // with std::exchange between steps.
        proxy.OnRequestLost = [this](std::int32_t id) { lost.push_back(id); };
        stub.process = [this](Message& msg) {
            heard.push_back(fmt::format("{} {}", msg.ID(), msg.Frame().substr(HEADSIZE)));
            return true;
        };
        client->AttachProxy(proxy);
        client->AttachStub(stub);
        Frame::Add(Frame::Phase::Sessions, [this] {
            // A test may destroy the client while frames still run.
            if (client)
                client->FrameMove();
        });
    }

    Dialer Dial()
    {
        // The socket keeps a reference to its Wire. A deque leaves its elements in place when it
        // grows at the end, which a vector would not.
        return [this](const ServerAddress&) { return std::make_unique<WireSocket>(wires.emplace_back()); };
    }
    SocketListener& Newest() { return *wires.back().listener; }
    void Request(std::int32_t id) { proxy.RmiSend(RmiContext::Reliable, id, {}); }

    void Answer(const std::string& bytes)
    {
        Newest().OnOpened();
        Newest().OnReceived(bytes);
    }

    void Join()
    {
        client->Connect(param);
        Answer(Hello(7));
        // Lets the client's answer to the hello leave, so that later tests start with nothing in
        // flight. The join itself and losses left from an earlier connection are then forgotten.
        Flush();
        results.clear();
        lost.clear();
    }

    // Lets all that is queued leave, and answers the ids.
    std::vector<std::int32_t> Flush()
    {
        // Works because the client has one send open at a time: each OnSent frees it for one more
        // frame, and the loop ends when a round brings none. What was sent before the call is
        // cleared and not listed.
        std::vector<std::int32_t> ids;
        std::vector<std::string>& sent = wires.back().sent;
        sent.clear();
        Frames();
        while (ids.size() < sent.size()) {
            ids.push_back(Message::FromFrame(sent.back()).ID());
            Newest().OnSent();
            Frames();
        }
        return ids;
    }

    void Resume()
    {
        // The client notices the broken link and dials again in a frame. The hello makes it send
        // its resume request, which has to be reported as sent before the server's consent
        // arrives.
        Frames();
        Answer(Hello(8, {}));
        Newest().OnSent();
        Newest().OnReceived(Call(PACKETID_SC_RECONNECT_SUCCESS));
    }

    std::deque<Wire> wires;
    std::vector<std::string> results;
    std::vector<std::string> heard;
    std::vector<std::int32_t> lost;
    CNetConnectionParam param{
        .OnJoinServerComplete = [this](ErrorType result) { results.push_back(fmt::format("join {}", result)); },
        .OnLeaveServer = [this](ErrorType result) { results.push_back(fmt::format("leave {}", result)); },
    };
    RmiProxy proxy;
    FunctionStub stub;
    // Declared last and so destroyed first, while the wires, the lists and the attached proxy and
    // stub still exist.
    Ref<CNetClient> client = Ref<CNetClient>::Make(Dial());
};

} // namespace

TEST_F(NetClient, AnswersHelloHeartbeatAndResumeWithTheFramesThatServersExpect)
{
    // Without OnLeaveServer the connect is refused before anything is dialed.
    EXPECT_EQ(client->Connect({.OnJoinServerComplete = param.OnJoinServerComplete}), ErrorType_InvalidCallbackFunc);
    EXPECT_TRUE(wires.empty());
    EXPECT_EQ(client->Connect(param), ErrorType_Ok);
    EXPECT_EQ(client->ConnectState(), State::ConnectBegin);

    Answer(Hello(7) + FrameOf(Message::System(PACKETID_HEART_BIT, std::uint64_t{0x2A})));
    Frames(3);
    EXPECT_THAT(results, ElementsAre("join ErrorType_Ok"));
    ASSERT_EQ(wires[0].sent.size(), 1u) << "one send at a time";
    // The bare head of 13 bytes: the length, the id -3, a number that is 2 in the next frame, and
    // one byte for the context.
    EXPECT_EQ(Hex(wires[0].sent[0]), "0D 00 00 00 FD FF FF FF 01 00 00 00 00");
    Newest().OnSent();
    Frames();
    // The heartbeat's eight bytes come back unchanged behind the head, which makes 21 bytes, or 15
    // in hex.
    EXPECT_EQ(Hex(wires[0].sent.at(1)), "15 00 00 00 FF FF FF FF 02 00 00 00 00 2A 00 00 00 00 00 00 00");
    EXPECT_EQ(client->GetPingMS(), 0x2Au);

    Newest().OnFailed("reset");
    Frames();
    EXPECT_EQ(client->GetConnectedState(), IsConnectedState::Reconnect);
    Answer(Hello(8, {}));
    // No frame has run since the hello, so the request was sent from within the listener's call.
    // It names host 7 from the first hello, not the 8 of this one.
    EXPECT_EQ(Hex(wires[1].sent.at(0)), "15 00 00 00 FC FF FF FF 00 00 00 00 00 07 00 00 00 00 00 00 00");

    // The call arrives in the same chunk as the consent and has to be readable with the keys of
    // the first hello. The client keeps host 7 and does not report a second join.
    Newest().OnReceived(Call(PACKETID_SC_RECONNECT_SUCCESS) + Call(40000, "under the old keys", RmiContext::FastEncryp));
    Frames();
    EXPECT_EQ(client->hostID(), 7);
    EXPECT_EQ(results.size(), 1u);
    EXPECT_THAT(heard, ElementsAre("40000 under the old keys"));
}

TEST_F(NetClient, HandsOutOneWholeMessageInAFrameWhateverTheChunks)
{
    // The call with the id -9 neither reaches the stub nor uses up a frame: the second frame
    // already brings 40001.
    const std::string bytes = Hello(7) + Call(40000, "first") + Call(-9) + Call(40001, "second", RmiContext::FastEncrypCompress) +
                              Call(40002, "", RmiContext::ReliableCompress);
    for (std::size_t size = 1; size <= bytes.size(); ++size) {
        // Connecting again for each chunk size also shows that nothing of the earlier stream is
        // left over.
        client->Connect(param);
        Newest().OnOpened();
        for (std::size_t start = 0; start < bytes.size(); start += size)
            Newest().OnReceived(bytes.substr(start, size));
        for (const char* expected : {"40000 first", "40001 second", "40002 "}) {
            Frames();
            EXPECT_THAT(std::exchange(heard, {}), ElementsAre(expected)) << "in chunks of " << size;
        }
    }

    const std::string largest(MAX_PACKET_SIZE - HEADSIZE, 'x');
    Newest().OnReceived(Call(40003, largest));
    Frames();
    // EXPECT_TRUE keeps a failure from printing a quarter of a megabyte.
    EXPECT_TRUE(heard.at(0) == "40003 " + largest);
}

TEST_F(NetClient, EachConnectionKeepsItsOwnKeys)
{
    Join();
    CNetClient other(Dial());
    other.Connect(param);
    Answer(Hello(1, {4, 5, 6}));
    // The second connection has other keys by now, and the first must still decode with its own.
    wires[0].listener->OnReceived(Call(40000, "still readable", RmiContext::FastEncryp));
    Frames();
    EXPECT_THAT(heard, ElementsAre("40000 still readable"));
}

TEST_F(NetClient, AHostileFrameEndsTheSocketAndTheClientResumes)
{
    // Overwrites four bytes: at offset 0 the frame's length, at HEADSIZE the plain size in front
    // of the compressed body.
    const auto withNumber = [](std::string frame, std::size_t offset, std::int32_t number) {
        std::memcpy(frame.data() + offset, &number, sizeof number);
        return frame;
    };
    const std::string packed = Call(40000, std::string(100, 'x'), RmiContext::ReliableCompress);
    // A length of 12 is one short of a bare head, and MAX_PACKET_SIZE + 1 is one too many. The
    // fifth case cuts off the last compressed byte, and the two behind it state a wrong plain
    // size.
    const std::pair<std::string, std::string> cases[] = {
        {withNumber(packed, 0, 0), "cannot have 0 bytes"},
        {withNumber(packed, 0, 12), "cannot have 12 bytes"},
        {withNumber(packed, 0, -1), "cannot have -1 bytes"},
        {withNumber(packed, 0, MAX_PACKET_SIZE + 1), "cannot have 262145 bytes"},
        {withNumber(packed, 0, static_cast<std::int32_t>(packed.size()) - 1), "does not give the 100 bytes"},
        {withNumber(packed, HEADSIZE, 99), "does not give the 99 bytes"},
        {withNumber(packed, HEADSIZE, 1 << 30), "states no size"},
    };
    Join();
    for (const auto& [frame, line] : cases) {
        // The good frame before the bad one is still heard after the resume; the one behind it is
        // dropped with the socket. The socket is closed within OnReceived, before a frame runs.
        Newest().OnReceived(Call(40001, "before") + frame + Call(40002, "behind"));
        EXPECT_TRUE(wires.back().isClosed) << line;
        EXPECT_THAT(TakeWarnings(), ElementsAre(HasSubstr(line)));
        Resume();
        Frames(3);
        EXPECT_THAT(std::exchange(heard, {}), ElementsAre("40001 before")) << line;
    }
    EXPECT_THAT(results, IsEmpty());
}

TEST_F(NetClient, AFirstConnectThatFailsInAnyWayIsReported)
{
    // In order: refused, opened but silent for fifteen seconds, broken off within the hello's
    // body, and a scrambled call for which the client has no keys yet.
    const std::function<void()> failures[] = {
        [this] { Newest().OnFailed("refused"); },
        [this] { Newest().OnOpened(), Pass(15); },
        [this] { Answer(Hello(7).substr(0, 20)), Newest().OnFailed("reset"); },
        [this] { Answer(Call(40000, "scrambled before the hello", RmiContext::FastEncryp)); },
    };
    for (const auto& fail : failures) {
        client->Connect(param);
        fail();
        Frames(2);
        // Two frames have run, and the failure is reported once.
        EXPECT_THAT(std::exchange(results, {}), ElementsAre("join ErrorType_TCPConnectFailure"));
        EXPECT_FALSE(client->IsConnected());
    }
}

TEST_F(NetClient, ResumingIsTriedEachSecondAndGivenUpAfterAMinute)
{
    Join();
    Newest().OnFailed("reset");
    for (int second = 0; second < 59; ++second) {
        Frames();
        // In every other second the server gets as far as its hello before the link fails. That
        // alone must not start the minute afresh.
        if (second % 2)
            Answer(Hello(8));
        Newest().OnFailed("refused");
        // Frames has already used one frame of this second.
        Pass(1 - FrameSeconds);
    }

    // The last attempt finds a server that says nothing.
    Pass(1);
    Newest().OnOpened();
    // One wire from the join, 59 from the loop and one for the last attempt.
    EXPECT_EQ(wires.size(), 61u);
    EXPECT_TRUE(client->IsConnected());
    // One frame closes the client when the minute is over, and the next reports it.
    Frames();
    EXPECT_EQ(client->ConnectState(), State::ReconnectClose);
    Frames();
    EXPECT_THAT(results, ElementsAre("leave ErrorType_ReconnectFail"));
    EXPECT_EQ(client->hostID(), CNetClient::HostID_None);
    EXPECT_TRUE(wires.back().isClosed);
}

TEST_F(NetClient, ACleanCloseOrARefusedResumeIsTheEnd)
{
    Join();
    Newest().OnClosedByPeer();
    // Five seconds would be enough for several attempts, but a clean close leads to none.
    Pass(5);
    EXPECT_THAT(results, ElementsAre("leave ErrorType_DisconnectFromRemote"));
    EXPECT_EQ(wires.size(), 1u);

    Join();
    Newest().OnFailed("reset");
    Frames();
    Answer(Hello(8) + Call(PACKETID_SC_RECONNECT_FAIL));
    // The close that follows the refusal must not change the reported reason or add a second
    // report.
    Newest().OnClosedByPeer();
    Pass(5);
    EXPECT_THAT(results, ElementsAre("leave ErrorType_ReconnectFail"));
    EXPECT_EQ(wires.size(), 3u);
}

TEST_F(NetClient, WhatTheServerSaidBeforeItClosedIsHeardHoweverLongThatIsHeldBack)
{
    Join();
    client->HoldBack(true);
    Newest().OnReceived(Call(40000, "last words"));
    Newest().OnClosedByPeer();
    // While messages are held back the leave waits too, because the queued message has to be heard
    // first.
    Pass(10);
    EXPECT_THAT(results, IsEmpty());
    client->HoldBack(false);
    Frames(2);
    EXPECT_THAT(heard, ElementsAre("40000 last words"));
    EXPECT_THAT(results, ElementsAre("leave ErrorType_DisconnectFromRemote"));
}

TEST_F(NetClient, WhatHadComeBeforeTheLinkBrokeIsHeardBeforeTheLoss)
{
    Join();
    Newest().OnReceived(Call(40000, "first") + Call(40001, "second"));
    Newest().OnFailed("reset");
    client->HoldBack(true);
    Frames(2);
    client->HoldBack(false);
    // One message is handed out per frame, so the two fill these frames and the loss comes in the
    // one after.
    Frames(2);
    EXPECT_THAT(heard, ElementsAre("40000 first", "40001 second"));
    EXPECT_THAT(lost, IsEmpty());
    Frames();
    EXPECT_THAT(lost, ElementsAre(AnyRequest));
}

TEST_F(NetClient, ACutRequestIsLostAndThoseBehindItLeaveLater)
{
    Join();
    Request(30001);
    Request(30002);
    // Hands 30001 to the socket, where it stays unconfirmed, while 30002 waits in the client's
    // queue.
    Frames();
    Newest().OnFailed("reset");
    Request(30003);
    Resume();
    // Whether 30001 arrived cannot be known, so it is lost by its id. AnyRequest follows for the
    // broken link as a whole, and the two requests that never left are kept.
    EXPECT_THAT(lost, ElementsAre(30001, AnyRequest));
    EXPECT_THAT(Flush(), ElementsAre(30002, 30003));

    Request(30004);
    Request(30005);
    Frames();
    // A new connect reports the unconfirmed 30004 at once. The queued 30005 moves on to the new
    // session and leaves ahead of the client's answer to the hello.
    client->Connect(param);
    EXPECT_THAT(lost, Contains(30004));
    Answer(Hello(9));
    EXPECT_THAT(Flush(), ElementsAre(30005, PACKETID_CS_HOSTID_RECV));
}

TEST_F(NetClient, ARequestThatCannotBePackedIsLostAlone)
{
    Join();
    Message noise;
    // Fills the message until fewer than four bytes are free. The unsigned product wraps around,
    // and the shift mixes high bits into the low ones, so compression cannot make the body smaller
    // and it no longer fits.
    for (std::uint32_t number = 1; noise.Remaining() >= sizeof number; number = number * 1664525 + 1013904223)
        noise.Write(number ^ number >> 15);
    proxy.RmiSend(RmiContext::ReliableCompress, 30001, std::move(noise));
    Request(30002);
    Frames();
    // No AnyRequest here, because the link itself has not broken.
    EXPECT_THAT(lost, ElementsAre(30001));
    // Flush clears the sent list first, so this also shows that 30002 had not yet left in the
    // frame that gave up 30001.
    EXPECT_THAT(Flush(), ElementsAre(30002));
}

TEST_F(NetClient, NothingOfAnOldSocketReachesTheNextConnection)
{
    Join();
    Newest().OnClosedByPeer();
    client->Connect(param);
    client->Disconnect();
    EXPECT_TRUE(wires[1].isClosed);
    // The hello arrives on the socket that Disconnect has just closed and must not revive the
    // client.
    Answer(Hello(8));
    EXPECT_EQ(client->ConnectState(), State::None);

    client->Connect(param);
    Answer(Hello(9));
    Request(30001);
    Frames();
    // If this counted for the new socket, its open send would be taken as done and a second frame
    // would follow; the last line checks that there is still one.
    wires[1].listener->OnSent();
    wires[1].listener->OnReceived(Call(40000));
    wires[1].listener->OnClosedByPeer();
    Frames(2);
    EXPECT_THAT(results, ElementsAre("join ErrorType_Ok"));
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(wires[2].sent.size(), 1u);
}

TEST_F(NetClient, CallbacksMayConnectAgainOrDestroyTheClient)
{
    CNetConnectionParam retrying = param;
    retrying.OnLeaveServer = [&](ErrorType) { client->Connect(retrying); };
    // Connects again from within the report of the failed join, and the new socket fails before
    // the callback returns.
    retrying.OnJoinServerComplete = [this](ErrorType) {
        client->Connect(param);
        Newest().OnFailed("refused at once");
    };
    client->Connect(retrying);
    Newest().OnClosedByPeer();
    Frames();
    // The end of the first connection must not overwrite the state of the one that its callback
    // began.
    EXPECT_EQ(client->ConnectState(), State::ConnectBegin);
    // The same socket fails a second time, yet only one report follows.
    Newest().OnFailed("refused");
    Frames(2);
    EXPECT_THAT(results, ElementsAre("join ErrorType_TCPConnectFailure"));

    Join();
    stub.process = [this](Message&) {
        Request(30001);
        // Destroys the client while it is handing out this very message. The queued 30001 and
        // AnyRequest are reported at that moment; 30002 finds no client and is lost at once.
        client = nullptr;
        Request(30002);
        return true;
    };
    Newest().OnReceived(Call(40000));
    Frames();
    EXPECT_THAT(lost, ElementsAre(30001, AnyRequest, 30002));
    // The listener outlives the client, so late bytes must find nothing to act on.
    Newest().OnReceived(Call(40000));
}

TEST_F(NetClient, AMessageThatNoReceiverClaimsGoesToTheFallbackOrTheLog)
{
    // False means that the stub does not know the message. Without OnReceiveMessage that ends in a
    // warning with the id.
    stub.process = [](Message&) { return false; };
    Join();
    Newest().OnReceived(Call(12345));
    Frames();
    EXPECT_THAT(TakeWarnings(), ElementsAre(HasSubstr("12345")));

    // Set before Join, which passes the parameters to the new connection.
    param.OnReceiveMessage = [this](Message& msg) { heard.push_back(std::to_string(msg.ID())); };
    Join();
    Newest().OnReceived(Call(12346));
    Frames();
    EXPECT_THAT(heard, ElementsAre("12346"));
}
