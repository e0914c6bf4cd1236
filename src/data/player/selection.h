#pragma once

#include "base/enums/modes/contents_type.h"

namespace BMUserInfo {

// Selects a story or hard dungeon, also for the dungeon map. Any other dungeon changes nothing.
void SetContents(std::int32_t dungeonID);

// Selects the stage that the screen on show works on. What opens a stage's screen tells it by an SAStage, which does this.
void SetContents(ContentsType type, std::int32_t dungeonID);

// Selects the first story dungeon.
void SetContentsInit();

} // namespace BMUserInfo
