#pragma once

#include "engine/flow/listener.h"
#include "engine/flow/scheduler.h"

#include <limits>
#include <optional>

// The sending end of one subscription, for whoever makes a stream of his own.
template<class T> class Observer {
public:
    explicit Observer(Ref<Listener> listener) : listener(std::move(listener)) {}
    void Next(const T& value) const { listener->Deliver(&value); }
    void Finish(std::exception_ptr error = nullptr) const { listener->Finish(std::move(error)); }
    Done Finisher() const
    {
        return [*this](std::exception_ptr error) { Finish(std::move(error)); };
    }
    bool IsActive() const { return !listener->HasEnded(); }
    // What is bound to this ends with the subscription.
    Owner* Lifetime() const { return &listener->sources; }

private:
    Ref<Listener> listener;
};

// Values over time that others may listen to. Each subscriber gets its own copy of every operator's state.
// All operators of time count real time.
template<class T = Nothing> class Stream {
public:
    explicit Stream(Ref<StreamSource> source) : source(std::move(source)) {}
    // `connect(Observer<T>)` runs for each subscriber.
    template<class F> static Stream Create(F connect)
    {
        return Stream(StreamSource::Calling([connect](const Ref<Listener>& listener) { connect(Observer<T>(listener)); }));
    }
    static Stream Empty()
    {
        return Create([](Observer<T> out) { out.Finish(); });
    }

    // The subscription ends with its owner: a component or object when destroyed (not when hidden), a plain Owner, or
    // &Owner::Program(). Without one it ends at once. A handler's error is logged, and the subscription stays.
    Subscription Subscribe(Owner* owner, Handler<T> handler, Done done = nullptr,
                           std::source_location place = std::source_location::current()) const
    {
        return source->Subscribe(owner, std::move(handler), std::move(done), place);
    }
    void Subscribe(std::nullptr_t, Handler<T>, Done = nullptr) const = delete;

    template<class F, class U = std::decay_t<std::invoke_result_t<F, const T&>>> Stream<U> Select(F change) const
    {
        return Each<U>([change](const Observer<U>& out, const T& value) { out.Next(change(value)); });
    }
    Stream<> AsSignal() const
    {
        return Select([](const T&) { return Nothing(); });
    }
    // The test may ignore the value.
    template<class F> Stream Where(F fits) const
    {
        return Each<T>([fits](const Observer<T>& out, const T& value) mutable {
            bool passes = false;
            if constexpr (std::is_invocable_v<F&, const T&>)
                passes = fits(value);
            else
                passes = fits();
            if (passes)
                out.Next(value);
        });
    }
    Stream NotNone() const
    {
        return Where([](const T& value) { return bool(value); });
    }
    // Drops repeats; the first value passes.
    Stream Distinct() const
    {
        return Where(
            [last = std::optional<T>()](const T& value) mutable { return std::exchange(last, value) != std::optional(value); });
    }
    Stream Skip(int count) const
    {
        return Where([count]() mutable { return count <= 0 || count-- <= 0; });
    }
    // One value, then the end.
    Stream First() const
    {
        return Each<T>([isSpent = false](const Observer<T>& out, const T& value) mutable {
            if (std::exchange(isSpent, true))
                return;
            out.Next(value);
            out.Finish();
        });
    }
    template<class F> Stream First(F fits) const { return Where(std::move(fits)).First(); }
    // The value before and the new one; nothing for the first value.
    Stream<std::pair<T, T>> Pairwise() const
    {
        return Each<std::pair<T, T>>([last = std::optional<T>()](const auto& out, const T& value) mutable {
            if (const auto before = std::exchange(last, value))
                out.Next({*before, value});
        });
    }
    Stream StartWith(T first = {}) const
    {
        return Create([stream = *this, first](Observer<T> out) {
            out.Next(first);
            stream.Feed(out, out.Finisher());
        });
    }
    // Ends when both have ended, or with the first failure.
    Stream Merge(Stream other) const
    {
        return Create([stream = *this, other](Observer<T> out) {
            const Done done = [out, open = Ref<int>::Make(2)](std::exception_ptr error) {
                if (error || --*open == 0)
                    out.Finish(error);
            };
            stream.Feed(out, done);
            other.Feed(out, done);
        });
    }

    // A value passes, and all others are dropped for that long.
    Stream ThrottleFirst(double seconds) const
    {
        return Where([wait = ToMicros(seconds), opensAt = std::numeric_limits<Micros>::min()]() mutable {
            if (Clock::RealTime() < opensAt)
                return false;
            opensAt = Clock::RealTime() + wait;
            return true;
        });
    }
    // The last value passes after that long without another.
    Stream Debounce(double seconds) const
    {
        return Create([stream = *this, seconds](Observer<T> out) {
            const auto numbered =
                stream.Select([count = Ref<unsigned>::Make()](const T& value) { return Numbered{value, ++*count, count}; });
            numbered.Delay(seconds).Subscribe(
                out.Lifetime(),
                [out](const Numbered& late) {
                    if (late.number == *late.newest)
                        out.Next(late.value);
                },
                out.Finisher());
        });
    }
    Stream Delay(double seconds) const
    {
        return Postponed([wait = ToMicros(seconds)](Scheduler::Action action) {
            Scheduler::AtRealTime(Clock::RealTime() + wait, std::move(action));
        });
    }
    Stream DelayFrames(int count) const { return count > 0 ? DelayFrames(count - 1).Postponed(&Scheduler::InNextFrame) : *this; }
    // Drops all that comes within that time after subscribing.
    Stream IgnoreFirst(double seconds) const
    {
        return Create([stream = *this, seconds](Observer<T> out) {
            const auto opensAt = Clock::RealTime() + ToMicros(seconds);
            stream.Where([opensAt] { return Clock::RealTime() >= opensAt; }).Feed(out, out.Finisher());
        });
    }

protected:
    Ref<StreamSource> source;

private:
    struct Numbered {
        T value;
        unsigned number;
        Ref<unsigned> newest;
    };

    void Feed(const Observer<T>& out, Done done) const
    {
        Subscribe(out.Lifetime(), [out](const T& value) { out.Next(value); }, std::move(done));
    }
    template<class U, class F> Stream<U> Each(F step) const
    {
        return Stream<U>::Create([stream = *this, step](Observer<U> out) {
            stream.Subscribe(out.Lifetime(), [out, step = step](const T& value) mutable { step(out, value); }, out.Finisher());
        });
    }
    Stream Postponed(std::function<void(Scheduler::Action)> later) const
    {
        return Create([stream = *this, later](Observer<T> out) {
            stream.Subscribe(
                out.Lifetime(), [out, later](const T& value) { later([out, value] { out.Next(value); }); },
                [out, later](std::exception_ptr error) { later([out, error] { out.Finish(error); }); });
        });
    }
};

// A stream to publish on. Publishing calls all subscribers, in order of subscription, before it returns; nothing is
// replayed. During a delivery anything is allowed. Others get it as a Stream.
template<class T = Nothing> class Subject : public Stream<T> {
public:
    Subject() : Stream<T>(Ref<Listeners>::Make()) {}
    Subject(const Subject&) = delete;
    Subject& operator=(const Subject&) = delete;

    // By value: the first subscriber may destroy what the value came from.
    void Publish(T value) const { Own().Deliver(&value); }
    void Publish() const requires std::is_same_v<T, Nothing> { Publish(Nothing()); }
    void Complete() const { Own().Finish(nullptr); }
    void Fail(std::exception_ptr error) const { Own().Finish(std::move(error)); }
    bool HasSubscribers() const { return Own().Any(); }

private:
    Listeners& Own() const { return static_cast<Listeners&>(*this->source); }
};

// A value that can be read, and that tells a new subscriber at once and then every change.
template<class T> class ReactiveView : public Stream<T> {
public:
    // Follows a stream for as long as the owner lives.
    ReactiveView(Owner* owner, const Stream<T>& from, T first = {}) : ReactiveView(std::move(first))
    {
        from.Subscribe(owner, [view = *this](const T& value) { view.Change(value); });
    }
    const T& Value() const { return Own().value; }

protected:
    struct Held final : Listeners {
        explicit Held(T first) : value(std::move(first)) {}
        void Connect(const Ref<Listener>& listener) override
        {
            Listeners::Connect(listener);
            const T now = value;
            listener->Deliver(&now);
        }
        T value;
    };

    explicit ReactiveView(T first) : Stream<T>(Ref<Held>::Make(std::move(first))) {}
    Held& Own() const { return static_cast<Held&>(*this->source); }
    void Notify(T value) const
    {
        Own().value = value;
        Own().Deliver(&value, true);
    }
    void Change(T value) const
    {
        if (!(value == Value()))
            Notify(std::move(value));
    }
};

// The same for whoever may set it. Set during a delivery, the newer value goes to all and the older one to no more.
template<class T> class Reactive : public ReactiveView<T> {
public:
    Reactive(T first = {}) : ReactiveView<T>(std::move(first)) {}
    Reactive(const Reactive&) = delete;
    Reactive& operator=(const Reactive&) = delete;

    void Set(T value) { this->Change(std::move(value)); }
    // Tells the subscribers also when the value is the same.
    void SetAndNotify(T value) { this->Notify(std::move(value)); }
};

// Holds one subscription; a new one ends the old one.
class Slot {
public:
    Slot() = default;
    Slot(const Slot&) = delete;
    ~Slot() { End(); }
    void operator=(Subscription next) { std::exchange(held, std::move(next)).End(); }
    void End() { held.End(); }
    bool IsActive() const { return held.IsActive(); }

private:
    Subscription held;
};

// A tick after each period; at most one in a frame. `.StartWith()` adds one at once.
Stream<> Interval(double seconds);
// One tick, then the end.
Stream<> Timer(double seconds);
// A tick in each frame, with the per-frame hooks.
Stream<> EveryFrame();
void PublishEveryFrame();

// Reads an expression at once and in every frame; gives its first value and its changes.
template<class F> auto Watch(F expression)
{
    return EveryFrame().StartWith().Select([expression](Nothing) { return expression(); }).Distinct();
}

// One list when every source has delivered: the first value of each, or the neutral value where one ended without or failed.
template<class T> Stream<std::vector<T>> AllOf(std::vector<Stream<T>> sources)
{
    return Stream<std::vector<T>>::Create([sources](Observer<std::vector<T>> out) {
        const auto values = Ref<std::vector<T>>::Make(sources.size());
        const Done done = [out, values, open = Ref<std::size_t>::Make(sources.size() + 1)](std::exception_ptr) {
            if (--*open > 0)
                return;
            out.Next(*values);
            out.Finish();
        };
        for (std::size_t i = 0; i < sources.size(); ++i)
            sources[i].First().Subscribe(out.Lifetime(), [values, i](const T& value) { (*values)[i] = value; }, done);
        done(nullptr);
    });
}
