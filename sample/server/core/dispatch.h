#pragma once

#include "net/protocol/rmi_handler.h"
#include "sample/server/core/call.h"

namespace Server {

struct Realm;

// Where a handler runs.
enum class Place { CallersAccount, NoAccount };

struct RequestHandler {
    Place place;
    void (*receive)(Message& request);
};

bool AddHandler(std::int32_t callID, RequestHandler handler);
// The names of the requests that have one.
std::vector<std::string> HandledRequests();

// Null for an id that is no request to that server.
const CallInfo* FindCall(Service service, std::int32_t callID);

// Runs the request's handler as one transaction, or refuses.
void Answer(Realm& realm, const Ref<Visitor>& caller, const CallInfo& call, Message& request);
void SendRefusal(const Visitor& caller, const CallInfo& call, std::int32_t code);

// Refuses a request whose arguments were read beyond its end. They would read as zeros, and could be many.
void RequireWhole(const Message& request);

// What a refusal of this request carries after its code, for the few replies of which the client reads more even then.
void EchoInRefusal(Arguments arguments);

template<class Call, class... Parameters> void Receive(Message& request, void (*handle)(Parameters...))
{
    static_assert(std::is_same_v<typename Call::Takes, TypeList<std::decay_t<Parameters>...>>,
                  "a handler takes the arguments that calls.txt gives its request");
    RmiHandler<std::decay_t<Parameters>...> reader;
    reader = [handle, &request](auto... arguments) {
        RequireWhole(request);
        return handle(std::move(arguments)...), true;
    };
    reader.Receive(request);
}

} // namespace Server

// Answers NameReq of the game server in the caller's account. Inside, Reply takes the arguments of NameAck after its code.
#define HANDLER(Name, ...) HANDLER_OF(GameCalls, CallersAccount, Name, __VA_ARGS__)
// These run in no account, and also for a connection that has not signed in. As() enters one.
#define PUBLIC_HANDLER(Name, ...) HANDLER_OF(GameCalls, NoAccount, Name, __VA_ARGS__)
#define CENTER_HANDLER(Name, ...) HANDLER_OF(CenterCalls, NoAccount, Name, __VA_ARGS__)
#define MATCH_HANDLER(Name, ...) HANDLER_OF(MatchCalls, NoAccount, Name, __VA_ARGS__)

#define HANDLER_OF(Calls, place, Name, ...) \
    namespace { \
    struct Name##Handler : ::Server::Calls::Name##Req { \
        static void Handle(__VA_ARGS__); \
        static void Read(Message& request) \
        { \
            ::Server::Receive<Name##Req>(request, Handle); \
        } \
    }; \
    [[maybe_unused]] const bool has##Name##Handler = \
        ::Server::AddHandler(Name##Handler::CallID, {::Server::Place::place, Name##Handler::Read}); \
    } \
    void Name##Handler::Handle(__VA_ARGS__)
