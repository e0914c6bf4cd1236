#pragma once

#include "engine/flow/clock.h"
#include "net/transport/crypto.h"
#include "net/transport/message.h"
#include "net/transport/net_client.h"

#include <deque>
#include <mutex>

// The half of a CNetClient that the main thread shares with the socket's: states, queues, hello, heartbeat and resume.
// It calls no game code. Every transition happens under the one lock.
//
//   None -> ConnectBegin -> ConnectVerify -> Connected            a first connect, up to the hello
//   ConnectBegin, ConnectVerify -> None                           it has failed, or no hello has come in time
//   Connected -> ReconnectBegin -> ReconnectVerify -> Connected   a resume, after the socket has failed
//   ReconnectBegin, ReconnectVerify -> ReconnectFail              tried again each second
//   any resuming state -> ReconnectClose                          given up after a minute
class Connection : public std::enable_shared_from_this<Connection> {
public:
    using State = CNetClient::EConnectState;

    explicit Connection(Dialer dial) : dial(std::move(dial)) {}

    // Starts afresh, after Close.
    void Open(ServerAddress serverAddress, Micros now);
    void Close();

    // Starts, repeats or gives up what is due. False while no socket is open.
    bool KeepUp(Micros now);

    void Queue(Message message);

    // Starts to send the oldest queued message, unless a send is under way.
    void BeginSend();

    // Gives up all requests that wait to be sent, as lost.
    void DropQueuedRequests();

    // Each is handed out once. The results are ErrorType_None while there is nothing to tell.
    ErrorType TakeJoinResult() { return Take(joinResult, ErrorType::ErrorType_None); }
    ErrorType TakeLeaveResult() { return Take(leaveResult, ErrorType::ErrorType_None); }
    std::vector<std::int32_t> TakeLostRequests() { return Take(lostRequests, {}); }
    std::optional<Message> TakeReceived();

    // It has left, and something that the server said before is still unheard.
    bool HasLastWords() const
    {
        const std::scoped_lock lock(mutex);
        return leaveResult != ErrorType::ErrorType_None && !queRecv.empty();
    }
    State ConnectState() const { return Read(state); }
    bool HasHadSocket() const { return Read(generation) > 0; }
    std::int64_t HostID() const { return Read(hostID); }
    std::uint64_t PingMS() const { return Read(pingMS); }

private:
    class Attempt;

    template<class T> T Read(const T& field) const
    {
        const std::scoped_lock lock(mutex);
        return field;
    }

    template<class T> T Take(T& field, T resting)
    {
        const std::scoped_lock lock(mutex);
        return std::exchange(field, std::move(resting));
    }

    // All of these need the lock held.
    void BeginConnect(State next);
    void BeginResumeAttempt(Micros now);
    void CloseSocket();
    void Transmit(const Message& message);
    void Lose(std::int32_t requestID, std::string_view why);
    void LoseAnyRequest();
    void Leave(ErrorType why);

    void OnCallbackConnect();
    void OnCallbackSend();
    void OnCallbackRecv(Message message);
    void OnReceiveServerMessage(Message& message);
    void OnFirstHello(Message& hello);
    void OnClosedByServer();
    void OnSocketFailed(std::string_view reason);

    const Dialer dial;
    mutable std::mutex mutex;

    State state = State::None;
    ErrorType joinResult = ErrorType::ErrorType_None;
    ErrorType leaveResult = ErrorType::ErrorType_None;
    std::vector<std::int32_t> lostRequests;

    ServerAddress address;
    std::unique_ptr<Socket> socket; // none while the link is down
    std::uint64_t generation = 0;   // the number of that socket; what older ones report is ignored
    Micros tmReconnectStart = 0;
    Micros lastAttemptStart = 0;

    std::int64_t hostID = CNetClient::HostID_None;
    std::uint64_t pingMS = 0;
    Crypto crypto;

    std::deque<Message> queSend;
    std::deque<Message> queRecv;
    std::uint32_t SequenceNumSend = 0;
    int unfinishedSends = 0;
    std::optional<std::int32_t> requestBeingSent;
};
