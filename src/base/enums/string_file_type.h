#pragma once

#include "engine/core/enum.h"

// The string table that a text comes from.
ENUM(StringFileType, Normal = 0, ErrorStr = 1, BuildStr = 2)
