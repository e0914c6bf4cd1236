#pragma once

#include "base/enums/modes/party_type.h"
#include "engine/core/ref.h"

struct BRAwakenStat;
struct BRGuildBase;
struct BRGuildWarsPvpIndex;
struct BRPartyInfo;
struct BRResourceInfo;
struct BRUnitInfo;
struct PlayUnitInfo;

// The guild that the player's guild meets in this war, and the defender that the player has picked.
struct GuildWarsInfo {
    std::int32_t selectIndex = -1;    // the picked defence slot
    std::int32_t matchPartyType = -1; // which of its two parties is attacked
    std::vector<Ref<BRPartyInfo>> matchPartyInfo;
    std::vector<Ref<BRUnitInfo>> matchUnitInfo;
    std::vector<Ref<BRAwakenStat>> matchAwakenStat;
    Ref<BRGuildBase> matchGuild;
    std::vector<Ref<BRResourceInfo>> getPostRewardList; // what was mailed at the season's end
    bool receivedSeasonReward = false;

    GuildWarsInfo();
    void Clear();

    bool IsMatched() const;
    // Whether the opponent is a mirror of the player's guild, run by the computer.
    bool IsAI() const;
    const std::vector<std::int32_t>& GetGuildBuff() const;

    Ref<BRGuildWarsPvpIndex> GetMatchUserPvpIndexInfo(std::int32_t index) const;
    // Replaces the slot of the same index and that of the same account, and goes last.
    void AddMatchUserPvpIndexInfo(const Ref<BRGuildWarsPvpIndex>& slot);

    // The picked defender. Without one, the values of a fresh slot.
    std::int32_t GetMatchUserAccountID() const;
    std::string GetMatchUserName() const;
    std::int32_t GetMatchUserRank() const;
    std::int32_t GetMatchUserProfile() const;
    std::int32_t GetMatchUserSkinID() const;

    std::vector<Ref<BRPartyInfo>> GetMatchUserPartyInfo(PartyType partyType) const;
    Ref<BRUnitInfo> GetMatchUserUnitInfo(std::int64_t unitUID) const;
    std::int32_t GetMatchUserTotalPower(PartyType partyType) const;
    // The attacked party as the battle loads it.
    std::vector<Ref<PlayUnitInfo>> GetMatchUserPartyUnitInfo() const;
};
