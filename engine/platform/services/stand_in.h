#pragma once

#include "engine/flow/load.h"
#include "engine/platform/services/service_answer.h"

#include <functional>
#include <string>
#include <vector>

ENUM(Service, GameService, Facebook, SignInWithApple, Store, Push, Analytics, RewardedAds)

// What plays a service on a desktop, where there is none. It talks to nobody.
class StandIn {
public:
    static StandIn& For(Service service);

    // How it answers from now on. At first the store and the ads refuse, since they give things of value; the others
    // succeed. Closed concerns only what the player could close, and is a success for all else.
    ServiceOutcome outcome = ServiceOutcome::Success;
    // One line for each call that it has carried out and that changes nothing else, such as "tag evening = true".
    Subject<std::string> onCall;

    // The rest serves the desktop's definitions of the services.

    // In the next frame: `start` with the answer, then the calls that were kept.
    Load<ServiceAnswer> Start(std::function<void(const ServiceAnswer&)> start = {});
    // In the next frame, or once it has started.
    void Later(std::function<void()> call);
    template<class Make> auto AnswerLater(Make make)
    {
        Load<decltype(make())> answer;
        Later([answer, make] { answer.Deliver(make()); });
        return answer;
    }
    void Note(std::string call);

    // The chosen outcome, of a dialog that the player sees and of work behind the scenes.
    ServiceAnswer DialogAnswer() const;
    ServiceAnswer QuietAnswer() const;
    // The same on this machine for ever, and another for each service.
    std::string UserId() const;

private:
    Service service{};
    bool hasStarted = false;
    std::vector<std::function<void()>> kept;
};
