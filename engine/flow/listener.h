#pragma once

#include "engine/core/ref.h"
#include "engine/flow/owner.h"

#include <exception>
#include <functional>
#include <source_location>
#include <vector>

// The value of a stream that only says "now".
struct Nothing {
    bool operator==(const Nothing&) const = default;
};

// Hears of the end of a stream or sequence: with the error that ended it, or none.
using Done = std::function<void(std::exception_ptr)>;

// A function of a value whose type only its maker knows. Much cheaper for the compiler than std::function.
class AnyHandler {
public:
    AnyHandler() = default;
    AnyHandler(AnyHandler&& other) noexcept
        : closure(std::exchange(other.closure, nullptr)), call(other.call), destroy(other.destroy)
    {
    }
    AnyHandler& operator=(AnyHandler&& other) noexcept
    {
        std::swap(closure, other.closure);
        std::swap(call, other.call);
        std::swap(destroy, other.destroy);
        return *this;
    }
    ~AnyHandler()
    {
        if (closure)
            destroy(closure);
    }
    void Call(const void* value) const { call(closure, value); }

protected:
    void* closure = nullptr;
    void (*call)(void* closure, const void* value) = nullptr;
    void (*destroy)(void* closure) = nullptr;
};

// A function of one value, which it may ignore.
template<class T> class Handler : public AnyHandler {
public:
    template<class F> requires(!std::is_same_v<F, Handler>)
    Handler(F function)
    {
        closure = new F(std::move(function));
        call = &Invoke<F>;
        destroy = [](void* held) { delete static_cast<F*>(held); };
    }
    void operator()(const T& value) const { Call(&value); }

private:
    template<class F> static void Invoke(void* held, const void* value)
    {
        auto& function = *static_cast<F*>(held);
        if constexpr (std::is_invocable_v<F&, const T&>) {
            static_assert(std::is_void_v<std::invoke_result_t<F&, const T&>>,
                          "a handler returns nothing; to take time it runs a sequence");
            function(*static_cast<const T*>(value));
        } else {
            static_assert(std::is_void_v<std::invoke_result_t<F&>>, "a handler returns nothing; to take time it runs a sequence");
            function();
        }
    }
};

// The receiving end of one subscription, the same code for all types of value.
class Listener final : public Bound, private Logged {
public:
    Listener(AnyHandler handler, Done done, std::source_location place);
    ~Listener() { Unbind(); }

    // Both are guarded, and do nothing once it has ended.
    void Deliver(const void* value);
    void Finish(std::exception_ptr error);
    // Ends it without a word to the subscriber.
    void End() override;
    bool HasEnded() const { return sources.IsClosed(); }

    Owner sources{this}; // what feeds it, and so ends with it

private:
    std::string LogName() const override;

    AnyHandler handler;
    Done done;
    std::source_location place; // of the subscribing, for the log
    int deliveries = 0;         // running now; the handler is freed only after they return
};

// Ends a subscription early. Letting go of it ends nothing.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(Ref<Listener> listener) : listener(std::move(listener)) {}
    void End() const;
    bool IsActive() const { return listener && !listener->HasEnded(); }

private:
    Ref<Listener> listener;
};

// What a stream takes its values from.
struct StreamSource {
    virtual ~StreamSource() = default;
    virtual void Connect(const Ref<Listener>& listener) = 0;

    static Ref<StreamSource> Calling(std::function<void(const Ref<Listener>&)> connect);
    Subscription Subscribe(Owner* owner, AnyHandler handler, Done done, std::source_location place);
};

// The subscribers of one subject.
class Listeners : public StreamSource {
public:
    void Connect(const Ref<Listener>& listener) override;
    // With `newestOnly`, a delivery stops when a newer one has run inside it.
    void Deliver(const void* value, bool newestOnly = false);
    void Finish(std::exception_ptr error);
    bool Any() const;
    bool HasFinished() const { return hasFinished; }

private:
    void DropEnded();

    std::vector<Ref<Listener>> all;
    int deliveries = 0;
    unsigned newest = 0;
    bool hasFinished = false;
    std::exception_ptr error;
};
