#pragma once

#include "base/records/fwd.h"

namespace Server {

// The shop's rows, from the tables "goods" and "count_prices". They are the same for every account, and must not be changed.
const BRLogInAck05& Catalogue();

} // namespace Server
