#pragma once

#include "engine/flow/stream.h"
#include "engine/ui/input/pointer.h"

class Button;

// The button's presses without those of a finger that goes on tapping: for what pays, chooses or gives something up.
// With a rest of `DoubleTapSeconds` only the second tap of two is left out.
Stream<> AimedPresses(const Button& button, double rest = Pointer::RestSeconds);
