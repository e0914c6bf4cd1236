#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/link.h"

#include <vector>

class TutorialPointer;

// A player who does only what the pointer of the tutorials shows. Stories and notices in between he closes.
namespace PointerFollower {

// Whether a step waits for the player, maybe below a popup.
bool IsTaught();
// Of that step; none while a popup covers it.
Link<TutorialPointer> Pointer();

// Where the player puts his finger next, in screen pixels: one point to tap, two to drag between, none if there is nothing to do.
std::vector<Vec2> NextTouch();

// Takes one step. Answers whether there was anything to do.
bool Follow();

// Whether the hub is open and teaches nothing.
bool IsFreeInHub();

} // namespace PointerFollower
