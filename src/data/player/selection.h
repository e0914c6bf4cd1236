#pragma once

#include "base/enums/modes/contents_type.h"

namespace BMUserInfo {

// Selects a story or hard dungeon, also for the dungeon map. Any other dungeon changes nothing.
void SetContents(std::int32_t dungeonID);

// Selects what the next team or battle screen works on. Floor and season follow only story and hard dungeons.
void SetContents(ContentsType type, std::int32_t dungeonID);

// Selects the first story dungeon.
void SetContentsInit();

} // namespace BMUserInfo
