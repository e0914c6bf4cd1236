#pragma once

#include "base/enums/rewards/advertising_type.h"
#include "engine/core/ref.h"
#include "engine/scene/link.h"

struct BRAdvertisingReward;

// What the buttons share that offer a reward for watching a video.
namespace VideoOffer {

// The seconds without a further press after which a press counts.
inline constexpr double PressLull = 0.5;

std::int32_t MostInADay(AdvertisingType type);
std::int32_t LeftToday(AdvertisingType type);
// The text for the button: claim, `loadedText`, or not ready.
std::int32_t ButtonText(AdvertisingType type, std::int32_t loadedText);
// Plays the video behind the blocker, which the caller hides when the video closes; or tells the player why there is none.
void Play(AdvertisingType type, Link<SceneObject> touchBlocker);

// Takes the servers' new counts before they are stored. A reward that these tell of is no longer earned, though nobody may have
// heard the reply that brought it.
void SpendGranted(const std::vector<Ref<BRAdvertisingReward>>& counts);

} // namespace VideoOffer
