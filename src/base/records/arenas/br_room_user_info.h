/*
 * Describes one player in a raid room: the account, the slot, the units and parties brought along,
 * and whether the player is ready, offline or the host.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAwakenStat;
struct BRPartyInfo;
struct BRUnitInfo;

// One member of a world raid room.
struct BRRoomUserInfo {
    std::int32_t AccountID = -1;
    std::int32_t SlotIndex = 0;
    std::int64_t remote = -1;
    std::string Nickname;
    std::int64_t Exp = 0;
    std::int32_t RepresentProfile = -1;
    std::vector<Ref<BRUnitInfo>> vecUnitInfo;
    std::vector<Ref<BRPartyInfo>> vecPartyInfo;
    bool bOffline = false;
    // Readiness is kept apart for the waiting room and the game room, so setting one flag leaves
    // the other as it was.
    bool WaitRoomReady = false;
    bool GameRoomReady = false;
    std::int32_t TeamTotalPower = 0;
    bool IsHost = false;
    std::int64_t GuildID = 0;
    std::string GuildName;
    std::vector<Ref<BRAwakenStat>> vecAwakenStat;
    std::int32_t SkinID = 0;

    FIELDS(AccountID, SlotIndex, remote, Nickname, Exp, RepresentProfile, vecUnitInfo, vecPartyInfo, bOffline, WaitRoomReady,
           GameRoomReady, TeamTotalPower, IsHost, GuildID, GuildName, vecAwakenStat, SkinID)
};
