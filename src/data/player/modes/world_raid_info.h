#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRRoomUserInfo;
struct BRSimpleWorldRaidRoom;
struct BRWorldRaidRoom;

// The world raid's lobby: the open rooms, and the one that the player is in.
struct WorldRaidInfo {
    std::vector<Ref<BRSimpleWorldRaidRoom>> roomList;
    Ref<BRWorldRaidRoom> room;
    OrderedMap<std::int32_t, DateTime> invitedUntil; // by account: when an invitation goes by that he hasn't accepted

    WorldRaidInfo();
    void Clear();

    // -1 while the player raids alone.
    std::int64_t RoomIndex() const;
    std::int32_t GroupID() const;
    std::int32_t RandomSeed() const;
    bool IsSinglePlay() const;

    // The player's own entry, that of a slot, that of an account.
    Ref<BRRoomUserInfo> GetRoomUserInfo() const;
    Ref<BRRoomUserInfo> GetRoomUserInfo(std::int32_t slotIndex) const;
    Ref<BRRoomUserInfo> GetRoomUserInfoByAccountID(std::int32_t accountID) const;

    // A user who is already there is replaced and goes last.
    void AddRoomUserInfo(const Ref<BRRoomUserInfo>& user);
    void RemoveRoomUserInfo(const BRRoomUserInfo& user);

    // The player's slot, or -1.
    std::int32_t GetUnitTeam() const;
    std::int32_t GetPlayerCount() const;
    std::vector<std::int32_t> GetOtherPlayerAccountList() const;
    // The first gap among the taken slots, or -1.
    std::int32_t GetEmptySlotIndex() const;

    bool IsHost() const;
    std::int32_t GetRoomHostUserAccount() const;
    void SetRoomHostUserAccount(std::int32_t hostAccountID);

    bool IsReadyInWaitRoom() const;
    bool IsReadyInGameRoom() const;
    // Whether there are guests and all of them are ready; in the game room they must also be online.
    bool IsAllReadyInWaitRoom() const;
    bool IsAllReadyInGameRoom() const;
};
