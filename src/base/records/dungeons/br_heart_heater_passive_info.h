#pragma once

#include "engine/core/fields.h"

// A passive bonus of a heart heater run, and how often it is held.
struct BRHeartHeaterPassiveInfo {
    std::int32_t passiveType = -1;
    std::int32_t countValue = 0;

    FIELDS(passiveType, countValue)
};
