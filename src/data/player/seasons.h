#pragma once

#include "base/enums/modes/season_type.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRSeasonValue;

namespace BMUserInfo {

void AddSeasonValue(const Ref<BRSeasonValue>& season);
void AddSeasonValue(const std::vector<Ref<BRSeasonValue>>& seasons);

Ref<BRSeasonValue> GetBRSeasonValue(SeasonType type);
// None while the season is unknown.
std::optional<DateTime> GetSeasonEnd(SeasonType type);

// Whether this is the number of the running season of that type.
bool CheckSeasonValue(SeasonType type, std::int32_t value);

// Whether the time lies in the running season, both ends included. True while the season is unknown.
bool CheckSameSeasonDay(DateTime time, SeasonType type = SeasonType::Daily);

} // namespace BMUserInfo
