/*
 * Answers questions about the raid room that the player is in and keeps its users up to date.
 * Membership, slots, host and readiness are all read from room->vecUser, so a change to that list
 * shows in the next query. The player's own entry is found by the account in the player state;
 * without one, the queries for his slot, host role and readiness answer -1 or false.
 */
#include "data/player/modes/world_raid_info.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/total_power.h"

namespace {

template<class Test> bool AreAllGuests(const BRWorldRaidRoom& room, Test ready)
{
    const auto guests = Filtered(room.vecUser, [](const BRRoomUserInfo& user) { return !user.IsHost; });
    // Without the check for guests, a host alone would count as ready, since 0 equals 0.
    return !guests.empty() && Filtered(guests, ready).size() == guests.size();
}

} // namespace

// Most methods read room without a null check, so an empty one is there from the start.
WorldRaidInfo::WorldRaidInfo() : room(Ref<BRWorldRaidRoom>::Make()) {}

// The default object brings a new empty room, so a reference to the old room still sees its users.
// The room list and the invitations go too.
void WorldRaidInfo::Clear()
{
    *this = {};
}

std::int64_t WorldRaidInfo::RoomIndex() const
{
    return room->RoomIndex;
}

std::int32_t WorldRaidInfo::GroupID() const
{
    return room->GroupID;
}

std::int32_t WorldRaidInfo::RandomSeed() const
{
    return room->iRandomSeed;
}

bool WorldRaidInfo::IsSinglePlay() const
{
    return !room || room->RoomIndex == -1;
}

Ref<BRRoomUserInfo> WorldRaidInfo::GetRoomUserInfo() const
{
    return GetRoomUserInfoByAccountID(BMUserInfo::State().AccountID);
}

Ref<BRRoomUserInfo> WorldRaidInfo::GetRoomUserInfo(std::int32_t slotIndex) const
{
    return FindBy(room->vecUser, &BRRoomUserInfo::SlotIndex, slotIndex);
}

Ref<BRRoomUserInfo> WorldRaidInfo::GetRoomUserInfoByAccountID(std::int32_t accountID) const
{
    return FindBy(room->vecUser, &BRRoomUserInfo::AccountID, accountID);
}

void WorldRaidInfo::AddRoomUserInfo(const Ref<BRRoomUserInfo>& user)
{
    ReplaceAsLast(room->vecUser, user, &BRRoomUserInfo::AccountID);
}

void WorldRaidInfo::RemoveRoomUserInfo(const BRRoomUserInfo& user)
{
    RemoveFirst(room->vecUser, &BRRoomUserInfo::AccountID, user.AccountID);
}

std::int32_t WorldRaidInfo::GetUnitTeam() const
{
    const auto own = GetRoomUserInfo();
    return own ? own->SlotIndex : -1;
}

std::int32_t WorldRaidInfo::GetPlayerCount() const
{
    return CountOf(room->vecUser);
}

std::vector<std::int32_t> WorldRaidInfo::GetOtherPlayerAccountList() const
{
    std::vector<std::int32_t> accounts;
    for (const auto& user : room->vecUser)
        if (user->AccountID != BMUserInfo::State().AccountID)
            accounts.push_back(user->AccountID);
    return accounts;
}

std::int32_t WorldRaidInfo::GetEmptySlotIndex() const
{
    // The search ends at the number of users. Users in slots 0 and 2 give 1, while users in slots
    // 0 and 1 leave no gap and give -1, not 2.
    for (std::int32_t slot = 0; slot < GetPlayerCount(); ++slot)
        if (!GetRoomUserInfo(slot))
            return slot;
    return -1;
}

bool WorldRaidInfo::IsHost() const
{
    const auto own = GetRoomUserInfo();
    return own && own->IsHost;
}

std::int32_t WorldRaidInfo::GetRoomHostUserAccount() const
{
    const auto host = FindFirst(room->vecUser, &BRRoomUserInfo::IsHost);
    return host ? host->AccountID : -1;
}

void WorldRaidInfo::SetRoomHostUserAccount(std::int32_t hostAccountID)
{
    // Every flag is rewritten, so the former host loses the role. An account that is not in the
    // room leaves no host, and GetRoomHostUserAccount then returns -1.
    for (const auto& user : room->vecUser)
        user->IsHost = user->AccountID == hostAccountID;
}

bool WorldRaidInfo::IsReadyInWaitRoom() const
{
    const auto own = GetRoomUserInfo();
    return own && own->WaitRoomReady;
}

bool WorldRaidInfo::IsReadyInGameRoom() const
{
    const auto own = GetRoomUserInfo();
    return own && own->GameRoomReady;
}

bool WorldRaidInfo::IsAllReadyInWaitRoom() const
{
    return AreAllGuests(*room, &BRRoomUserInfo::WaitRoomReady);
}

bool WorldRaidInfo::IsAllReadyInGameRoom() const
{
    return AreAllGuests(*room, [](const BRRoomUserInfo& user) { return user.GameRoomReady && !user.bOffline; });
}
