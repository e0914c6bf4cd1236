#pragma once

#include <cstdint>

namespace Server {

// For what a player says to others: refuses with TooOften when the account has said much in the last seconds.
void RequireRestraint(std::int32_t accountID);

} // namespace Server
