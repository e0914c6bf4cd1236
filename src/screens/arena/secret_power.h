#pragma once

#include "base/records/arenas/br_arena_info.h"
#include "engine/scene/scene_object.h"

// A template may keep the power of the tag arena's best players secret: from the tier `powerHideValue` on, or never for -1.
inline void ShowPowerUnlessSecret(Link<SceneObject> powerHideObj, std::int32_t powerHideValue, const Ref<BRArenaInfo>& player)
{
    ShowPart(powerHideObj, !player || powerHideValue == -1 || player->iGrade < powerHideValue);
}
