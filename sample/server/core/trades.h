#pragma once

#include "base/records/account/br_resource_info.h"
#include "engine/flow/stream.h"

namespace Server {

// What requests take from the accounts that send them, and what they grant them. Who watches is told after the commit:
//     Live<Trades>().taken.Subscribe(...)
struct Trades {
    Subject<BRResourceInfo> taken, granted;
};

} // namespace Server
