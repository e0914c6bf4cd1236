#pragma once

#include "engine/core/device_clock.h"
#include "engine/core/ref.h"
#include "net/transport/dialer.h"
#include "net/transport/error_type.h"
#include "net/transport/is_connected_state.h"
#include "net/transport/net_connection_param.h"
#include "net/transport/rmi_context.h"

class RmiProxy;
class RmiStub;

// One TCP connection to one server, which resumes by itself after a drop. The socket is served on another thread;
// everything here is called, and calls back, on the main thread.
class CNetClient {
public:
    ENUM_IN_CLASS(EConnectState,
        None = 0,
        ConnectBegin = 1,
        ConnectVerify = 2,
        Connected = 3,
        Reconnecting = 4,
        ReconnectBegin = 5,
        ReconnectVerify = 6,
        ReconnectFail = 7,
        ReconnectClose = 8)

    static constexpr std::int64_t HostID_None = -1;

    // Dates the log's lines; the game hands in the server's time.
    static inline DateTime (*logClock)() = DeviceClock::Now;

    explicit CNetClient(Dialer dial = CurrentDialer());
    CNetClient(const CNetClient&) = delete;
    CNetClient& operator=(const CNetClient&) = delete;

    // Disconnects, and loses what is still queued. The client may be destroyed from within one of its own callbacks or handlers.
    ~CNetClient();

    // Ends the present connection and starts a new one. How that comes out is told to OnJoinServerComplete.
    ErrorType Connect(CNetConnectionParam cp);

    // Messages that are still queued, in either direction, wait for the next connection.
    void Disconnect();

    // Once a frame: reports a connect or a loss, drives a resume, starts one send and hands out one message.
    // The error of a message that cannot be read or handled passes on, with the message's id; that message is gone.
    void FrameMove();

    // While they are held back, messages that have come wait for a later frame.
    void HoldBack(bool hold);
    bool IsHoldingBack() const;

    // The sender's calls go through this connection from now on, and its OnRequestLost hears of those that are lost.
    void AttachProxy(RmiProxy& proxy);

    // Receivers are offered each message in the order attached. A receiver must outlive the connection.
    void AttachStub(RmiStub& stub);

    // Queues a message, also while the connection is down.
    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet);

    EConnectState ConnectState() const;
    IsConnectedState GetConnectedState() const;

    // True while connecting, connected or resuming.
    bool IsConnected() const;
    // The server has closed the connection, and something that it said before is still to be handed out.
    bool HasLastWords() const;

    // The id that the server's first hello gave this connection, or HostID_None.
    std::int64_t hostID() const;

    // The value that the last heartbeat carried.
    std::uint64_t GetPingMS() const;

private:
    class Core;
    Ref<Core> core;
};
