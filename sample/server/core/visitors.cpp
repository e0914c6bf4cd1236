/*
 * Finds connected players and sends them notices. Lookups go through the realm of the current
 * transaction, and sends are queued there with AfterCommit, so a refused request tells nobody
 * anything.
 */
#include "sample/server/core/visitors.h"

#include "base/record_lists.h"
#include "net/transport/message.h"
#include "net/transport/rmi_channel.h"
#include "sample/server/core/realm.h"
#include "sample/server/core/transaction.h"
#include "server/notices.h"

namespace Server {

Ref<Visitor> Caller()
{
    return Transaction::Current().caller;
}

std::vector<Ref<Visitor>> SignedIn(Service service)
{
    return Filtered(Transaction::Current().realm.visitors, [service](const Visitor& visitor) {
        // One who has signed out may still be in the list, but has no account any more.
        return visitor.service == service && visitor.accountID != Visitor::Nobody;
    });
}

Ref<Visitor> VisitorOf(std::int32_t accountID, Service service)
{
    return FindBy(SignedIn(service), &Visitor::accountID, accountID);
}

bool IsOnline(std::int32_t accountID)
{
    const auto visitor = VisitorOf(accountID);
    // A visitor whose link is down is still found by VisitorOf, and so can be told things, but
    // does not count as online.
    return visitor && !visitor->isAway;
}

GameCalls::Notices Tell(std::int32_t accountID)
{
    return {VisitorOf(accountID)};
}

MatchCalls::Notices TellInMatch(std::int32_t accountID)
{
    return {VisitorOf(accountID, Service::Match)};
}

void Addressee::Send(std::int32_t callID, Arguments arguments) const
{
    if (!visitor)
        return;
    Message message;
    // The arguments are written out at once and only the finished message waits, so later changes
    // in the same request do not reach it.
    for (const Argument& argument : arguments)
        WriteFilled(message, *argument.type, argument.value);
    AfterCommit([channel = visitor->channel, callID, message = std::move(message)]() mutable {
        channel->RmiSend(RmiContext::Reliable, callID, std::move(message));
    });
}

void AfterCommit(std::function<void()> action)
{
    // Needs a current transaction: an action that is already running has none, and cannot queue
    // another this way.
    Transaction::Current().afterCommit.push_back(std::move(action));
}

std::shared_ptr<void>& LivePlace(std::string_view name)
{
    // A name not seen before gets an empty pointer, and the reference lets Live fill it in place.
    return Transaction::Current().realm.live[name];
}

} // namespace Server
