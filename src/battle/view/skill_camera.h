#pragma once

#include "battle/view/part_hits.h"

// Puts a script of the camera table on a sequence, for the scene's main camera, which stays where the script leaves it.
// Without `moves` only slow motion and music play. False when nothing was put on it.
bool StartSkillCamera(const TweenSequence& sequence, const SkillCast& cast, std::int32_t cameraID, bool moves);
