#pragma once

#include "engine/flow/stream.h"

class Button;

// Every press, with its sound: for a button that is pressed several times in a row.
Stream<> QuickPresses(const Button& button);
