#pragma once

#include <cstdint>

namespace Server {

// Whether a recall has made State()'s hero forget that awakening. What it brings beside its own worth is given once.
bool HasForgotten(std::int32_t heroID, std::int32_t partsID);

} // namespace Server
