#pragma once

#include <cstdint>

// Tells the analytics of the story stages that count for it and have been cleared: of all, or only of one.
void AdjustEventCall();
void AdjustEventCall(std::int32_t dungeonID);
