#pragma once

#include "engine/core/enum.h"
#include "engine/core/ref.h"

struct BRArenaInfo;
struct BRArenaMatchUser;
struct BRPartyInfo;
struct BRUnitInfo;

// One live arena match: both players, their bans and their final parties.
struct WorldArenaInfo {
    ENUM_IN_CLASS(WorldArenaPlayMode, ENone = 0, EUser = 1, EAI = 2, EPlacement = 3)
    ENUM_IN_CLASS(WorldArenaMatchMode, ENone = 0, ERanking = 1, EPractice = 2)

    std::string matchHostName;
    std::int32_t matchHostport = 0;
    std::int64_t roomIndex = -1;
    std::int32_t hostAccountID = 0;
    WorldArenaPlayMode playMode = WorldArenaPlayMode::ENone;
    WorldArenaMatchMode matchMode = WorldArenaMatchMode::ENone;

    Ref<BRArenaInfo> userArenaInfo;
    std::vector<Ref<BRUnitInfo>> userUnitInfo;
    std::vector<std::int64_t> userNotBanList; // own heroes that the player has protected
    std::vector<std::int64_t> userBanList;    // own heroes that the opponent has banned
    std::vector<Ref<BRPartyInfo>> userPartyInfo;

    Ref<BRArenaInfo> matchUserArenaInfo;
    std::vector<Ref<BRUnitInfo>> matchUserUnitInfo;
    std::vector<std::int64_t> matchUserNotBanList;
    std::vector<std::int64_t> matchUserBanList;
    Ref<BRArenaMatchUser> matchUser;       // with the final party
    Ref<BRArenaMatchUser> matchUserAIInfo; // the opponent when the computer plays it

    WorldArenaInfo();

    // Forgets the match. The player's standing and entered heroes stay, and so does the server's address.
    void ClearMatchInfo();

    bool IsActivePlacementMatch() const;
    double GetUserTotalPower() const;
    double GetMatchUserTotalPower() const;
    double GetMatchAITotalPower() const;
};
