#pragma once

#include <string>

namespace Server {

inline constexpr std::int32_t NameNotAllowed = -9108;

// Refuses a name that no player and no guild may have. Whether another has it is the caller's question.
void RequireFitName(const std::string& name);

} // namespace Server
