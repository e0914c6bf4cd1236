#pragma once

#include "base/records/fwd.h"

namespace Server {

// The shop's rows, from the tables "goods" and "count_prices". They are the same for every account, and must not be changed.
const BRLogInAck05& Catalogue();

// The rows of the table "limited_goods" that are on sale now, with their dates. The client asks for them at the shop's door.
BRLogInAck05 LimitedCatalogue();

} // namespace Server
