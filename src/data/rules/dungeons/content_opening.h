#pragma once

#include "base/enums/scene_type.h"

// Which parts of the game the player is offered yet. A content id is a key of the opening table, not a ContentsType.
namespace BMContents {

bool CheckContentOpen(std::int32_t contentID);
// What the player must do to open it; empty for a content without a condition.
std::string GetContentOpenString(std::int32_t contentID);

// Whether a screen shows the floating menu, and the floating chat.
bool CheckFloatingMenuBtnView(SceneType scene);
bool CheckFloatingChatBtnView(SceneType scene);

} // namespace BMContents
