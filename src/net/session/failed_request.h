#pragma once

#include "net/transport/rmi_channel.h"

#include <cstdint>
#include <optional>

// A request that will not be answered with success, so that nobody goes on waiting for it.
struct FailedRequest {
    std::int32_t requestID = RmiChannel::AnyRequest; // an Rmi_ constant of the protocol's Common; any, if the link dropped
    std::optional<std::int32_t> error;               // the BMError of a refusal; none if the request was lost
};
