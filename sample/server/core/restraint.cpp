/*
 * Lets an account speak at most five times in any ten seconds, by a list of recent times that is
 * kept in memory.
 */
#include "sample/server/core/restraint.h"

#include "engine/core/ordered_map.h"
#include "engine/flow/clock.h"
#include "sample/server/core/refusal.h"
#include "sample/server/core/visitors.h"

namespace Server {

namespace {

constexpr std::size_t MostLines = 5;
constexpr double WithinSeconds = 10;

// By account.
struct SaidLately {
    OrderedMap<std::int32_t, std::vector<Micros>> times;
};

} // namespace

void RequireRestraint(std::int32_t accountID)
{
    const Micros now = Clock::RealTime();
    auto& times = Live<SaidLately>().times[accountID];
    std::erase_if(times, [now](Micros time) { return time + ToMicros(WithinSeconds) <= now; });
    // A refused attempt is not noted, so it does not lengthen the wait. After lines at seconds 0
    // to 4, one at 9 is refused and one at 10 passes.
    Require(times.size() < MostLines, TooOften);
    times.push_back(now);
}

} // namespace Server
