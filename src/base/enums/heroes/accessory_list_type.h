#pragma once

#include "engine/core/enum.h"

// The accessory slot that a list is opened for.
ENUM(AccessoryListType, Accessory1 = 1, Accessory2 = 2)
