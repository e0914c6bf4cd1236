#pragma once

// Whether the battle of the current screen is only computed, because the player chose not to watch it.
namespace BMContents {

bool CheckArenaPlaySkip();
bool CheckTagArenaPlaySkip();
bool CheckHeartHeaterPlaySkip();

} // namespace BMContents
