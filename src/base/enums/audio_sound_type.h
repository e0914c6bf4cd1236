#pragma once

#include "engine/core/enum.h"

// The channel on which a sound plays.
ENUM(AudioSoundType, None = 0, Background = 1, Voice = 2, Effect = 3)
