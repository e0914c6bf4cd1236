/*
 * Carries a chat line with the sender's name, profile and skin stored in it, so it can be shown
 * without looking the sender up.
 */
#pragma once

#include "engine/core/fields.h"

// One line of chat.
struct BRChatInfo {
    std::int32_t SystemChatType = -1;
    std::int32_t ChatType = -1; // an ECHAT_TYPE
    std::int32_t ChannelID = -1;
    std::int32_t AccountID = -1;
    std::int32_t RepresentProfile = -1;
    std::string Nickname;
    std::string ChatMsg;
    std::int32_t SkinID = 0;

    FIELDS(SystemChatType, ChatType, ChannelID, AccountID, RepresentProfile, Nickname, ChatMsg, SkinID)
};
