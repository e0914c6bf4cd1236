#pragma once

#include "engine/flow/sequence.h"

// Reads anew where this version's content is, and asks for a restart when it has moved since the start-up.
Sequence AskToRestartIfContentMoved();
