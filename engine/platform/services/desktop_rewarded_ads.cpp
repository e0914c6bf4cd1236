/*
 * Plays rewarded videos on a desktop by remembering which slots are loaded. LoadAd adds a slot
 * when its answer succeeds, and Show takes it out again; the unit and the test devices are
 * ignored.
 */
#include "engine/core/managed.h"
#include "engine/platform/services/rewarded_ads.h"
#include "engine/platform/services/stand_in.h"

#include <set>

namespace RewardedAds {

namespace {

Managed<std::set<std::string>> loadedSlots;

StandIn& Desk()
{
    return StandIn::For(Service::RewardedAds);
}

} // namespace

Load<ServiceAnswer> Start()
{
    return Desk().Start();
}

Load<ServiceAnswer> LoadAd(std::string slot, std::string, std::vector<std::string>)
{
    return Desk().AnswerLater([slot = std::move(slot)] {
        const ServiceAnswer answer = Desk().QuietAnswer();
        if (answer.Succeeded())
            loadedSlots->insert(slot);
        return answer;
    });
}

bool IsLoaded(const std::string& slot)
{
    return loadedSlots->contains(slot);
}

Load<ServiceAnswer> Show(std::string slot)
{
    return Desk().AnswerLater([slot = std::move(slot)] {
        // The slot is used up before the outcome is asked for, so a video that the player closes
        // has to be loaded again too. erase gives 0 for an empty slot, which leads to the refusal.
        return loadedSlots->erase(slot) ? Desk().DialogAnswer() : ServiceAnswer{ServiceOutcome::Refusal, "no video is loaded"};
    });
}

} // namespace RewardedAds
