#include "engine/platform/services/stand_in.h"

#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "engine/platform/application.h"

#include <map>

namespace {

Managed<std::map<Service, StandIn>> standIns;

} // namespace

StandIn& StandIn::For(Service service)
{
    // A map's entries stay in place when others are added, so the reference given out, and the
    // this that waiting calls hold, remain valid.
    const auto [entry, isNew] = standIns->try_emplace(service);
    StandIn& standIn = entry->second;
    if (isNew) {
        standIn.service = service;
        standIn.hasStarted = service == Service::SignInWithApple;
        if (service == Service::Store || service == Service::RewardedAds)
            standIn.outcome = ServiceOutcome::Refusal;
    }
    return standIn;
}

Load<ServiceAnswer> StandIn::Start(std::function<void(const ServiceAnswer&)> start)
{
    // Set first, so that the start's own answer is scheduled ahead of the kept calls instead of
    // joining them. It holds for a refused start too: the kept calls still run.
    hasStarted = true;
    const auto started = AnswerLater([this, start = std::move(start)] {
        const ServiceAnswer answer = QuietAnswer();
        if (start)
            start(answer);
        return answer;
    });
    for (auto& call : std::exchange(kept, {}))
        Later(std::move(call));
    return started;
}

void StandIn::Later(std::function<void()> call)
{
    if (hasStarted)
        Scheduler::InNextFrame(std::move(call));
    else
        kept.push_back(std::move(call));
}

void StandIn::Note(std::string call)
{
    Later([this, call = std::move(call)] { onCall.Publish(call); });
}

ServiceAnswer StandIn::DialogAnswer() const
{
    return outcome == ServiceOutcome::Closed ? ServiceAnswer{outcome, "closed by the player"} : QuietAnswer();
}

ServiceAnswer StandIn::QuietAnswer() const
{
    // Closed becomes a success here, because there is no dialog to close.
    return outcome == ServiceOutcome::Refusal ? ServiceAnswer{outcome, "not available"} : ServiceAnswer{ServiceOutcome::Success};
}

std::string StandIn::UserId() const
{
    // The service's number is part of the id, so renumbering Service would change the ids.
    return fmt::format("desktop-{}-{}", static_cast<int>(service), Application::DeviceId());
}
