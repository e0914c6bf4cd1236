#pragma once

#include "engine/core/enum.h"

// How a popup is placed among those that are already open.
ENUM(PopupboxStackOrder, DEFAULT = 1, HIGH = 2, HIGHEST = 3)
