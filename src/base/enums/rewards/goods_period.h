#pragma once

#include "base/enums/modes/season_type.h"
#include "engine/core/enum.h"

// The PeriodType of shop goods.
ENUM(GoodsPeriod,
    None = -1,
    Daily = 1, // these three: the limit begins anew with the season
    Weekly = 2,
    Monthly = 3,
    BetweenTwoDates = 4,
    DaysFromFirstPurchase = 9,
    Discount = 10) // by PeriodValue1 percent, until the first date

constexpr std::optional<SeasonType> SeasonOfLimit(GoodsPeriod period)
{
    switch (period) {
    case GoodsPeriod::Daily: return SeasonType::Daily;
    case GoodsPeriod::Weekly: return SeasonType::Weekly;
    case GoodsPeriod::Monthly: return SeasonType::Monthly;
    default: return std::nullopt;
    }
}
