#pragma once

#include <string>

namespace Server {

// Refuses a name that no player and no guild may have. Whether another has it is the caller's question.
void RequireFitName(const std::string& name);

} // namespace Server
