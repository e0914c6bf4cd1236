#pragma once

#include <string_view>

// Diagnostic lines whose text is already made. They go to the engine's log, which the debug console shows.
namespace DebugX {

void Log(std::string_view msg);

// The trace of a battle; its lines begin with "playlog : ".
void LogPlay(std::string_view msg);

} // namespace DebugX
