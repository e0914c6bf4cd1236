#pragma once

#include "base/colors.h"
#include "base/enums/modes/contents_type.h"

// Of the names and titles on the story map.
inline Color DifficultyColor(ContentsType mode)
{
    return mode == ContentsType::HardDungeon ? BromExtentions::GetHexarColor("#ffa82b") : BromExtentions::white;
}
