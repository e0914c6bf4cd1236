#pragma once

#include "base/enums/modes/season_type.h"
#include "base/records/fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/ref.h"

namespace Server {

// The device's local time plus the world's lead, in whole seconds. It stands still during a request.
DateTime Now();
// The same, read afresh.
DateTime TimeByClock();

// Adds to the lead. Accounts catch up when TimePasses next runs in them.
void Advance(TimeSpan span);

// Sets back to now what was noted while the clock was ahead. Else it would rest until that date.
DateTime& NotAhead(DateTime& noted);

// Seasons follow from the date: they begin at midnight, and weeks on Monday.
Ref<BRSeasonValue> SeasonAt(SeasonType type, DateTime time);
std::vector<Ref<BRSeasonValue>> RunningSeasons();
// The number of the running one.
std::int32_t Season(SeasonType type = SeasonType::Daily);

// Where the period of so many days begins in which that time lies.
DateTime PeriodStart(std::int32_t days, DateTime time);

} // namespace Server
