#pragma once

#include "base/enums/rewards/advertising_type.h"
#include "engine/flow/stream.h"

// The two slots for rewarded videos: the free summon and the free mail. The game server gives the reward, when a screen asks
// for it. Before Start, and for any other type, all of this answers no, does nothing, and streams nothing.
namespace BMAdmob {

void Start();
// Whether videos may be offered at all.
bool IsValid();
std::string GetUnitAD(AdvertisingType type);

void LoadAD(AdvertisingType type);
// False only before Start.
bool ShowAD(AdvertisingType type);
bool IsLoaded(AdvertisingType type);
bool IsLoadingProgress(AdvertisingType type);
// The service's message, if a load has failed; that is final for the run.
std::optional<std::string> LastLoadError(AdvertisingType type);

// Cleared once the server has granted the reward (VideoOffer::SpendGranted), so that a refused request does not lose it.
bool IsRewardAcceptable(AdvertisingType type);
void DisableRewardAcceptableFlag(AdvertisingType type);

Stream<bool> OnLoadAsObservableAdvertise(AdvertisingType type);
Stream<bool> OnCompleteAsObservableAdvertise(AdvertisingType type);
Stream<bool> OnVideoClosedAsObservableAdvertise(AdvertisingType type);

} // namespace BMAdmob
