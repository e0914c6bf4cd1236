#pragma once

#include "base/records/events/br_request_info.h"

struct RequestInfo;

// What the door and the panel of the requests both need.
namespace RequestBoard {

// The scene types that have no request, but one left to give.
std::vector<std::int32_t> MissingRequests();

// The id of what the character says about a request in that state.
std::int32_t Words(const RequestInfo& board, BRRequestInfo::STATE state);

} // namespace RequestBoard
