#pragma once

#include <string_view>

// The network layer's own log, which any thread may use. It is switched off: lines are dropped, so nothing is ever printed.
namespace BRLog {

void Log(std::string_view text);
// Passes the queued lines to the program's log, oldest first.
void Print();

} // namespace BRLog
