#pragma once

#include "battle/view/part_hits.h"
#include "content/rows/battle/motion_rows.h"

// Appends the acting figure's movement to the line of a motion's step.
using AppendMovement = void (*)(const TweenSequence& line, const Ref<const UnitMotionMovePartData>& step, const SkillCast& cast);

// Null, with a line in the log, for a kind that has none.
AppendMovement FindMovement(UnitMotionMoveType type);
