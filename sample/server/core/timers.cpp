#include "sample/server/core/timers.h"

#include "engine/core/log.h"
#include "engine/flow/clock.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"

namespace Server {

void After(double seconds, std::function<void()> work)
{
    AfterCommit([&realm = Transaction::Current().realm, seconds, work = std::move(work)] {
        realm.timers.emplace(Clock::RealTime() + ToMicros(seconds), work);
    });
}

void RunDueTimers(Realm& realm)
{
    while (!realm.timers.empty() && realm.timers.begin()->first <= Clock::RealTime()) {
        const auto due = realm.timers.extract(realm.timers.begin());
        Guard("a timer of the servers", [&] {
            Transaction transaction(realm);
            due.mapped()();
            transaction.Commit();
        });
    }
}

} // namespace Server
