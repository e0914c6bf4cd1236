#pragma once

#include "engine/flow/load.h"
#include "engine/flow/stream.h"

#include <coroutine>
#include <memory>
#include <string_view>

// A Sequence is a coroutine for anything that takes time. It is a member of a component (or of another Owner) and
// ends with it, whoever awaits it; or it is a free function. Its arguments are values, Ref or Link. It awaits:
//
//   NextFrame(), EndOfFrame(), Seconds(s), RealSeconds(s), Until(condition)
//   another Sequence, All(a, b), AllOf(list), a Tween, a Running
//   a Load, for its value; Next(stream), for its next value; a Stream or ForEach(stream, action), to its end
//
// Waiting for what is already complete goes on at once. An error is raised in whoever awaits it, at last in the log.

class SequenceRun;

// Lets a waiting sequence go on, or raises an error in it. Only the first call counts.
class Resume {
public:
    Resume(Ref<SequenceRun> run, unsigned ticket) : run(std::move(run)), ticket(ticket) {}
    void operator()(std::exception_ptr error = nullptr) const;
    // False once the sequence has gone on or was stopped.
    bool IsAwaited() const;
    // Runs code of the sequence's author, if it still waits. Whatever that does, the sequence's locals last until it
    // returns; its error is raised in the sequence.
    void Within(const std::function<void()>& action) const;
    bool IsHurried() const;

private:
    Ref<SequenceRun> run;
    unsigned ticket;
};

// What a sequence waits for. `begin` arranges for a call of `resume`; all that it binds to `waits` ends with the wait.
struct Wait {
    std::function<void(Resume resume, Owner* waits)> begin;
    bool onlyPassesTime = false;
};

template<class T> struct NextValue {
    Stream<T> stream;
};

// A piece of work that takes time. It has not begun until it is run or awaited.
class [[nodiscard]] Sequence {
public:
    struct promise_type;

    Sequence(Sequence&& other) noexcept : frame(std::exchange(other.frame, nullptr)), closure(std::move(other.closure)) {}
    Sequence& operator=(Sequence&&) = delete;
    ~Sequence()
    {
        if (frame)
            frame.destroy();
    }

    // A lambda is handed over uncalled, so that its captures live as long as the sequence.
    template<class F> requires std::is_same_v<std::invoke_result_t<F&>, Sequence>
    Sequence(F lambda)
        : Sequence(Keep(
              new F(std::move(lambda)), [](void* held) { return (*static_cast<F*>(held))(); },
              [](void* held) { delete static_cast<F*>(held); }))
    {
    }

private:
    friend class SequenceRun;
    using Handle = std::coroutine_handle<promise_type>;

    explicit Sequence(Handle frame) : frame(frame) {}
    static Sequence Keep(void* lambda, Sequence (*call)(void*), void (*destroy)(void*));

    Handle frame;
    std::shared_ptr<void> closure;
};

struct Sequence::promise_type : Bound {
    using Place = std::source_location;

    struct Awaiter {
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) noexcept {}
        void await_resume();
        promise_type* promise;
    };
    template<class T> struct ValueAwaiter : Awaiter {
        T await_resume() { return Awaiter::await_resume(), std::move(*value); }
        Ref<T> value;
    };

    promise_type() = default;
    template<class First, class... Rest> promise_type(First& first, Rest&...)
    {
        if constexpr (std::is_base_of_v<Owner, std::remove_cvref_t<First>>)
            BindTo(const_cast<std::remove_cvref_t<First>*>(&first));
    }

    Sequence get_return_object() { return Sequence(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend(Place here = Place::current()) noexcept
    {
        place = here;
        return {};
    }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    Awaiter await_transform(Sequence inner, Place here = Place::current());
    Awaiter await_transform(Wait wait, Place here = Place::current());
    template<class T> Awaiter await_transform(const Stream<T>& stream, Place here = Place::current())
    {
        return await_transform(Wait{[stream](Resume resume, Owner* waits) { stream.Subscribe(waits, [] {}, resume); }}, here);
    }
    template<class T> ValueAwaiter<T> await_transform(NextValue<T> next, Place here = Place::current())
    {
        const auto value = Ref<T>::Make();
        const auto begin = [value, stream = next.stream](Resume resume, Owner* waits) {
            stream.Subscribe(
                waits,
                [value, resume](const T& given) {
                    if (resume.IsAwaited())
                        *value = given;
                    resume();
                },
                resume);
        };
        return {await_transform(Wait{begin}, here), value};
    }
    template<class T> ValueAwaiter<T> await_transform(const Load<T>& load, Place here = Place::current())
    {
        return await_transform(NextValue<T>{load}, here);
    }

    // Its component is destroyed.
    void End() override;
    static void CheckKept();

    SequenceRun* run = nullptr;
    bool isOrphan = false;
    std::exception_ptr error;
    std::exception_ptr incoming;
    Place place; // of its last wait, or its beginning
};

namespace SequenceRules {

// Arguments are copied into the sequence; references and views would dangle at the first wait.
template<class T> constexpr bool OutlivesWaits = !std::is_reference_v<T> && !std::is_same_v<T, std::string_view>;
// A lambda's class is incomplete in its own body.
template<class T> concept InsideLambda = !requires { sizeof(std::remove_cvref_t<T>); };

// A lambda with captures (only those can't be assigned) must be handed over uncalled.
template<class Lambda> struct LambdaPromise final : Sequence::promise_type {
    template<class... A> LambdaPromise(A&...)
    {
        if constexpr (!std::is_move_assignable_v<Lambda>)
            CheckKept();
    }
};

} // namespace SequenceRules

template<class First, class... Rest> struct std::coroutine_traits<Sequence, First, Rest...> {
    static_assert(SequenceRules::OutlivesWaits<First> || std::is_base_of_v<Owner, std::remove_cvref_t<First>>,
                  "a sequence belongs to a component or takes its arguments by value");
    static_assert((SequenceRules::OutlivesWaits<Rest> && ...), "a sequence takes its arguments by value");
    using promise_type = Sequence::promise_type;
};
template<SequenceRules::InsideLambda First, class... Rest> struct std::coroutine_traits<Sequence, First, Rest...> {
    static_assert((SequenceRules::OutlivesWaits<Rest> && ...), "a sequence takes its arguments by value");
    using promise_type = SequenceRules::LambdaPromise<std::remove_cvref_t<First>>;
};

// A hold on a sequence that was started. Letting go of it stops nothing.
class Running {
public:
    Running() = default;
    explicit Running(Ref<SequenceRun> run) : run(std::move(run)) {}
    bool IsRunning() const;
    // Also cancels what the sequence waits for, and calls nothing.
    void Stop() const;
    operator Wait() const;

private:
    Ref<SequenceRun> run;
};

// Holds one run; a new one stops the old one.
class RunSlot {
public:
    RunSlot() = default;
    RunSlot(const RunSlot&) = delete;
    ~RunSlot() { Stop(); }
    void operator=(Running next) { std::exchange(held, std::move(next)).Stop(); }
    void Stop() { held.Stop(); }
    bool IsRunning() const { return held.IsRunning(); }

private:
    Running held;
};

// Starting runs the first part inside the call. Component::Run ends with hiding; these do not.
Running RunWith(Owner* owner, Sequence sequence, Done done = nullptr);
Running RunAlways(Sequence sequence);
// Runs for its one subscriber, ends with the subscription, and completes at its end.
Stream<> AsStream(Sequence sequence);
// Steps a sequence to its end without frames: waits for frames and time are skipped. Throws the sequence's error, and
// throws when it waits for something that can't come now, such as a download.
void RunToEnd(Sequence sequence);

Wait NextFrame();
// After this frame's layout.
Wait EndOfFrame();
// Game time; 0 or less is the next frame.
Wait Seconds(double seconds);
Wait RealSeconds(double seconds);
// Checked at once and then in every frame.
Wait Until(std::function<bool()> condition);

// Side by side; the first error stops the others.
Wait AllOf(std::vector<Sequence> sequences);
template<class... S> Wait All(S... sequences)
{
    std::vector<Sequence> list;
    (list.emplace_back(std::move(sequences)), ...);
    return AllOf(std::move(list));
}

// To the end of a stream, handing each value to the action first. The action's error is raised in the sequence.
template<class T, class F> Wait ForEach(const Stream<T>& stream, F action)
{
    return {[stream, action](Resume resume, Owner* waits) {
        stream.Subscribe(
            waits, [resume, action = action](const T& value) mutable { resume.Within([&] { action(value); }); }, resume);
    }};
}

// The next value, or the type's neutral value when the stream ends without one.
template<class T> NextValue<T> Next(const Stream<T>& stream)
{
    return {stream};
}
