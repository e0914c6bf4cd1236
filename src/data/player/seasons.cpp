/*
 * Stores season records in the player state by their type, and answers questions about their
 * number and dates from there. The checks differ in what they say while a season is unknown.
 */
#include "data/player/seasons.h"

#include "base/records/account/br_season_value.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

void AddSeasonValue(const Ref<BRSeasonValue>& season)
{
    State().SeasonValue.Set(static_cast<SeasonType>(season->iSeasonType), season);
}

void AddSeasonValue(const std::vector<Ref<BRSeasonValue>>& seasons)
{
    for (const auto& season : seasons)
        AddSeasonValue(season);
}

Ref<BRSeasonValue> GetBRSeasonValue(SeasonType type)
{
    return State().SeasonValue.Get(type);
}

std::optional<DateTime> GetSeasonEnd(SeasonType type)
{
    const auto season = GetBRSeasonValue(type);
    return season ? std::optional(season->tmEndDate) : std::nullopt;
}

bool CheckSeasonValue(SeasonType type, std::int32_t value)
{
    const auto season = GetBRSeasonValue(type);
    // An unknown season matches no number, while CheckSameSeasonDay accepts any time in that case.
    return season && season->iSeasonValue == value;
}

bool CheckSameSeasonDay(DateTime time, SeasonType type)
{
    const auto season = GetBRSeasonValue(type);
    // A time equal to tmStartDate or tmEndDate still counts.
    return !season || (season->tmStartDate <= time && time <= season->tmEndDate);
}

} // namespace BMUserInfo
