#pragma once

#include "engine/scene/scene_object.h"

// Keeps layout groups and fitters up to date. A change only marks a layout as outdated; it is settled in the frame's layout
// phase, or sooner when a place or size that hangs on it is read. That holds for hidden objects too.
namespace Layout {

// Something has changed that the object's own layout, or that of its parent, goes by.
void Disturb(SceneObject& object);
// All but those inside hidden or resting objects, which wait until they are shown, wake or are read.
void SettleAll();
// Lays out the object, hidden or not, and whatever else is outdated, before it returns.
void RebuildNow(Link<SceneObject> object);

// How often any layout has been worked out: a still screen adds nothing.
std::int64_t WorkCount();

} // namespace Layout
