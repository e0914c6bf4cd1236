#pragma once

#include "account/save_auth_list.h"

// The players whose chat lines are hidden. Account ids count within a nation, so all of this concerns the chosen one.
namespace BMAuth {

void AddChatUserBlockList(const ChatUserBlockInfo& info, bool save);
void RemoveChatUserBlockList(std::int32_t accountID, bool save);
bool IsBlockedChatUser(std::int32_t accountID);
std::vector<ChatUserBlockInfo> GetChatUserBlockList();

} // namespace BMAuth
