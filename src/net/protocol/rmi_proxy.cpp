/*
 * Turns a call into a message and queues it on the attached channel, or reports it as lost. Send
 * writes the arguments, then hands over to the virtual RmiSend.
 */
#include "net/protocol/rmi_proxy.h"

#include "engine/core/log.h"
#include "net/transport/message.h"
#include "net/transport/message_marshal.h"

RmiProxy::RmiProxy() = default;

RmiProxy::~RmiProxy() = default;

void RmiProxy::RmiSend(RmiContext rmiContext, std::int32_t packetID, Message msg)
{
    Log::Info("RmiSend : {}", packetID);
    if (m_core && m_core->IsOpen())
        return m_core->RmiSend(rmiContext, packetID, std::move(msg));

    if (!OnRequestLost)
        throw std::logic_error(fmt::format("call {} was made on a sender that has no connection", packetID));
    Log::Warning("request {} is lost: there is no connection", packetID);
    OnRequestLost(packetID);
}

void RmiProxy::Send(RmiContext rmiContext, std::int32_t packetID, std::initializer_list<Argument> arguments)
{
    // Told before anything is written, so for a call that fails the listeners hear first that it
    // was made, then that it was lost.
    if (OnRequestSent)
        OnRequestSent(packetID);

    Message msg;
    try {
        for (const Argument& argument : arguments)
            MessageMarshal::Write(msg, *argument.type, argument.value);
    } catch (const MessageError& error) {
        if (OnRequestLost)
            OnRequestLost(packetID);
        // Thrown anew to add the call's number, which the marshalling error lacks.
        throw MessageError(fmt::format("call {}: {}", packetID, error.what()));
    }
    RmiSend(rmiContext, packetID, std::move(msg));
}
