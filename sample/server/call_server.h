#pragma once

#include "engine/core/ordered_map.h"
#include "engine/flow/stream.h"
#include "net/transport/socket.h"

class Message;
class RmiChannel;
class RmiStub;
class TcpAcceptor;

// The servers' end of the connection: hello, keys, heartbeat and resume. It works once in each frame, on the main
// thread and by the frame's clock, and hands every request to its receiver. ProtocolServer adds the calls of one protocol.
class CallServer {
public:
    using HostID = std::int64_t;

    static constexpr std::uint16_t AnyPort = 0;
    static constexpr double HeartbeatSeconds = 10;
    static constexpr double KeepSeconds = 90;      // how long a client whose link is down may resume
    static constexpr int MostSilentHeartbeats = 3; // then the link counts as broken
    static constexpr double DismissalSeconds = 5;

    // No client may hold up the others, or fill the memory. One that passes a limit of bytes is closed.
    static constexpr int MessagesPerFrame = 4;
    static constexpr int MostFarewells = 20; // of what a link has brought before its end
    static constexpr std::size_t MostUnreadBytes = 1 << 20;
    static constexpr std::size_t MostUnsentBytes = 4 << 20;

    explicit CallServer(RmiStub& receiver);
    ~CallServer();

    // Takes TCP connections on the loopback address, and answers the port. Throws std::system_error when that is taken.
    std::uint16_t Listen(std::uint16_t port = AnyPort);

    // Takes one socket that is not started yet. Any thread may call this.
    void Accept(std::unique_ptr<Socket> socket);

    // The client whose request is being handled; otherwise the one that was heard last.
    HostID Caller() const { return caller; }

    // Breaks a client's link as a bad network would. The client resumes.
    void Drop(HostID id);

    // Ends a client's connection in good order, after what was sent to it. It cannot resume.
    void Close(HostID id);

    // Ignores his further requests, and closes some seconds later: a client that is closed at once never sees its last notice.
    void Dismiss(HostID id);

    Subject<HostID> OnJoined;
    Subject<HostID> OnLinkDown; // of one who has joined
    Subject<HostID> OnLinkBack;
    Subject<HostID> OnLeft; // closed, or away for too long

protected:
    // What is sent there waits while the client's link is down. Throws for a client that the server does not have.
    Ref<RmiChannel> ChannelTo(HostID id) const;

private:
    class Inbox;
    struct Lobby;
    struct Line;
    struct Peer;

    void Pump();
    void Greet(std::unique_ptr<Socket> socket);
    void Serve(const Ref<Line>& line);
    bool HandleShare(const Ref<Line>& line);
    void Handle(const Ref<Line>& line, Message& message);
    void Resume(const Ref<Line>& line, HostID id);
    void Join(Peer& peer);
    void Tend(Peer& peer);
    void Expel(const Ref<Line>& line, std::string_view reason);
    void Break(const Ref<Line>& line);
    void Remove(const Ref<Line>& line);

    RmiStub& receiver;
    std::unique_ptr<Lobby> lobby;
    std::unique_ptr<TcpAcceptor> acceptor;
    OrderedMap<std::int64_t, Ref<Line>> lines; // by the host id that their hello offered
    OrderedMap<HostID, Ref<Peer>> peers;
    HostID caller = 0;
    Owner lifetime;
};
