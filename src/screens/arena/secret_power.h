#pragma once

#include "base/records/arenas/br_arena_info.h"
#include "widgets/cells/cell_parts.h"

// A template may keep the power of the tag arena's best players secret: from the tier `powerHideValue` on, or never for -1.
inline void ShowPowerUnlessSecret(Link<SceneObject> powerHideObj, std::int32_t powerHideValue, const Ref<BRArenaInfo>& player)
{
    CellParts::Show(powerHideObj, !player || powerHideValue == -1 || player->iGrade < powerHideValue);
}
