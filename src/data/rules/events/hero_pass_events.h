#pragma once

#include "engine/core/date_time.h"

// The seasons of the hero passes.
namespace BMEvent {

// The end of that season of that pass, if it is running.
std::optional<DateTime> CheckHeroPassEvent(std::int32_t season, std::int32_t passType);

// The passes whose running season is the one that the player is in.
std::vector<std::int32_t> GetHeroPass2PassTypes();
bool AnyActiveHeroPass2Event();
// Of such a pass: the goods that unlock its premium rewards (else -1), and its end (else the least date).
std::int64_t GetHeroPass2PremiumTicketGoodsUID(std::int32_t passType);
DateTime GetHeroPass2EndTime(std::int32_t passType);

} // namespace BMEvent
