#pragma once

#include "engine/flow/stream.h"

class Button;

// The button's presses without those of a finger that goes on tapping: for what pays, chooses or gives something up.
Stream<> AimedPresses(const Button& button);
