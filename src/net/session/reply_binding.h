#pragma once

#include "net/protocol/rmi_handler.h"
#include "net/session/reply_publisher.h"
#include "net/session/server_session.h"

// The one shape of the handlers of the game and the match session. They are found by folder; their file names its session by
// `using namespace GameReplies` or `MatchReplies`.

// Handles NameAck when its code is 0, and takes the arguments that follow the code. Any other code goes to OnRequestFailed and
// to the server-error popup, and nothing is applied.
//     REPLY(ChangeParty, Parties parties)
//     {
//         StoreParties(parties);
//         Publish(OnChangePartyAck, 0);
//     }
#define REPLY(Name, ...) \
    static void Name##Ack(__VA_ARGS__); \
    static const Binding<Stub> binds##Name##Ack([](Stub& stub, ServerSession& session) { \
        Fill(Receiver::Name##Ack(stub), Answer(session, Requests::Rmi_##Name##Req, &Name##Ack)); \
    }); \
    static void Name##Ack(__VA_ARGS__)

// Takes the popup's place when that request is refused. Its body sees the code as `error`.
#define REFUSAL(Name) \
    static void Name##Refused(std::int32_t error); \
    static const Ending refuses##Name(Requests::Rmi_##Name##Req, &Ending::Steps::refuse, &Name##Refused); \
    static void Name##Refused([[maybe_unused]] std::int32_t error)

// After all else, the reply's code goes out on that stream, whether it is 0 or not.
#define CODE_ON(Name, stream) \
    static const Ending tells##Name(Requests::Rmi_##Name##Req, &Ending::Steps::tell, \
                                    [](std::int32_t error) { Publish(stream, error); });

// Handles the message of that whole name with all its arguments: a notice, a reply without a code, or one whose arguments count
// after a refusal too. The last kind asks Session().Refused first.
#define MESSAGE(Name, ...) \
    static void Name(__VA_ARGS__); \
    static const Binding<Stub> binds##Name([](Stub& stub, ServerSession&) { Fill(Receiver::Name(stub), Always(&::Name)); }); \
    static void Name(__VA_ARGS__)

namespace Replies {

template<class Record> using List = std::vector<Ref<Record>>;

template<class T> void Publish(const SessionStream<T>& stream, std::type_identity_t<T> value = {})
{
    ReplyPublisher::Publish(stream, std::move(value));
}

// The rest is what the macros are made of.

// One entry of the list of all handlers of a protocol.
template<class Stub> class Binding {
public:
    using Bind = void (*)(Stub&, ServerSession&);

    explicit Binding(Bind bind) : bind(bind), earlier(std::exchange(latest, this)) {}

    static void BindAll(Stub& stub, ServerSession& session)
    {
        for (const Binding* binding = latest; binding; binding = binding->earlier)
            binding->bind(stub, session);
    }

private:
    static inline const Binding* latest = nullptr;
    Bind bind;
    const Binding* earlier;
};

// Notes one thing in which the end of a request differs from the rule.
struct Ending {
    using Step = void (*)(std::int32_t error);
    struct Steps {
        Step refuse = nullptr;
        Step tell = nullptr;
    };

    Ending(std::int32_t requestID, Step Steps::* which, Step step);
    static void Conclude(ServerSession& session, std::int32_t requestID, std::int32_t error);
};

template<class... Arguments, class F> void Fill(RmiHandler<Arguments...>& handler, F function)
{
    constexpr bool fits = std::is_invocable_v<F, Arguments...>;
    static_assert(fits, "a reply's handler takes the arguments that calls.txt gives the reply");
    if constexpr (fits)
        handler = std::move(function);
}

template<class... Arguments> auto Answer(ServerSession& session, std::int32_t requestID, void (*apply)(Arguments...))
{
    return [&session, requestID, apply](std::int32_t error, Arguments... arguments) {
        if (error == 0)
            apply(std::move(arguments)...);
        Ending::Conclude(session, requestID, error);
        return true;
    };
}

template<class... Arguments> auto Always(void (*handle)(Arguments...))
{
    return [handle](Arguments... arguments) {
        handle(std::move(arguments)...);
        return true;
    };
}

} // namespace Replies
