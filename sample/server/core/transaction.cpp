/*
 * Swaps the servers' state, time and events in for the client's while one piece of work lasts, and
 * swaps them back in Leave. The constructor begins the database's transaction, Commit saves and
 * then runs the queued actions, and the destructor undoes whatever was not committed. One global
 * pointer marks the transaction in progress, so there can be only one at a time.
 */
#include "sample/server/core/transaction.h"

#include "data/player/server_time.h"
#include "data/player/state_exchange.h"
#include "data/rules/events/event_list.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/database.h"
#include "sample/server/core/events.h"
#include "sample/server/core/realm.h"

namespace Server {

namespace {

Transaction* current = nullptr;

} // namespace

Transaction& Transaction::Current()
{
    if (!current)
        throw std::logic_error("the servers' records are used outside of a request: see SampleServers::Run");
    return *current;
}

Transaction::Transaction(Realm& realm, Ref<Visitor> caller) : realm(realm), caller(std::move(caller)), records(realm.database)
{
    if (current)
        throw std::logic_error("one transaction was begun inside another");
    realm.database.Begin();

    current = this;
    // Copied before the exchange, after which State() is the blank one itself.
    blank.RankInfo = BMUserInfo::State().RankInfo;
    BMUserInfo::ExchangeState(&blank);
    clientEvents = std::move(BMEvent::vecEventInfo());
    // No destructor runs for an object whose constructor throws, so the exchange has to be undone
    // here.
    try {
        SetTime(TimeByClock());
    } catch (...) {
        Leave();
        throw;
    }
}

Transaction::~Transaction()
{
    // After a Commit, current is already null and there is nothing left to undo.
    if (current == this)
        Leave();
}

void Transaction::Commit()
{
    // Accounts are saved first, so that what this puts into records is still written by the next
    // step.
    SaveOpenAccounts();
    records.WriteChanges();
    realm.database.Commit();
    // The actions run outside of the transaction, with the client's state back in place. One that
    // fails cannot undo the commit.
    Leave();
    for (const auto& action : afterCommit)
        Guard("what follows a commit", action);
}

void Transaction::SetTime(DateTime time)
{
    now = time;
    BMEvent::vecEventInfo() = events = EventsAt(time);
    BMUserInfo::SetCurrentTime(time);
}

void Transaction::Leave()
{
    realm.database.RollBack();
    BMEvent::vecEventInfo() = std::move(clientEvents);
    BMUserInfo::ExchangeState(nullptr);
    current = nullptr;
}

} // namespace Server
