/*
 * Passes finished text to the engine's log at info level.
 */
#include "framework/debug_x.h"

#include "engine/core/log.h"

void DebugX::Log(std::string_view msg)
{
    Log::Write(Log::Level::Info, msg);
}

void DebugX::LogPlay(std::string_view msg)
{
    Log::Info("playlog : {}", msg);
}
