#pragma once

#include "engine/flow/stream.h"

// Work that has begun and gives exactly one value, then completes. Later subscribers get the same at once.
// Copies are the same load: the worker keeps one to deliver through. `co_await load` gives the value.
template<class T> class Load : public Stream<T> {
public:
    Load() : Stream<T>(Ref<Held>::Make()) {}
    static Load Of(T value)
    {
        Load load;
        load.Deliver(std::move(value));
        return load;
    }

    // Only the first value counts.
    void Deliver(T value) const
    {
        const auto held = Ref<Held>::From(&Own());
        if (IsDone())
            return;
        held->value = value;
        held->Deliver(&value);
        held->Finish(nullptr);
    }

    bool IsDone() const { return Own().value || Own().HasFinished(); }
    // The neutral value until it has arrived.
    T Value() const { return Own().value.value_or(T()); }
    // False once nobody waits, so that the worker can stop.
    bool HasSubscribers() const { return Own().Any(); }

private:
    struct Held final : Listeners {
        void Connect(const Ref<Listener>& listener) override
        {
            if (!value)
                return Listeners::Connect(listener);
            listener->Deliver(&*value);
            listener->Finish(nullptr);
        }
        std::optional<T> value;
    };

    Held& Own() const { return static_cast<Held&>(*this->source); }
};
