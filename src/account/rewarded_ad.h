#pragma once

#include "engine/flow/stream.h"

struct ServiceAnswer;

// One slot for rewarded videos: it loads one at a time, plays it, and remembers whether its reward was earned.
class BMRewardedAd {
public:
    BMRewardedAd(std::string slot, std::string adUnitID);

    // Answers on OnLoaded. After one failure the service is not asked again in this run.
    void LoadAd(std::vector<std::string> testDevices = {});
    // Always ends on OnClosed, at once if nothing is loaded.
    void PlayAd();

    bool IsLoaded() const;
    bool IsLoadingProgress() const { return isLoadingProgress; }
    // The service's message, if a load has failed.
    const std::optional<std::string>& LastLoadError() const { return strLastError; }

    // From watching to the end until the reward is claimed.
    bool IsRewardAcceptable() const { return isRewardAcceptable; }
    void DisableRewardAcceptableFlag() { isRewardAcceptable = false; }

    Stream<bool> OnLoaded() const { return _onLoaded; }
    // True when the reward is earned, false when nothing could be played.
    Stream<bool> OnComplete() const { return _onComplete; }
    Stream<bool> OnClosed() const { return _onVideoClosed; }
    Stream<std::string> OnError() const { return _onError; }

private:
    void HandleLoad(const ServiceAnswer& answer);
    void HandleClose(const ServiceAnswer& answer);

    std::string slot, adUnitID;
    bool isLoadingProgress = false;
    bool isRewardAcceptable = false;
    std::optional<std::string> strLastError;
    Subject<bool> _onLoaded;
    Subject<bool> _onComplete;
    Subject<bool> _onVideoClosed;
    Subject<std::string> _onError;
    Owner answers;
};
