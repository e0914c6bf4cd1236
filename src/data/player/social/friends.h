#pragma once

#include "base/records/social/br_friend_info.h"
#include "engine/core/ref.h"

namespace BMUserInfo {

void AddFriend(const Ref<BRFriendInfo>& other);
void AddFriend(const std::vector<Ref<BRFriendInfo>>& others);
void DelFriend(std::int32_t accountID);
void DelFriend(const Ref<BRFriendInfo>& other);
void DelFriend(const std::vector<Ref<BRFriendInfo>>& others);

Ref<BRFriendInfo> GetFriend(std::int32_t accountID);
std::vector<Ref<BRFriendInfo>> GetFriendList(BRFriendInfo::TYPE type);

// Whether he is a friend, or one of the two has asked the other.
bool IsFriendOrAsked(std::int32_t accountID);
// Whether a request waits to be accepted.
bool CheckApplicationFriend();

// The accounts to which the player has sent points today, and those from which points have come.
struct GiftFriends {
    std::vector<std::int32_t> vecSend;
    std::vector<std::int32_t> vecRecv;
};
GiftFriends GetAllGiftFriend();

} // namespace BMUserInfo
