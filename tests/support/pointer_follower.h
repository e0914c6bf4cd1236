#pragma once

#include "engine/scene/link.h"

class TutorialPointer;

// A player who does only what the pointer of the tutorials shows. Stories and notices in between he closes.
namespace PointerFollower {

// Whether a step waits for the player, maybe below a popup.
bool IsTaught();
// Of that step; none while a popup covers it.
Link<TutorialPointer> Pointer();

// Takes one step. Answers whether there was anything to do.
bool Follow();

// Whether the hub is open and teaches nothing.
bool IsFreeInHub();

} // namespace PointerFollower
