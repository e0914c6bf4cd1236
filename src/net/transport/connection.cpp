/*
 * Runs one link to a server as a state machine that survives the loss of its socket. Socket
 * callbacks arrive through an Attempt, while the owner drives connects, retries and sends by
 * calling KeepUp and BeginSend; both sides meet under one mutex. Incoming bytes are cut into
 * frames and decoded, then handled at once as system messages or put into queRecv. Outgoing
 * messages wait in queSend until BeginSend encodes and numbers them. Results and lost requests are
 * stored until the owner takes them.
 */
#include "net/transport/connection.h"

#include "engine/core/log.h"
#include "net/transport/body_transform.h"
#include "net/transport/frame_cutter.h"
#include "net/transport/rmi_channel.h"

using namespace BasicType;
using enum ErrorType;

namespace {

constexpr double ResumeSeconds = 60;
constexpr double SecondsBetweenAttempts = 1;
// A blocked port or a server that hangs would otherwise keep whoever connects waiting for minutes, or for ever.
constexpr double JoinSeconds = 15;

// ReconnectClose is left out because the resume is over there: KeepUp neither retries nor times it
// out.
bool IsResuming(Connection::State state)
{
    using enum Connection::State;
    return state == ReconnectBegin || state == ReconnectVerify || state == ReconnectFail;
}

bool IsJoining(Connection::State state)
{
    return state == Connection::State::ConnectBegin || state == Connection::State::ConnectVerify;
}

} // namespace

// Listens to one socket, and passes on what it hears for as long as that socket is the connection's.
class Connection::Attempt final : public SocketListener {
public:
    // BeginConnect has just raised the generation and holds the lock. The weak pointer keeps a
    // listener from prolonging the life of its connection.
    explicit Attempt(Connection& connection) : owner(connection.weak_from_this()), generation(connection.generation) {}

    void OnOpened() override { IfCurrent(&Connection::OnCallbackConnect); }
    void OnSent() override { IfCurrent(&Connection::OnCallbackSend); }
    void OnClosedByPeer() override { IfCurrent(&Connection::OnClosedByServer); }
    void OnFailed(std::string_view reason) override { IfCurrent(&Connection::OnSocketFailed, reason); }

    // Bodies are restored outside the lock, so that a large one does not hold up a frame.
    void OnReceived(std::string_view bytes) override
    {
        // A bad frame or body counts as a failed socket. A joined connection then resumes on a new
        // socket, with a new and empty cutter.
        try {
            cutter.Append(bytes);
            while (auto message = cutter.Next()) {
                Crypto keys;
                // The keys are fetched for each message, since a hello earlier in the same bytes
                // may just have set them.
                if (!IfCurrent([&](Connection& connection) { keys = connection.crypto; }))
                    return;
                DecodeBody(*message, keys);
                IfCurrent(&Connection::OnCallbackRecv, std::move(*message));
            }
        } catch (const std::exception& error) {
            OnFailed(error.what());
        }
    }

private:
    // Runs the action under the lock if this attempt is still the current one; false tells the
    // caller to stop.
    template<class F, class... A> bool IfCurrent(F action, A&&... arguments)
    {
        // Declared before the lock, so that the mutex outlives its release even if this is the
        // last owner.
        const auto connection = owner.lock();
        if (!connection)
            return false;
        // The mutex is not recursive, and Start and Send are called with it held. A socket must
        // therefore not call its listener from inside either of them.
        const std::scoped_lock lock(connection->mutex);
        // Both tests are needed: CloseSocket clears the socket but leaves the generation, while a
        // new attempt has a socket but another number.
        if (!connection->socket || connection->generation != generation)
            return false;
        std::invoke(action, *connection, std::forward<A>(arguments)...);
        return true;
    }

    std::weak_ptr<Connection> owner;
    std::uint64_t generation;
    FrameCutter cutter;
};

// Relies on Close having reset hostID, because only HostID_None makes the next hello count as a
// first one.
void Connection::Open(ServerAddress serverAddress, Micros now)
{
    const std::scoped_lock lock(mutex);
    address = std::move(serverAddress);
    lastAttemptStart = now;
    joinResult = ErrorType_None;
    leaveResult = ErrorType_None;
    BeginConnect(State::ConnectBegin);
}

void Connection::Close()
{
    const std::scoped_lock lock(mutex);
    CloseSocket();
    // In state None there is nothing more to report, so a repeated Close adds no second
    // AnyRequest.
    if (state != State::None)
        LoseAnyRequest();
    state = State::None;
    hostID = CNetClient::HostID_None;
}

// Takes at most one step per call. The test for the whole minute stands before the retry, so an
// overdue ReconnectFail ends instead of dialing again.
bool Connection::KeepUp(Micros now)
{
    const std::scoped_lock lock(mutex);
    if (state == State::Connected && !socket) {
        // Set once per outage, so retries do not extend the limit: a loss noticed at second 100 is
        // given up from second 160 on.
        tmReconnectStart = now;
        BeginResumeAttempt(now);
    } else if (IsResuming(state) && now - tmReconnectStart >= ToMicros(ResumeSeconds)) {
        CloseSocket();
        state = State::ReconnectClose;
        Leave(ErrorType_ReconnectFail);
    } else if (state == State::ReconnectFail && now - lastAttemptStart >= ToMicros(SecondsBetweenAttempts)) {
        BeginResumeAttempt(now);
    } else if (IsJoining(state) && now - lastAttemptStart >= ToMicros(JoinSeconds)) {
        OnSocketFailed("no hello has come");
    }
    // The socket exists as soon as dialing succeeds, so the two Begin states are excluded until
    // OnOpened has moved them on.
    return socket && state != State::ConnectBegin && state != State::ReconnectBegin;
}

void Connection::Queue(Message message)
{
    const std::scoped_lock lock(mutex);
    queSend.push_back(std::move(message));
}

void Connection::BeginSend()
{
    const std::scoped_lock lock(mutex);
    // With one message under way at a time, requestBeingSent is enough to name the request that a
    // failure cuts off.
    if (queSend.empty() || unfinishedSends > 0)
        return;
    if (!socket)
        return Log::Info("BeginSend() : IsConnected() == false");
    // The message stays queued through a resume and goes out once the state is Connected again.
    if (state != State::Connected)
        return Log::Info("BeginSend() : ConnectState != ReconnectState.Connected");

    // It leaves the queue for good: the server may act on a request whose send was cut, so none is sent twice.
    Message message = std::move(queSend.front());
    queSend.pop_front();
    try {
        EncodeBody(message, crypto);
    } catch (const MessageError& error) {
        return Lose(message.ID(), error.what());
    }
    // Stamped after encoding, so a message that fails to encode uses up no number. The first one
    // sent gets 1; a reconnect request goes straight to Transmit and keeps 0.
    message.SetSequenceNum(static_cast<std::int32_t>(++SequenceNumSend));
    // Must be set before Transmit, since a Send that throws ends in CloseSocket, which reports
    // this request as lost.
    if (!message.IsSystemMessage())
        requestBeingSent = message.ID();
    Transmit(message);
}

void Connection::DropQueuedRequests()
{
    const std::scoped_lock lock(mutex);
    // System messages are dropped along with the requests, but not reported.
    for (const Message& message : std::exchange(queSend, {}))
        if (!message.IsSystemMessage())
            Lose(message.ID(), "its connection was given up");
}

std::optional<Message> Connection::TakeReceived()
{
    const std::scoped_lock lock(mutex);
    if (queRecv.empty())
        return std::nullopt;
    Message message = std::move(queRecv.front());
    queRecv.pop_front();
    return message;
}

void Connection::BeginConnect(State next)
{
    state = next;
    // Raised before the Attempt copies it, so that callbacks of earlier sockets no longer match.
    ++generation;
    try {
        socket = dial(address);
        socket->Start(std::make_shared<Attempt>(*this));
    } catch (const std::exception& error) {
        Log::Error("BeginConnect error: {}", error.what());
        // A dial that throws takes the same path as a later failure: a resume goes to
        // ReconnectFail, a first connect to None with ErrorType_TCPConnectFailure.
        OnSocketFailed(error.what());
    }
}

void Connection::BeginResumeAttempt(Micros now)
{
    lastAttemptStart = now;
    BeginConnect(State::ReconnectBegin);
}

void Connection::CloseSocket()
{
    // OnCallbackSend clears this once the sends are finished, so a value left here means that the
    // request was cut off.
    if (const auto cut = std::exchange(requestBeingSent, std::nullopt))
        Lose(*cut, "its send was cut");
    // This may run within a callback of the same socket, so a Socket must bear being destroyed
    // there.
    socket = nullptr;
    // IfCurrent drops any later OnSent of the closed socket, so without this reset BeginSend would
    // wait for ever.
    unfinishedSends = 0;
}

// Needs an open socket: BeginSend tests for one, and IfCurrent does so for the reply to a hello.
void Connection::Transmit(const Message& message)
{
    // Counted before Send, because a failure sets the count back to zero in CloseSocket; counting
    // afterwards would leave 1 and block BeginSend.
    ++unfinishedSends;
    try {
        socket->Send(std::string(message.Frame()));
    } catch (const std::exception& error) {
        OnSocketFailed(error.what());
    }
}

void Connection::Lose(std::int32_t requestID, std::string_view why)
{
    Log::Warning("request {} is lost: {}", requestID, why);
    lostRequests.push_back(requestID);
}

// Also a request that has left whole may not have arrived, or its reply may be lost.
void Connection::LoseAnyRequest()
{
    lostRequests.push_back(RmiChannel::AnyRequest);
}

// The first reason counts: a server that refuses a resume closes right afterwards.
void Connection::Leave(ErrorType why)
{
    if (leaveResult == ErrorType_None)
        leaveResult = why;
}

void Connection::OnCallbackConnect()
{
    // An open socket is not yet a joined one: the hello, or the server's answer to a resume, has
    // to follow.
    state = state == State::ReconnectBegin ? State::ReconnectVerify : State::ConnectVerify;
}

void Connection::OnCallbackSend()
{
    if (--unfinishedSends == 0)
        requestBeingSent.reset();
}

void Connection::OnCallbackRecv(Message message)
{
    if (message.IsSystemMessage())
        OnReceiveServerMessage(message);
    else
        queRecv.push_back(std::move(message));
}

void Connection::OnReceiveServerMessage(Message& message)
{
    // Other negative ids match no case and are ignored.
    switch (message.ID()) {
    case PACKETID_HEART_BIT:
        pingMS = message.Read<std::uint64_t>();
        // Queued rather than transmitted, so the echo waits its turn behind earlier messages and
        // gets a sequence number.
        queSend.push_back(Message::System(PACKETID_HEART_BIT, pingMS));
        break;
    case PACKETID_SC_HOSTID_INFO:
        // A known host id means that this socket belongs to a resume. The request bypasses the
        // queue, which BeginSend does not touch before Connected.
        if (hostID == CNetClient::HostID_None)
            OnFirstHello(message);
        else
            Transmit(Message::System(PACKETID_CS_HOSTID_RECONNECT, hostID));
        break;
    case PACKETID_SC_RECONNECT_SUCCESS: state = State::Connected; break;
    // Only the reason is stored here; the state changes when the server closes or the resume time
    // runs out.
    case PACKETID_SC_RECONNECT_FAIL: Leave(ErrorType_ReconnectFail); break;
    }
}

void Connection::OnFirstHello(Message& hello)
{
    // The values must be read in wire order: eight bytes of host id, then three keys of four bytes
    // each.
    hostID = hello.Read<std::int64_t>();
    Crypto::Keys keys;
    for (std::uint32_t& key : keys)
        key = hello.Read<std::uint32_t>();
    crypto = Crypto(keys);

    state = State::Connected;
    queSend.push_back(Message::System(PACKETID_CS_HOSTID_RECV));
    joinResult = ErrorType_Ok;
}

// Unlike a failed socket, a close by the server is final: state None gives KeepUp nothing to
// resume.
void Connection::OnClosedByServer()
{
    CloseSocket();
    LoseAnyRequest();
    state = State::None;
    Leave(ErrorType_DisconnectFromRemote);
}

void Connection::OnSocketFailed(std::string_view reason)
{
    Log::Warning("the link to {}:{} failed in state {}: {}", address.hostname, address.port, state, reason);
    CloseSocket();
    // No AnyRequest is added here, since the failure that led to the resume has already reported
    // it.
    if (IsResuming(state)) {
        state = State::ReconnectFail;
        return;
    }

    // A connection that has joined stays Connected: KeepUp finds its socket gone, and resumes.
    LoseAnyRequest();
    if (state != State::Connected) {
        state = State::None;
        joinResult = ErrorType_TCPConnectFailure;
    }
}
