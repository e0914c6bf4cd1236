#include "engine/platform/services/analytics.h"
#include "engine/platform/services/stand_in.h"

namespace Analytics {

namespace {

StandIn& Desk()
{
    return StandIn::For(Service::Analytics);
}

} // namespace

void Start(Settings)
{
    Desk().Start();
}

Load<ServiceAnswer> Track(Event event)
{
    // A token "abc" with level = 3 and a revenue of 4.99 USD, transaction T1, gives "event abc,
    // level = 3, 4.99 USD by T1".
    std::string call = "event " + event.token;
    for (const auto& [name, value] : event.parameters)
        call += fmt::format(", {} = {}", name, value);
    if (event.revenue)
        call += fmt::format(", {} {} by {}", event.revenue->amount, event.revenue->currencyCode, event.revenue->transactionId);
    Desk().Note(std::move(call));
    return Desk().AnswerLater([] { return Desk().QuietAnswer(); });
}

void SetPushToken(std::string token)
{
    Desk().Note("push token " + token);
}

// No link leads to a desktop's installation.
Stream<std::string> OnDeferredLink()
{
    return Subject<std::string>();
}

} // namespace Analytics
