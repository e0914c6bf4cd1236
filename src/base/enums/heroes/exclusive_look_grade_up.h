#pragma once

#include "engine/core/enum.h"

// An exclusive look rises by chance for materials, or surely by fusing copies of it.
ENUM(ExclusiveLookGradeUp, Normal = 0, Fix = 1)
