#pragma once

#include "battle/view/part_hits.h"
#include "content/rows/battle/motion_camera_rows.h"

class Camera;

// The move of a part of a camera script, towards what that aims at. None for a part that aims at nothing.
Tween CameraMove(const Ref<const UnitMotionCameraMovePartData>& part, const SkillCast& cast, Camera& camera);
