/*
 * Carries values from streams to handlers. Subscribe makes a listener, binds it to its owner and
 * connects it to the source; Listeners then passes on each value in order of subscription. Finish
 * reports the end through done, while End is silent. Handlers may end, subscribe or deliver from
 * inside a call, so each object holds a reference to itself and puts off its clean-up while
 * deliveries run.
 */
#include "engine/flow/listener.h"

#include "engine/core/log.h"

#include <algorithm>

namespace {

struct CallingSource final : StreamSource {
    explicit CallingSource(std::function<void(const Ref<Listener>&)> connect) : connect(std::move(connect)) {}
    void Connect(const Ref<Listener>& listener) override { connect(listener); }

    std::function<void(const Ref<Listener>&)> connect;
};

} // namespace

Listener::Listener(AnyHandler handler, Done done, std::source_location place)
    : handler(std::move(handler)), done(std::move(done)), place(place)
{
}

std::string Listener::LogName() const
{
    return fmt::format("a handler subscribed in {}{}", PlaceText(place), ForOwner());
}

void Listener::Deliver(const void* value)
{
    if (HasEnded())
        return;
    const auto self = Ref<Listener>::From(this);
    ++deliveries;
    try {
        handler.Call(value);
    } catch (...) {
        // A failing handler is logged and stays subscribed.
        LogError(LogName());
    }
    // Calls may nest; only the outermost frees the handler, which must not vanish while it runs.
    if (--deliveries == 0 && HasEnded())
        handler = {};
}

void Listener::Finish(std::exception_ptr error)
{
    if (HasEnded())
        return;
    const auto self = Ref<Listener>::From(this);
    // Taken out first, since End clears it. Ending before telling makes a second Finish from the
    // callback do nothing.
    const auto tell = std::exchange(done, nullptr);
    End();
    try {
        if (tell)
            tell(error);
        else if (error)
            std::rethrow_exception(error);
    } catch (...) {
        LogError(fmt::format("a stream subscribed in {}", PlaceText(place)));
    }
}

void Listener::End()
{
    if (HasEnded())
        return;
    const auto self = Ref<Listener>::From(this);
    Unbind();
    sources.Close();
    done = nullptr;
    if (deliveries == 0)
        handler = {};
}

void Subscription::End() const
{
    if (listener)
        listener->End();
}

Ref<StreamSource> StreamSource::Calling(std::function<void(const Ref<Listener>&)> connect)
{
    return Ref<CallingSource>::Make(std::move(connect));
}

Subscription StreamSource::Subscribe(Owner* owner, AnyHandler handler, Done done, std::source_location place)
{
    const auto self = Ref<StreamSource>::From(this);
    const auto listener = Ref<Listener>::Make(std::move(handler), std::move(done), place);
    listener->BindTo(owner);
    // Binding may already have ended it.
    if (!listener->HasEnded())
        Connect(listener);
    return Subscription(listener);
}

void Listeners::Connect(const Ref<Listener>& listener)
{
    // Whoever comes too late gets the end at once, with the same error.
    if (hasFinished)
        return listener->Finish(error);
    // Ended listeners are cleared out only when the list would have to grow, which spreads the
    // cost.
    if (all.size() == all.capacity())
        DropEnded();
    all.push_back(listener);
}

void Listeners::Deliver(const void* value, bool newestOnly)
{
    const auto self = Ref<Listeners>::From(this);
    const auto mine = ++newest;
    ++deliveries;
    // The count is fixed beforehand, so listeners added meanwhile miss this value. With
    // newestOnly, a handler that delivers 2 during 1 stops the round of 1, and later listeners get
    // only 2.
    for (std::size_t i = 0, count = all.size(); i < count && !(newestOnly && newest != mine); ++i)
        all[i]->Deliver(value);
    --deliveries;
}

void Listeners::Finish(std::exception_ptr reason)
{
    // Set before anyone is told, so that a subscription made by a callback is finished and not
    // added.
    if (std::exchange(hasFinished, true))
        return;
    const auto self = Ref<Listeners>::From(this);
    error = reason;
    for (const auto& listener : std::vector(all))
        listener->Finish(reason);
    DropEnded();
}

bool Listeners::Any() const
{
    return std::ranges::any_of(all, [](const auto& listener) { return !listener->HasEnded(); });
}

void Listeners::DropEnded()
{
    // Erasing during a delivery would shift the indices it counts by.
    if (deliveries == 0)
        std::erase_if(all, [](const auto& listener) { return listener->HasEnded(); });
}
