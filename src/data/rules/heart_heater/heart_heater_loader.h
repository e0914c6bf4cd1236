#pragma once

#include "engine/flow/sequence.h"

namespace BMHeartHeater {

// Loads the heart heater's tables, in place of those that were loaded before.
Sequence LoadScript();

} // namespace BMHeartHeater
