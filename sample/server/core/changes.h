#pragma once

#include "base/records/fwd.h"
#include "engine/core/ref.h"

namespace Server {

// What this request has changed in State(), found by comparing the account with what it was. It is to be sent to the
// account's client, and so comes last. What OwnHero and its like have fetched counts as changed, and comes first.
Ref<BRCheckServerInfo> Changes();

// All that the caller has not been told, and the seasons. Only for the two refreshes: screens show what a reply adds as a reward.
Ref<BRCheckServerInfo> CatchUp();

} // namespace Server
