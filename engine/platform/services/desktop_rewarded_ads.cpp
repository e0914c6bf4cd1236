#include "engine/core/managed.h"
#include "engine/platform/services/rewarded_ads.h"
#include "engine/platform/services/stand_in.h"

#include <set>

namespace RewardedAds {
namespace {

Managed<std::set<std::string>> loadedUnits;

StandIn& Desk()
{
    return StandIn::For(Service::RewardedAds);
}

} // namespace

Load<ServiceAnswer> Start()
{
    return Desk().Start();
}

Load<ServiceAnswer> LoadAd(std::string unitId, std::vector<std::string>)
{
    return Desk().AnswerLater([unitId = std::move(unitId)] {
        const ServiceAnswer answer = Desk().QuietAnswer();
        if (answer.Succeeded())
            loadedUnits->insert(unitId);
        return answer;
    });
}

bool IsLoaded(const std::string& unitId)
{
    return loadedUnits->contains(unitId);
}

Load<ServiceAnswer> Show(std::string unitId)
{
    return Desk().AnswerLater([unitId = std::move(unitId)] {
        return loadedUnits->erase(unitId) ? Desk().DialogAnswer() : ServiceAnswer{ServiceOutcome::Refusal, "no video is loaded"};
    });
}

} // namespace RewardedAds
