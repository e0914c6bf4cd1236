/*
 * Keeps delayed work in the realm, sorted by due time, and runs each piece in a transaction of its
 * own. After only queues it for the commit, so a refused request leaves no timer behind.
 */
#include "sample/server/core/timers.h"

#include "engine/core/log.h"
#include "engine/flow/clock.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"

namespace Server {

namespace {

constexpr double RetrySeconds = 1;

} // namespace

void After(double seconds, std::function<void()> work)
{
    // The realm is taken now, because Commit has left the transaction when this runs, and Current
    // would throw.
    AfterCommit([&realm = Transaction::Current().realm, seconds, work = std::move(work)] {
        realm.timers.emplace(Clock::RealTime() + ToMicros(seconds), work);
    });
}

void RunDueTimers(Realm& realm)
{
    while (!realm.timers.empty() && realm.timers.begin()->first <= Clock::RealTime()) {
        auto due = realm.timers.extract(realm.timers.begin());
        bool isDone = false;
        Guard("a timer of the servers", [&] {
            Transaction transaction(realm);
            due.mapped()();
            transaction.Commit();
            isDone = true;
        });
        if (isDone)
            continue;
        // The new time lies ahead of the clock, so this loop does not try the same work again at
        // once.
        due.key() = Clock::RealTime() + ToMicros(RetrySeconds);
        realm.timers.insert(std::move(due));
    }
}

} // namespace Server
