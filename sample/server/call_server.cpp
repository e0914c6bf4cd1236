/*
 * Keeps clients across broken sockets: a Peer is the client with its keys, counter and waiting
 * messages, a Line is one socket that serves it for a while. Sockets report into an Inbox from
 * their own threads, and Accept puts new ones into the Lobby; Pump fetches from both once a frame,
 * so the rest needs no locks. It greets arrivals, serves each line, then tends each peer. Break
 * ends a line and leaves its peer free to resume, while Close ends the peer and lets the line
 * finish sending.
 */
#include "sample/server/call_server.h"

#include "engine/core/log.h"
#include "net/protocol/rmi_stub.h"
#include "net/transport/body_transform.h"
#include "net/transport/crypto.h"
#include "net/transport/frame_cutter.h"
#include "net/transport/rmi_channel.h"
#include "sample/server/tcp_acceptor.h"

#include <mutex>
#include <random>

using namespace BasicType;

namespace {

constexpr Micros MicrosPerMillisecond = 1000;

// The host id is all that a resume asks for, so nobody must be able to guess it, or the keys.
template<class T> T Unguessable()
{
    std::random_device source;
    // Draws from 1 up to the largest T. As 0 is never drawn, it can stand for no client, as in
    // caller before the first request.
    return std::uniform_int_distribution<T>(1)(source);
}

} // namespace

// Sockets that other threads have handed in.
struct CallServer::Lobby {
    std::mutex mutex;
    std::vector<std::unique_ptr<Socket>> sockets;
};

// Keeps what one socket reports on its thread until the server's asks for it.
class CallServer::Inbox final : public SocketListener {
public:
    struct News {
        bool hasOpened = false;
        bool hasEnded = false;
        bool hasOverflowed = false;
        int sends = 0;
    };

    void OnOpened() override { Note(&News::hasOpened); }
    // A client also closes in good order when it gives up a socket in order to resume.
    void OnClosedByPeer() override { Note(&News::hasEnded); }
    void OnFailed(std::string_view) override { Note(&News::hasEnded); }

    void OnSent() override
    {
        const std::scoped_lock lock(mutex);
        ++news.sends;
    }

    void OnReceived(std::string_view bytes) override
    {
        const std::scoped_lock lock(mutex);
        // Once set, the flag stays: from here on bytes are left out, and a stream with a gap can't
        // be cut into messages any more. With 1,048,000 bytes unread, 600 more pass the limit of
        // 1,048,576, and Serve then expels the client.
        news.hasOverflowed |= unread.size() + bytes.size() > MostUnreadBytes;
        if (!news.hasOverflowed)
            unread += bytes;
    }

    // The opening and each send are told once.
    News TakeNews()
    {
        const std::scoped_lock lock(mutex);
        // The end and the overflow stay set, because Serve may need several frames to work off
        // what came before the end, and asks again in each.
        return std::exchange(news, {.hasEnded = news.hasEnded, .hasOverflowed = news.hasOverflowed});
    }

    std::string TakeBytes()
    {
        const std::scoped_lock lock(mutex);
        return std::exchange(unread, {});
    }

private:
    void Note(bool News::* event)
    {
        const std::scoped_lock lock(mutex);
        news.*event = true;
    }

    std::mutex mutex;
    News news;
    std::string unread;
};

// One socket. It serves the client that its hello has named, or an older one after a resume.
struct CallServer::Line {
    // Sizes are queued in the order of sending, and each send that the socket reports as done
    // takes off the front one. The sum is what is still on its way, which Serve holds against
    // MostUnsentBytes.
    void Send(const Message& message)
    {
        unfinishedSends.push_back(message.Frame().size());
        unsentBytes += message.Frame().size();
        socket->Send(std::string(message.Frame()));
    }

    void NoteSent()
    {
        unsentBytes -= unfinishedSends.front();
        unfinishedSends.pop_front();
    }

    std::optional<Message> Next()
    {
        // Whole messages already at hand come first, and the inbox is emptied only when there are
        // none. So a client that outruns its share fills the inbox and meets the limit there.
        if (auto message = cutter.Next())
            return message;
        cutter.Append(inbox->TakeBytes());
        return cutter.Next();
    }

    std::int64_t number = 0;
    HostID peerID = 0; // if the server no longer has that client, the line ends as soon as all is sent
    std::unique_ptr<Socket> socket;
    std::shared_ptr<Inbox> inbox = std::make_shared<Inbox>();
    FrameCutter cutter;
    std::deque<std::size_t> unfinishedSends;
    std::size_t unsentBytes = 0;

    Micros lastHeartbeat = Clock::RealTime();
    int silentHeartbeats = 0;
    std::optional<int> farewellsLeft; // once it has ended
};

// One client, across all of its lines.
struct CallServer::Peer final : RmiChannel {
    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) override
    {
        packet.Seal(packetID, rmiContext);
        EncodeBody(packet, crypto);
        Queue(std::move(packet));
    }

    void Queue(Message message)
    {
        // The count belongs to the client, not to the line, so the numbers run on after a resume,
        // also for messages that waited.
        message.SetSequenceNum(static_cast<std::int32_t>(++sequenceNumber));
        waitingBytes += message.Frame().size();
        waiting.push_back(std::move(message));
        Flush();
    }

    void Flush()
    {
        if (!line)
            return;
        waitingBytes = 0;
        for (const Message& message : std::exchange(waiting, {}))
            line->Send(message);
    }

    const HostID id = Unguessable<HostID>();
    const Crypto::Keys keys{Unguessable<std::uint32_t>(), Unguessable<std::uint32_t>(), Unguessable<std::uint32_t>()};
    const Crypto crypto{keys};
    Ref<Line> line; // none while the link is down
    std::vector<Message> waiting;
    std::size_t waitingBytes = 0;
    std::uint32_t sequenceNumber = 0;
    bool hasJoined = false;
    Micros downSince = 0;
    std::optional<Micros> dismissedAt;
    std::uint64_t pingMS = 0; // how long the last heartbeat took to come back
};

CallServer::CallServer(RmiStub& receiver) : receiver(receiver), lobby(std::make_unique<Lobby>())
{
    EveryFrame().Subscribe(&lifetime, [this] { Pump(); });
}

CallServer::~CallServer()
{
    // A sender that someone has kept must not keep a socket open.
    for (const Ref<Peer>& peer : peers.Values())
        peer->line = nullptr;
}

std::uint16_t CallServer::Listen(std::uint16_t port)
{
    acceptor = std::make_unique<TcpAcceptor>(port, [this](std::unique_ptr<Socket> socket) { Accept(std::move(socket)); });
    return acceptor->Port();
}

void CallServer::Accept(std::unique_ptr<Socket> socket)
{
    const std::scoped_lock lock(lobby->mutex);
    lobby->sockets.push_back(std::move(socket));
}

void CallServer::Drop(HostID id)
{
    const Ref<Peer> peer = peers.Get(id);
    if (const Ref<Line> line = peer ? peer->line : nullptr)
        Break(line);
}

void CallServer::Close(HostID id)
{
    const Ref<Peer> peer = peers.Get(id);
    if (!peer)
        return;
    // The peer goes first, so a second Close, even from a subscriber of OnLeft, finds nothing to
    // do. Its line stays in lines without a client, and Serve removes it once all is sent.
    peers.Remove(id);
    peer->line = nullptr;
    if (peer->hasJoined)
        OnLeft.Publish(id);
}

void CallServer::Dismiss(HostID id)
{
    if (const Ref<Peer> peer = peers.Get(id); peer && !peer->dismissedAt)
        peer->dismissedAt = Clock::RealTime();
}

Ref<RmiChannel> CallServer::ChannelTo(HostID id) const
{
    if (!peers.Contains(id))
        throw std::out_of_range("the server has no such client");
    return peers.Get(id);
}

void CallServer::Pump()
{
    std::unique_lock lock(lobby->mutex);
    auto arrivals = std::exchange(lobby->sockets, {});
    lock.unlock();

    for (auto& socket : arrivals)
        Greet(std::move(socket));
    // Serving one line can remove another, as a resume breaks the client's old one, hence the
    // check.
    for (const Ref<Line>& line : lines.Values())
        if (lines.Contains(line->number))
            Serve(line);
    for (const Ref<Peer>& peer : peers.Values())
        Tend(*peer);
}

// The client exists from its hello on: it may lose the link before it acknowledges, and resume.
void CallServer::Greet(std::unique_ptr<Socket> socket)
{
    const auto peer = Ref<Peer>::Make();
    peer->line = Ref<Line>::Of({.number = peer->id, .peerID = peer->id, .socket = std::move(socket)});
    lines.Set(peer->id, peer->line);
    peers.Set(peer->id, peer);
    peer->line->socket->Start(peer->line->inbox);
}

void CallServer::Serve(const Ref<Line>& line)
{
    const Inbox::News news = line->inbox->TakeNews();
    if (const Ref<Peer> peer = peers.Get(line->peerID); peer && news.hasOpened)
        line->Send(Message::System(PACKETID_SC_HOSTID_INFO, peer->id, peer->keys[0], peer->keys[1], peer->keys[2]));
    for (int i = 0; i < news.sends; ++i)
        line->NoteSent();
    if (news.hasOverflowed)
        return Expel(line, "it sends more than it can be served");
    if (line->unsentBytes > MostUnsentBytes)
        return Expel(line, "it does not read");

    // 20 farewells at 4 a frame take five frames; in the sixth HandleShare finds none left and
    // reports the line as drained.
    if (news.hasEnded && !line->farewellsLeft)
        line->farewellsLeft = MostFarewells;
    const bool isDrained = HandleShare(line);
    // Looked up again, since handling may have closed the client or moved the line to another.
    const Ref<Peer> peer = peers.Get(line->peerID);
    if ((news.hasEnded && isDrained) || (!peer && line->unfinishedSends.empty()))
        return Remove(line);

    if (Clock::RealTime() - line->lastHeartbeat < ToMicros(HeartbeatSeconds))
        return;
    line->lastHeartbeat = Clock::RealTime();
    // Any handled message sets the count back to 0. Without one it reaches 4 at the fourth beat,
    // so a link breaks about 30 to 40 seconds after its last message.
    if (++line->silentHeartbeats > MostSilentHeartbeats)
        Break(line);
    else if (peer && peer->hasJoined)
        peer->Queue(Message::System(PACKETID_HEART_BIT, peer->pingMS));
}

// False if there may be more.
bool CallServer::HandleShare(const Ref<Line>& line)
{
    try {
        for (int handled = 0; handled < MessagesPerFrame; ++handled) {
            // Asked anew for each message, as the one before may have closed the client or removed
            // the line. An empty farewellsLeft also differs from 0, so a link that has not ended
            // is heard.
            const bool isHeard = lines.Contains(line->number) && peers.Contains(line->peerID) && line->farewellsLeft != 0;
            auto message = isHeard ? line->Next() : std::nullopt;
            if (!message)
                return true;
            if (line->farewellsLeft)
                --*line->farewellsLeft;
            Handle(line, *message);
        }
    } catch (const std::exception& error) {
        Log::Error("the server closes a client: {}", error.what());
        Close(line->peerID);
    }
    return false;
}

void CallServer::Handle(const Ref<Line>& line, Message& message)
{
    const Ref<Peer> peer = peers.Get(line->peerID);
    line->silentHeartbeats = 0;
    // The peer must exist, which HandleShare has made sure of. A resume request comes under the
    // keys of this line's own hello; what follows it uses those of the resumed client.
    DecodeBody(message, peer->crypto);
    if (message.ID() == PACKETID_CS_HOSTID_RECONNECT && !peer->hasJoined)
        return Resume(line, message.Read<HostID>());

    // Requests that were queued before the hello come ahead of its acknowledgement, so any message joins.
    Join(*peer);
    // Measured from the last beat and rounded down: 42,700 microseconds give 42. The next beat
    // carries it to the client.
    if (message.ID() == PACKETID_HEART_BIT)
        peer->pingMS = static_cast<std::uint64_t>((Clock::RealTime() - line->lastHeartbeat) / MicrosPerMillisecond);
    if (message.IsSystemMessage() || peer->dismissedAt)
        return;

    caller = peer->id;
    if (!receiver.ProcessReceivedMessage(message))
        Log::Warning("the server does not know request {}", message.ID());
}

void CallServer::Resume(const Ref<Line>& line, HostID id)
{
    // The client made for this hello has not joined, so it goes without OnLeft. It also goes
    // before the lookup, so a line can't resume the id of its own hello.
    Close(line->peerID);
    const Ref<Peer> peer = peers.Get(id);
    // Sent ahead of the Flush below, so the client learns of the resume before it gets the
    // messages that waited.
    line->Send(Message::System(peer ? PACKETID_SC_RECONNECT_SUCCESS : PACKETID_SC_RECONNECT_FAIL));
    if (!peer)
        return;

    // The server may not have noticed yet that the old link is dead.
    Drop(id);
    // This must follow Drop: removing the old line sets the client's line to null, and would undo
    // the new one.
    line->peerID = id;
    peer->line = line;
    peer->Flush();
    if (peer->hasJoined)
        OnLinkBack.Publish(id);
    Join(*peer);
}

void CallServer::Join(Peer& peer)
{
    if (std::exchange(peer.hasJoined, true))
        return;
    caller = peer.id;
    OnJoined.Publish(peer.id);
}

void CallServer::Tend(Peer& peer)
{
    const Micros now = Clock::RealTime();
    // Bytes wait only while there is no line, so a client that is away can be given up before its
    // 90 seconds are over, when more than 4 MiB have gathered for it.
    const bool isGone = !peer.line && (now - peer.downSince >= ToMicros(KeepSeconds) || peer.waitingBytes > MostUnsentBytes);
    if (isGone || (peer.dismissedAt && now - *peer.dismissedAt >= ToMicros(DismissalSeconds)))
        Close(peer.id);
}

void CallServer::Expel(const Ref<Line>& line, std::string_view reason)
{
    Log::Warning("the server closes a client: {}", reason);
    // Close comes first, so that Remove finds no peer and OnLinkDown isn't published after OnLeft.
    Close(line->peerID);
    Break(line);
}

void CallServer::Break(const Ref<Line>& line)
{
    line->socket->Abort();
    Remove(line);
}

void CallServer::Remove(const Ref<Line>& line)
{
    // A line that is no longer in lines has been dealt with already; going on would cut the client
    // off from a newer line.
    const Ref<Peer> peer = lines.Remove(line->number) ? peers.Get(line->peerID) : nullptr;
    if (!peer)
        return;
    peer->line = nullptr;
    peer->downSince = Clock::RealTime();
    if (peer->hasJoined)
        OnLinkDown.Publish(peer->id);
}
