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

// Other keys for each client, and the same in every run.
Crypto::Keys KeysOf(CallServer::HostID id)
{
    Crypto::Keys keys;
    std::seed_seq{id}.generate(keys.begin(), keys.end());
    return keys;
}

} // namespace

// Carries work from the sockets' threads to the server's.
class CallServer::Inbox {
public:
    using Work = std::function<void(CallServer&)>;

    void Put(Work work)
    {
        const std::scoped_lock lock(mutex);
        waiting.push_back(std::move(work));
    }

    std::vector<Work> TakeAll()
    {
        const std::scoped_lock lock(mutex);
        return std::exchange(waiting, {});
    }

private:
    std::mutex mutex;
    std::vector<Work> waiting;
};

// One socket. It serves the client that its hello has named, or an older one after a resume.
struct CallServer::Line {
    void Send(const Message& message)
    {
        ++unfinishedSends;
        socket->Send(std::string(message.Frame()));
    }

    std::int64_t number = 0;
    HostID peerID = 0; // if the server no longer has that client, the line ends as soon as all is sent
    std::unique_ptr<Socket> socket;
    FrameCutter cutter;
    int unfinishedSends = 0;
};

// One client, across all of its lines.
struct CallServer::Peer final : RmiChannel {
    explicit Peer(HostID id) : id(id), crypto(KeysOf(id)) {}

    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) override
    {
        packet.Seal(packetID, rmiContext);
        EncodeBody(packet, crypto);
        Queue(std::move(packet));
    }

    void Queue(Message message)
    {
        message.SetSequenceNum(static_cast<std::int32_t>(++sequenceNumber));
        waiting.push_back(std::move(message));
        Flush();
    }

    void Flush()
    {
        if (line)
            for (const Message& message : std::exchange(waiting, {}))
                line->Send(message);
    }

    const HostID id;
    const Crypto crypto;
    Ref<Line> line; // none while the link is down
    std::vector<Message> waiting;
    std::uint32_t sequenceNumber = 0;
    bool hasJoined = false;
    Micros downSince = 0;
    Micros lastHeartbeat = 0;
    std::uint64_t pingMS = 0; // how long the last heartbeat took to come back
};

class CallServer::Listener final : public SocketListener {
public:
    Listener(const std::shared_ptr<Inbox>& inbox, std::int64_t lineNumber) : inbox(inbox), lineNumber(lineNumber) {}

    void OnOpened() override
    {
        Put([](CallServer&, const Ref<Line>& line) {
            const Crypto::Keys keys = KeysOf(line->peerID);
            line->Send(Message::System(PACKETID_SC_HOSTID_INFO, line->peerID, keys[0], keys[1], keys[2]));
        });
    }

    void OnReceived(std::string_view bytes) override
    {
        Put([bytes = std::string(bytes)](CallServer& server, const Ref<Line>& line) { server.Receive(line, bytes); });
    }

    void OnSent() override
    {
        Put([](CallServer&, const Ref<Line>& line) { --line->unfinishedSends; });
    }

    // A client also closes in good order when it gives up a socket in order to resume.
    void OnClosedByPeer() override { Put(&CallServer::Remove); }
    void OnFailed(std::string_view) override { Put(&CallServer::Remove); }

private:
    void Put(std::function<void(CallServer&, const Ref<Line>&)> work)
    {
        if (const auto held = inbox.lock())
            held->Put([work = std::move(work), number = lineNumber](CallServer& server) {
                if (const Ref<Line> line = server.lines.Get(number))
                    work(server, line);
            });
    }

    std::weak_ptr<Inbox> inbox;
    std::int64_t lineNumber;
};

CallServer::CallServer(RmiStub& receiver) : receiver(receiver), inbox(std::make_shared<Inbox>())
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
    inbox->Put([held = std::make_shared<std::unique_ptr<Socket>>(std::move(socket))](CallServer& server) {
        server.Greet(std::move(*held));
    });
}

void CallServer::Drop(HostID id)
{
    const Ref<Peer> peer = peers.Get(id);
    if (const Ref<Line> line = peer ? peer->line : nullptr) {
        line->socket->Abort();
        Remove(line);
    }
}

void CallServer::Close(HostID id)
{
    const Ref<Peer> peer = peers.Get(id);
    if (!peer)
        return;
    peers.Remove(id);
    peer->line = nullptr;
    if (peer->hasJoined)
        OnLeft.Publish(id);
}

Ref<RmiChannel> CallServer::ChannelTo(HostID id) const
{
    if (!peers.Contains(id))
        throw std::out_of_range(fmt::format("the server has no client {}", id));
    return peers.Get(id);
}

void CallServer::Pump()
{
    for (const Inbox::Work& work : inbox->TakeAll())
        work(*this);
    for (const Ref<Peer>& peer : peers.Values())
        Tend(*peer);
    for (const Ref<Line>& line : lines.Values())
        if (!peers.Contains(line->peerID) && line->unfinishedSends == 0)
            Remove(line);
}

// The client exists from its hello on: it may lose the link before it acknowledges, and resume.
void CallServer::Greet(std::unique_ptr<Socket> socket)
{
    const HostID id = ++lastHostID;
    const auto line = Ref<Line>::Of({.number = id, .peerID = id, .socket = std::move(socket)});
    const auto peer = Ref<Peer>::Make(id);
    peer->line = line;
    lines.Set(id, line);
    peers.Set(id, peer);
    line->socket->Start(std::make_shared<Listener>(inbox, id));
}

void CallServer::Receive(const Ref<Line>& line, std::string_view bytes)
{
    try {
        line->cutter.Append(bytes);
        while (lines.Contains(line->number) && peers.Contains(line->peerID)) {
            auto message = line->cutter.Next();
            if (!message)
                return;
            Handle(line, *message);
        }
    } catch (const std::exception& error) {
        Log::Error("the server closes client {}: {}", line->peerID, error.what());
        Close(line->peerID);
    }
}

void CallServer::Handle(const Ref<Line>& line, Message& message)
{
    const Ref<Peer> peer = peers.Get(line->peerID);
    DecodeBody(message, peer->crypto);
    if (message.ID() == PACKETID_CS_HOSTID_RECONNECT && !peer->hasJoined)
        return Resume(line, message.Read<HostID>());

    // Requests that were queued before the hello come ahead of its acknowledgement, so any message joins.
    Join(*peer);
    if (message.ID() == PACKETID_HEART_BIT)
        peer->pingMS = static_cast<std::uint64_t>((Clock::RealTime() - peer->lastHeartbeat) / MicrosPerMillisecond);
    if (message.IsSystemMessage())
        return;

    caller = peer->id;
    if (!receiver.ProcessReceivedMessage(message))
        Log::Warning("the server does not know request {}", message.ID());
}

void CallServer::Resume(const Ref<Line>& line, HostID id)
{
    Close(line->peerID);
    const Ref<Peer> peer = peers.Get(id);
    line->Send(Message::System(peer ? PACKETID_SC_RECONNECT_SUCCESS : PACKETID_SC_RECONNECT_FAIL));
    if (!peer)
        return;

    // The server may not have noticed yet that the old link is dead.
    Drop(id);
    line->peerID = id;
    peer->line = line;
    peer->Flush();
    Join(*peer);
}

void CallServer::Join(Peer& peer)
{
    if (std::exchange(peer.hasJoined, true))
        return;
    peer.lastHeartbeat = Clock::RealTime();
    caller = peer.id;
    OnJoined.Publish(peer.id);
}

void CallServer::Tend(Peer& peer)
{
    const Micros now = Clock::RealTime();
    if (!peer.line && now - peer.downSince >= ToMicros(KeepSeconds)) {
        Close(peer.id);
    } else if (peer.line && peer.hasJoined && now - peer.lastHeartbeat >= ToMicros(HeartbeatSeconds)) {
        peer.lastHeartbeat = now;
        peer.Queue(Message::System(PACKETID_HEART_BIT, peer.pingMS));
    }
}

void CallServer::Remove(const Ref<Line>& line)
{
    lines.Remove(line->number);
    if (const Ref<Peer> peer = peers.Get(line->peerID)) {
        peer->line = nullptr;
        peer->downSince = Clock::RealTime();
    }
}
