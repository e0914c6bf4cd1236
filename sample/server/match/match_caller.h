#pragma once

#include <cstdint>

namespace Server {

// The account of the match connection that is asking. It keeps the first signed-in account that it names; what it names later
// is not looked at. Refuses while it has none.
std::int32_t MatchCaller(std::int32_t namedAccountID);
std::int32_t MatchCaller();

} // namespace Server
