#pragma once

#include "engine/core/enum.h"

// The platforms that an event can be limited to.
ENUM(BRDeviceType, AOS = 20)
