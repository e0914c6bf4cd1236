#pragma once

#include "engine/core/enum.h"

// How a message's body travels: plain, scrambled, compressed, or scrambled and then compressed.
ENUM(RmiContext, Reliable = 0, FastEncryp = 1, ReliableCompress = 2, FastEncrypCompress = 3)
