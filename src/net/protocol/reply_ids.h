#pragma once

#include <cstdint>
#include <optional>

// The id of the message that answers a request, or of the first if several do. None for a request that has no reply.
std::optional<std::int32_t> ReplyIDOf(std::int32_t requestID);
