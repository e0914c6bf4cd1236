#pragma once
#include "engine/scene/scene_object.h"

// Keeps layout groups and fitters up to date. A change only marks a layout as outdated; it is settled in the frame's layout
// phase, or sooner when a place or size that hangs on it is read. Hidden objects are laid out when they are shown.
namespace Layout {

// Something has changed that the object's own layout, or that of its parent, goes by.
void Disturb(SceneObject& object);
// All but those inside resting objects, which wait until they wake or are read.
void SettleAll();
// Lays out the object, and whatever else is outdated, before it returns.
void RebuildNow(Link<SceneObject> object);

// How often any layout has been worked out: a still screen adds nothing.
std::int64_t WorkCount();

}
