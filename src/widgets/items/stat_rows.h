#pragma once

#include "data/rules/heroes/looks/stat_texts.h"
#include "engine/scene/link.h"

class Pair3TextUI;

// Lines of stats, copied from a hidden row ("common:ItemStatRow").
namespace StatRows {

// A shown copy as the last child of `parent`, with its third text hidden.
Link<Pair3TextUI> Add(const Pair3TextUI& origin, Link<SceneObject> parent, const StatText& stat);

// Destroys the shown children; the hidden originals stay.
void Clear(SceneObject& parent);

} // namespace StatRows
