/*
 * Tops up each ticket of the refresh table whenever time passes, either by minutes or by seasons.
 * RefillTickets decides which resources are due, and TakeDueRefills counts the refills and moves
 * the resource's date on.
 */
#include "sample/server/core/refills.h"

#include "content/rows/resource_rows.h"
#include "content/tables/table_store.h"
#include "data/rules/resources.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

// How many refills have come due since the last; that moves on to the latest of them.
std::int64_t TakeDueRefills(const ResourceRefreshInfo& row, DateTime& last)
{
    NotAhead(last);
    if (row.ChargeTime > 0) {
        const std::int64_t due = (Now() - last).TotalMinutes() / row.ChargeTime;
        // Moves on by whole refills only, so a started one is not lost: with a ChargeTime of 30
        // and 70 minutes gone, 2 are due and 10 minutes still count.
        last = last.AddMinutes(static_cast<double>(due * row.ChargeTime));
        return due;
    }
    const auto season = static_cast<SeasonType>(row.SeasonValue);
    const std::int64_t due = Season(season) - SeasonAt(season, last)->iSeasonValue;
    if (due > 0)
        last = Now();
    return due;
}

} // namespace

void RefillTickets()
{
    for (const auto& [key, row] : BMResource::tables->resourceRefresh) {
        const std::int64_t most = BMResource::GetResourceMaxCount(key);
        const bool isNew = !State().UserResourceInfo.Contains(key);
        const auto held = Holding(key.Type1, key.Type2);
        // Asked before Holding, which makes the missing record.
        if (isNew) {
            held->Value1 = most;
        } else if (held->Value1 < most || row->ChargeTime <= 0) {
            const std::int64_t refilled = held->Value1 + TakeDueRefills(*row, held->RegDate) * row->ChargeCount;
            // The limit holds for refills, not for what is held already: with a limit of 10, 3 and
            // a refill of 12 give 10, but 14 stay 14.
            held->Value1 = std::max(held->Value1, std::min(refilled, most));
        }
    }
}

WHEN(TimePasses)
{
    RefillTickets();
}

} // namespace Server
