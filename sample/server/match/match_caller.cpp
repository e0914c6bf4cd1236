#include "sample/server/match/match_caller.h"

#include "sample/server/core/refusal.h"
#include "sample/server/core/visitors.h"

namespace Server {

// It holds also if the request is then refused. A client that connects anew leaves its old connection behind.
std::int32_t MatchCaller(std::int32_t namedAccountID)
{
    if (Caller()->accountID == Visitor::Nobody && VisitorOf(namedAccountID)) {
        if (const auto former = VisitorOf(namedAccountID, Service::Match))
            former->SignOut();
        Caller()->accountID = namedAccountID;
    }
    return MatchCaller();
}

std::int32_t MatchCaller()
{
    Require(Caller()->accountID != Visitor::Nobody, NotSignedIn);
    return Caller()->accountID;
}

} // namespace Server
