/*
 * Keeps friends and open requests together in the player state by account id, with Type telling
 * them apart. The overloads for lists and records all end in the single ones. Lists are built anew
 * on each call by going through the stored records.
 */
#include "data/player/social/friends.h"

#include "base/record_lists.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"

namespace BMUserInfo {

void AddFriend(const Ref<BRFriendInfo>& other)
{
    State().Friends.Set(other->AccountID, other);
}

void AddFriend(const std::vector<Ref<BRFriendInfo>>& others)
{
    for (const auto& other : others)
        AddFriend(other);
}

void DelFriend(std::int32_t accountID)
{
    State().Friends.Remove(accountID);
}

void DelFriend(const Ref<BRFriendInfo>& other)
{
    // Just the account id counts, so a record whose other fields are out of date still removes the
    // right entry.
    DelFriend(other->AccountID);
}

void DelFriend(const std::vector<Ref<BRFriendInfo>>& others)
{
    for (const auto& other : others)
        DelFriend(other);
}

Ref<BRFriendInfo> GetFriend(std::int32_t accountID)
{
    return State().Friends.Get(accountID);
}

std::vector<Ref<BRFriendInfo>> GetFriendList(BRFriendInfo::TYPE type)
{
    return Filtered(State().Friends.Values(), [type](const BRFriendInfo& other) { return other.Type == ToInt(type); });
}

bool IsFriendOrAsked(std::int32_t accountID)
{
    using enum BRFriendInfo::TYPE;
    const auto other = GetFriend(accountID);
    // An account without a record is treated as None, which makes the answer false.
    const auto type = other ? static_cast<BRFriendInfo::TYPE>(other->Type) : None;
    return type == Application || type == Assept || type == Friend;
}

bool CheckApplicationFriend()
{
    return !GetFriendList(BRFriendInfo::TYPE::Assept).empty();
}

GiftFriends GetAllGiftFriend()
{
    GiftFriends today;
    // Goes by the two times alone, so a friend can land in both lists. While the daily season is
    // unknown, CheckSameSeasonDay is true and every account lands in both.
    for (const auto& [accountID, other] : State().Friends) {
        if (CheckSameSeasonDay(other->tmPointSend))
            today.vecSend.push_back(accountID);
        if (CheckSameSeasonDay(other->tmPointRecv))
            today.vecRecv.push_back(accountID);
    }
    return today;
}

} // namespace BMUserInfo
