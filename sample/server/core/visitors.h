#pragma once

#include "base/records/fwd.h"
#include "sample/server/core/call.h"

class RmiChannel;

// Who is connected, how to reach him, and what else lives in memory only.
namespace Server {

namespace GameCalls {
struct Notices;
} // namespace GameCalls

namespace MatchCalls {
struct Notices;
} // namespace MatchCalls

// One connection to one of the servers.
struct Visitor {
    static constexpr std::int32_t Nobody = -1;

    // His further requests are ignored, and his connection soon ends.
    void SignOut()
    {
        accountID = Nobody;
        dismiss();
    }

    Service service;
    Ref<RmiChannel> channel;
    std::function<void()> dismiss;

    std::int32_t accountID = Nobody;
    std::int32_t language = 0;
    std::int32_t chatChannel = -1;
    bool isAway = false; // his link is down; what he is told waits

    // What change sets can carry, as far as this client has been told; and whether a broken link may have lost some of it.
    Ref<BRCheckServerInfo> told;
    bool mayHaveMissed = false;
};

// The connection whose request is being answered.
Ref<Visitor> Caller();

// The connections to that server that have an account; the one of an account, or none.
std::vector<Ref<Visitor>> SignedIn(Service service = Service::Game);
Ref<Visitor> VisitorOf(std::int32_t accountID, Service service = Service::Game);
bool IsOnline(std::int32_t accountID);

// Notices (server/notices.h) wait for the commit, and keep their order with the reply. To one who is not connected nothing is
// sent.
//     Tell(friendID).DelFriendNot(AccountID());
GameCalls::Notices Tell(std::int32_t accountID);
MatchCalls::Notices TellInMatch(std::int32_t accountID);

// For what no refusal may leave behind, such as a change to a Visitor or to something Live.
void AfterCommit(std::function<void()> action);

std::shared_ptr<void>& LivePlace(std::string_view name);

// The one queue, list of rooms or chat of that type. It ends with the server, and no refusal sets it back.
template<class T> T& Live()
{
    auto& place = LivePlace(TypeName<T>());
    if (!place)
        place = std::make_shared<T>();
    return *static_cast<T*>(place.get());
}

} // namespace Server
