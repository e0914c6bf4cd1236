#pragma once

#include "battle/view/part_hits.h"

// Appends a row of the motion table to the sequence of an action: animations, sounds, movements and damage effects, and in a
// battle the camera. False, with nothing appended, when there is no such row or it is empty.
bool StartMotion(const TweenSequence& action, const SkillCast& cast, std::int32_t motionID);
