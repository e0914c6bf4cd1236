/*
 * Runs one ad slot through loading, showing and closing, and reports each step on its streams.
 * LoadAd and PlayAd start a request, and the service's answer comes back through HandleLoad or
 * HandleClose, which set the flags before they publish, so that a listener already sees the new
 * state.
 */
#include "account/rewarded_ad.h"

#include "engine/core/log.h"
#include "engine/platform/services/rewarded_ads.h"

BMRewardedAd::BMRewardedAd(std::string slot, std::string adUnitID) : slot(std::move(slot)), adUnitID(std::move(adUnitID))
{
    Log::Info("BMAdmob BMRewardedAD(){}", this->adUnitID);
}

void BMRewardedAd::LoadAd(std::vector<std::string> testDevices)
{
    // A remembered failure is answered with false, an ad that is ready with true, both without a
    // new request.
    if (strLastError || IsLoaded())
        return _onLoaded.Publish(!strLastError);
    // The exchange sets the flag and returns its old value. A second call during a load sends
    // nothing; its caller hears the answer to the first.
    if (std::exchange(isLoadingProgress, true))
        return;
    Log::Info("BMAdmob Send AdRequest{}", adUnitID);
    RewardedAds::LoadAd(slot, adUnitID, std::move(testDevices)).Subscribe(&answers, [this](const ServiceAnswer& answer) {
        HandleLoad(answer);
    });
}

void BMRewardedAd::PlayAd()
{
    // Goes through HandleClose so that listeners get the usual ending: OnComplete with false, then
    // OnClosed.
    if (!IsLoaded())
        return HandleClose({ServiceOutcome::Refusal});
    Log::Info("BMAdmob Show AD{}", adUnitID);
    RewardedAds::Show(slot).Subscribe(&answers, [this](const ServiceAnswer& answer) { HandleClose(answer); });
}

bool BMRewardedAd::IsLoaded() const
{
    return RewardedAds::IsLoaded(slot);
}

void BMRewardedAd::HandleLoad(const ServiceAnswer& answer)
{
    Log::Info("BMAdmob HandleLoad {}", answer.reason);
    isLoadingProgress = false;
    if (!answer.Succeeded())
        strLastError = answer.reason;
    _onLoaded.Publish(answer.Succeeded());
    if (strLastError)
        _onError.Publish(*strLastError);
}

void BMRewardedAd::HandleClose(const ServiceAnswer& answer)
{
    Log::Info("BMAdmob HandleClose {}", answer.reason);
    if (answer.Succeeded())
        isRewardAcceptable = true;
    // A video that ends as Closed gives no OnComplete at all, neither true nor false; only
    // OnClosed follows.
    if (answer.outcome != ServiceOutcome::Closed)
        _onComplete.Publish(answer.Succeeded());
    _onVideoClosed.Publish(true);
}
