#pragma once

#include "engine/flow/load.h"
#include "engine/platform/services/service_answer.h"

#include <string>
#include <vector>

// Videos that a player watches for a reward. Each slot of the program holds one loaded video, which showing uses up. Several
// slots may ask for the same unit.
namespace RewardedAds {

Load<ServiceAnswer> Start();

Load<ServiceAnswer> LoadAd(std::string slot, std::string unitId, std::vector<std::string> testDevices = {});
bool IsLoaded(const std::string& slot);
// The answer means that the video is closed, so it comes in every case: Success when the reward was earned, Closed when the
// player left before that, Refusal when nothing could be shown.
Load<ServiceAnswer> Show(std::string slot);

} // namespace RewardedAds
