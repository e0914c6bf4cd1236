#pragma once

#include "net/protocol/argument_type.h"

#include <memory>

class Message;

// What the handlers of all calls have in common.
class RmiHandlerBase {
protected:
    template<class T> static T Read(Message& msg)
    {
        T value{};
        Read(msg, ArgumentType<T>(), &value);
        return value;
    }

    static void Read(Message& msg, const Type& type, void* value);
    static void ReportUnhandled();

    std::shared_ptr<void> function;
};

// Holds the function that handles one call. It takes the call's arguments and answers true when it has handled them:
//     stub.ChatAck = [this](std::int32_t error) { return ChatAck(error); };
template<class... Arguments> class RmiHandler : RmiHandlerBase {
public:
    template<class F> requires(!std::is_same_v<F, RmiHandler>)
    RmiHandler& operator=(F handler)
    {
        function = std::make_shared<F>(std::move(handler));
        call = [](void* held, Arguments&... arguments) -> bool { return (*static_cast<F*>(held))(std::move(arguments)...); };
        return *this;
    }

    // If reading an argument throws, the function is not called.
    void Receive(Message& msg) const { Delivery{*this, Read<Arguments>(msg)...}; }

private:
    // A constructor, because only braces make the arguments be read from left to right.
    struct Delivery {
        Delivery(const RmiHandler& handler, Arguments... arguments)
        {
            const std::shared_ptr<void> held = handler.function; // it may replace itself while it runs
            if (!held || !handler.call(held.get(), arguments...))
                ReportUnhandled();
        }
    };

    bool (*call)(void*, Arguments&...) = nullptr;
};
