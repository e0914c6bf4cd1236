#pragma once

#include "base/enums/adjust_event_type.h"

#include <functional>

// The attribution analytics. The built-in table bromadjust.json gives each milestone its token in each edition.
namespace BMAdjust {

// Once, at the start.
void StartAdjust();
// Where events get the account's id from; it answers none until the player has reached the hub.
void SetAccountSource(std::function<std::optional<std::int32_t>()> source);

// Empty for a milestone that is not reported.
std::string GetEventToken(AdjustEventType type);
void TrackEvent(AdjustEventType type);
void TrackEvent(std::string eventToken);

// Both follow every purchase in the store.
void FirstRevenue();
void Revenue(std::string isoCurrencyCode, float localizedPrice, std::string transactionID);

void SetDeviceToken(std::string pushToken);

} // namespace BMAdjust
