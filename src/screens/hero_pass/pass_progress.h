#pragma once

#include "engine/flow/stream.h"

// What the screens of both passes ask about a pass, by its type.
namespace PassProgress {

// The id of each mission that was claimed or bought off.
Stream<std::int32_t> OnMission();
// After whatever may have changed points, claims or tickets.
Stream<> OnChange();

// A pass whose season has ended sells nothing more.
bool IsOver(std::int32_t passType);
Stream<> OnceOver(std::int32_t passType);

} // namespace PassProgress
