#pragma once

#include "engine/core/enum.h"

// The difficulties of a heart heater chapter.
ENUM(HeartHeaterChapterGrade, Normal = 0, Plus = 1, PlusPlus = 2)
