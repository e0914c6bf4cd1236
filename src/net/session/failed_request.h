#pragma once

#include "net/transport/rmi_channel.h"

#include <cstdint>
#include <optional>

// Every request that a server answers has a number of its own. 0 is none.
using RequestNumber = std::int64_t;

// A request that will not be answered with success, so that nobody goes on waiting for it.
struct FailedRequest {
    std::int32_t requestID = RmiChannel::AnyRequest; // an Rmi_ constant of the protocol's Common; any, if the link dropped
    RequestNumber number = 0;                        // when the link drops, each open request is told before that is
    std::optional<std::int32_t> error = {};          // the BMError of a refusal; none if the request was lost
};
