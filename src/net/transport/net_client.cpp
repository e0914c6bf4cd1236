/*
 * Runs the main thread's side of a connection. CNetClient is a thin shell around Core, which holds
 * the Connection, the callbacks of the present connect, the attached stubs and the loss listeners.
 * Sending seals a message and queues it on the Connection; FrameMove takes results, lost requests
 * and at most one received message out of it and calls game code with them. Since that code may
 * disconnect or connect anew before it returns, state is changed before a call and the callbacks
 * in use are held by a local ref.
 */
#include "net/transport/net_client.h"

#include "engine/core/log.h"
#include "engine/core/ordered_map.h"
#include "net/protocol/rmi_proxy.h"
#include "net/protocol/rmi_stub.h"
#include "net/transport/connection.h"

using enum ErrorType;

// The half of a client that belongs to the main thread and calls game code. That code may destroy the client, and
// senders may outlive it, so they and a running pump share this.
class CNetClient::Core final : public RmiChannel {
public:
    explicit Core(Dialer dial) : connection(std::make_shared<Connection>(std::move(dial))) {}

    bool IsOpen() const override { return isOpen; }

    void RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet) override
    {
        // The header must be stamped before the message is moved into the queue.
        packet.Seal(packetID, rmiContext);
        connection->Queue(std::move(packet));
    }

    void Disconnect()
    {
        // Cleared before the loss listeners run: one of them may connect again, and clearing it
        // afterwards would wipe out the new callbacks.
        startParam = nullptr;
        connection->Close();
        ReportLostRequests();
    }

    void CloseForGood()
    {
        // Set first, so that a loss listener that asks IsOpen already hears that sending is of no
        // use.
        isOpen = false;
        // An ordinary Disconnect leaves queued messages to the next connection. Here none will
        // follow, so queued requests are dropped ahead of the loss report that ends Disconnect.
        connection->DropQueuedRequests();
        Disconnect();
    }

    void FrameMove()
    {
        // Comes first, so that the outcome of a connect is told before any message of that
        // connection.
        ReportJoin();
        // What the server said before it closed is heard first, however long that is held back.
        if (startParam && connection->HasLastWords()) {
            // One message goes out per frame: with three left and nothing held back, three frames
            // end here and the fourth reports the leave.
            if (auto message = holdsBack ? std::nullopt : connection->TakeReceived())
                HandOut(*message);
            return;
        }
        ReportLeave();
        // Still set if OnLeaveServer has just connected again; the frame then goes on with the new
        // connection.
        if (!startParam)
            return;

        if (connection->KeepUp(Clock::RealTime()))
            connection->BeginSend();
        // Holding back stops only what comes in; resuming and sending have been seen to above.
        // Lost requests wait too, since the reply to one may be among the messages held.
        if (holdsBack)
            return;
        // A reply that had come before its link broke, as when the program went to the background, is not lost.
        if (auto message = connection->HostID() != HostID_None ? connection->TakeReceived() : std::nullopt)
            HandOut(*message);
        else
            ReportLostRequests();
    }

    const std::shared_ptr<Connection> connection;
    Ref<CNetConnectionParam> startParam; // none while disconnected; held during a callback, which may replace it
    std::vector<RmiStub*> listRmiStub;
    bool holdsBack = false;
    // The proxy's address is only a key here and is never followed.
    OrderedMap<const RmiProxy*, RmiProxy::LossListener> lossListeners;

private:
    void ReportJoin()
    {
        const auto param = startParam;
        // The result is taken even when there is no param, so one that nobody waits for is not
        // left for a later connection.
        if (const ErrorType result = connection->TakeJoinResult(); param && result != ErrorType_None)
            param->OnJoinServerComplete(result);
    }

    // It disconnects first, so that the callback may connect again.
    void ReportLeave()
    {
        // Disconnect clears startParam, so this ref is what keeps the callback alive while it
        // runs.
        const auto param = startParam;
        if (const ErrorType result = connection->TakeLeaveResult(); param && result != ErrorType_None) {
            Disconnect();
            param->OnLeaveServer(result);
        }
    }

    void ReportLostRequests()
    {
        // Each listener hears each lost id, whichever proxy sent the request, and has to know its
        // own.
        for (const std::int32_t requestID : connection->TakeLostRequests())
            for (const auto& [proxy, listener] : lossListeners)
                listener(requestID);
    }

    void HandOut(Message& message)
    {
        // FrameMove calls this only while startParam is set, so param needs no test. It stays
        // valid if a stub disconnects and then leaves the message unclaimed.
        const auto param = startParam;
        try {
            for (RmiStub* stub : listRmiStub)
                if (stub->ProcessReceivedMessage(message))
                    return;
            if (param->OnReceiveMessage)
                param->OnReceiveMessage(message);
            else
                Log::Warning("message {} is dropped: no receiver knows it", message.ID());
        } catch (const std::exception& error) {
            // Whatever was thrown goes on as a runtime_error, so a caller can't tell the causes
            // apart by type.
            throw std::runtime_error(fmt::format("message {}: {}", message.ID(), error.what()));
        }
    }

    bool isOpen = true;
};

CNetClient::CNetClient(Dialer dial) : core(Ref<Core>::Make(std::move(dial))) {}

CNetClient::~CNetClient()
{
    // Attached proxies may keep Core alive after this, so it has to be closed here and not by its
    // own destruction.
    core->CloseForGood();
}

ErrorType CNetClient::Connect(CNetConnectionParam cp)
{
    // Ends the present connection even if cp is refused on the next line.
    Disconnect();
    if (!cp.IsValid())
        return ErrorType_InvalidCallbackFunc;
    // Disconnect runs the loss listeners, and one of them may have connected meanwhile. That
    // connection is kept.
    if (IsConnected())
        return ErrorType_AlreadyConnected;

    // Has to read the address out of cp before the next line moves cp away.
    core->connection->Open({cp.hostname, cp.scrHostname, cp.port}, Clock::RealTime());
    core->startParam = Ref<CNetConnectionParam>::Of(std::move(cp));
    return ErrorType_Ok;
}

void CNetClient::Disconnect()
{
    core->Disconnect();
}

void CNetClient::FrameMove()
{
    const Ref<Core> held = core;
    held->FrameMove();
}

void CNetClient::HoldBack(bool hold)
{
    core->holdsBack = hold;
}

bool CNetClient::IsHoldingBack() const
{
    return core->holdsBack;
}

void CNetClient::AttachProxy(RmiProxy& proxy)
{
    proxy.m_core = core;
    // A proxy that has no OnRequestLost at this moment is not entered, so it must be set before
    // attaching.
    if (proxy.OnRequestLost)
        core->lossListeners.Set(&proxy, proxy.OnRequestLost);
}

void CNetClient::AttachStub(RmiStub& stub)
{
    // A stub attached again keeps its first place and is not offered a message twice.
    if (std::ranges::count(core->listRmiStub, &stub) == 0)
        core->listRmiStub.push_back(&stub);
}

void CNetClient::RmiSend(RmiContext rmiContext, std::int32_t packetID, Message packet)
{
    core->RmiSend(rmiContext, packetID, std::move(packet));
}

CNetClient::EConnectState CNetClient::ConnectState() const
{
    return core->connection->ConnectState();
}

IsConnectedState CNetClient::GetConnectedState() const
{
    if (!core->connection->HasHadSocket())
        Log::Info("socket == null{}", logClock().ToString("MM/dd/yyyy HH:mm:ss"));

    // Only None and ReconnectClose come out as SocketNone, so IsConnected stays true after an
    // attempt to resume has failed.
    switch (ConnectState()) {
    case EConnectState::ConnectBegin:
    case EConnectState::ConnectVerify:
    case EConnectState::Connected: return IsConnectedState::OK;
    case EConnectState::Reconnecting:
    case EConnectState::ReconnectBegin:
    case EConnectState::ReconnectVerify:
    case EConnectState::ReconnectFail: return IsConnectedState::Reconnect;
    default: return IsConnectedState::SocketNone;
    }
}

bool CNetClient::IsConnected() const
{
    return GetConnectedState() != IsConnectedState::SocketNone;
}

bool CNetClient::HasLastWords() const
{
    return core->connection->HasLastWords();
}

std::int64_t CNetClient::hostID() const
{
    return core->connection->HostID();
}

std::uint64_t CNetClient::GetPingMS() const
{
    return core->connection->PingMS();
}
