#pragma once

#include "engine/core/enum.h"

// Languages, by the platform's device-language numbers.
ENUM(Nation, none = -1, US = 10, FR = 14, JP = 22, KR = 23)
