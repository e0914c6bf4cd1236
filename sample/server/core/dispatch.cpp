/*
 * Brings a request to its handler and sends the client a refusal if that fails. Handlers enter the
 * map through AddHandler; Answer finds one, opens the exchange, runs the handler in a transaction
 * and turns what it throws into a refusal. SendReply and EchoInRefusal reach the same exchange,
 * and throw when no request is being answered.
 */
#include "sample/server/core/dispatch.h"

#include "net/transport/message.h"
#include "net/transport/rmi_channel.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/refusal.h"
#include "sample/server/core/transaction.h"
#include "sample/server/core/visitors.h"
#include "server/call_table.h"

namespace Server {

namespace {

// The request that is being answered.
struct Exchange {
    const CallInfo& call;
    bool hasReplied = false;
    Message echo;
};
// There is one place for all requests, so they must be answered one after another: an Answer
// inside a handler would replace the outer exchange.
std::optional<Exchange> exchange;

auto& Handlers()
{
    // Made at its first use, because the handler macros call AddHandler while other files' statics
    // are being set up, in no fixed order.
    static std::map<std::int32_t, RequestHandler> handlers;
    return handlers;
}

// What a message lacks reads as zeros. So a reply without a code leaves empty, and nobody waits for ever.
void SendRefusal(const Visitor& caller, const CallInfo& call, std::int32_t code, std::string_view echo)
{
    if (call.replyID == CallInfo::NoReply)
        return;
    Message reply;
    if (call.canRefuse)
        reply.Write(code);
    // The echo follows the code directly, as bytes that are already in the form of the message.
    std::ranges::copy(echo, reply.Advance(echo.size()));
    caller.channel->RmiSend(RmiContext::Reliable, call.replyID, std::move(reply));
}

void RunHandler(Realm& realm, const Ref<Visitor>& caller, const RequestHandler& handler, Message& request)
{
    // Checked before a transaction begins. Only handlers that run in no account are open to a
    // caller without one.
    Require(handler.place == Place::NoAccount || caller->accountID != Visitor::Nobody, NotSignedIn);
    Transaction transaction(realm, caller);
    if (handler.place == Place::CallersAccount)
        As(caller->accountID, [&] { handler.receive(request); });
    else
        handler.receive(request);

    // Stands before Commit, so that nothing is committed for a request whose client still waits
    // for a reply.
    if (exchange->call.replyID != CallInfo::NoReply && !exchange->hasReplied)
        throw std::logic_error("its handler has not replied");
    transaction.Commit();
}

} // namespace

bool AddHandler(std::int32_t callID, RequestHandler handler)
{
    // The first handler stays in the map. Thrown from a static's initializer, as with the macros,
    // this ends the program at its start.
    if (!Handlers().emplace(callID, handler).second)
        throw std::logic_error(fmt::format("request {} has two handlers", callID));
    return true;
}

std::vector<std::string> HandledRequests()
{
    std::vector<std::string> names;
    for (const CallInfo& call : CallTable)
        if (Handlers().contains(call.id))
            names.emplace_back(call.name);
    return names;
}

const CallInfo* FindCall(Service service, std::int32_t callID)
{
    const auto call = std::ranges::find(CallTable, callID, &CallInfo::id);
    // The id alone finds the call, and the service is compared afterwards: an id that belongs to
    // another server gives null.
    return call != std::end(CallTable) && call->service == service ? call : nullptr;
}

void Answer(Realm& realm, const Ref<Visitor>& caller, const CallInfo& call, Message& request)
{
    const auto handler = Handlers().find(call.id);
    if (handler == Handlers().end()) {
        Log::Error("{} has no handler", call.name);
        return SendRefusal(*caller, call, NotAllowed);
    }

    // Opened before the handler runs and closed only after the catch blocks, because a refusal
    // still reads the echo from it.
    exchange.emplace(Exchange{call});
    try {
        RunHandler(realm, caller, handler->second, request);
    } catch (const Refusal& refusal) {
        Log::Info("the server refuses {} with {}", call.name, refusal.code);
        SendRefusal(*caller, call, refusal.code, exchange->echo.ConvertTo());
    } catch (const std::exception& error) {
        Log::Error("the server fails at {}: {}", call.name, error.what());
        // Without the echo: what it names counts as answered, and a purchase that couldn't be written would be lost.
        SendRefusal(*caller, call, NotAllowed);
    }
    exchange.reset();
}

void SendRefusal(const Visitor& caller, const CallInfo& call, std::int32_t code)
{
    SendRefusal(caller, call, code, {});
}

void SendReply(Arguments arguments)
{
    // The reply goes to the current caller under the id that the request's call names.
    Addressee{Caller()}.Send(exchange.value().call.replyID, arguments);
    exchange->hasReplied = true;
}

void RequireWhole(const Message& request)
{
    // Bytes left over at the end are let through; only reading too far is refused.
    Require(request.Position() <= request.Length());
}

// A hostile client could name more than a reply holds.
void EchoInRefusal(Arguments arguments)
{
    Message echo;
    for (const Argument& argument : arguments)
        WriteFilled(echo, *argument.type, argument.value);
    // The code goes out before the echo, so there must still be room for it. The exchange takes
    // the echo only after this check.
    Require(echo.Remaining() >= sizeof(Code));
    exchange.value().echo = std::move(echo);
}

} // namespace Server
