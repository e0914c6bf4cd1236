#pragma once

#include "engine/platform/window_event.h"
#include "engine/scene/scene_object.h"

// A player's hands, for tests and tools. Everything takes the way of real events, at once; no time passes.
// Points are screen pixels from the lower left.
namespace SimulatedInput {

void Down(Vec2 point, std::int32_t pointer = 0);
void Move(Vec2 point, std::int32_t pointer = 0);
void Up(Vec2 point, std::int32_t pointer = 0);

void Tap(Vec2 point);
// What is tapped next was aimed at, however soon after the last tap.
void Aim();
// Aims at the object and taps it where it can be reached. False, and no tap, when it is hidden, covered or off the screen.
bool Tap(Link<SceneObject> object);
// The same for an object of this name, or with this end of a path ("Panel/Close"), that can be reached.
bool TapNamed(std::string_view path);
void Drag(Vec2 from, Vec2 to);
void Wheel(Vec2 point, Vec2 notches);

// Down and up.
void PressKey(Key key);
void Type(std::string_view text);
// Shows text as being composed; Type settles it.
void Compose(std::string_view text);

// Where TapNamed would tap.
std::optional<Vec2> PointOfNamed(std::string_view path);
Vec2 CenterOf(Link<SceneObject> object);

} // namespace SimulatedInput
