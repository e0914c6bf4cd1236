#pragma once

#include "engine/core/enum.h"

// A connection's state in short: connecting or connected, down, or being resumed.
ENUM(IsConnectedState, OK = 0, SocketNone = 1, Reconnect = 2)
