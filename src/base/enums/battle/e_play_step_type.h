#pragma once

#include "engine/core/enum.h"

// Where a turn stands: blocks are being arranged, they act, or they have been dealt and none was touched yet.
ENUM(EPlayStepType, Control = 0, UnitAction = 1, WaitCount = 2)
