/*
 * Gathers what the client needs first after a login, in one record without methods. Contents with
 * many entries come as vectors, those with a single state as one Ref, and simple values stand
 * directly in the struct. A Ref can be null, so test it before reading through it. Many of the
 * record types here also appear in BRCheckServerInfo, whose lists carry the later changes to them.
 */
#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRActionEvent;
struct BRAlienInfo;
struct BRArenaInfo;
struct BRBossDungeonDailyReward;
struct BRCommanderInfo;
struct BRContentsDailyPlayCount;
struct BRDimensionGacha;
struct BRDimensionGapInfo;
struct BRDimensionGapPlay;
struct BRDungeonAutoPlayInfo;
struct BREventDungeonInfo;
struct BRFriendInfo;
struct BRGuildInvite;
struct BRGuildMember;
struct BRGuildShopBuyCount;
struct BRHeroDungeonClearInfo;
struct BRMissionInfo;
struct BROrdealTowerPlayCount;
struct BROrdealTowerShop;
struct BRPairInt2;
struct BRPartyInfo;
struct BRPlayState;
struct BRPostInfo;
struct BRRequestInfo;
struct BRSceneCardManufactureEvent;
struct BRSceneCardSlot;
struct BRShopGoods;
struct BRSubScriptionSaleInfo;
struct BRUnitInfo;
struct BRWorldRaidDailyReward;

// The first of the six login replies: the account, heroes, parties and the state of most contents.
struct BRLogInAck01 {
    // Starts at -1, so a reply that was not filled in does not read as 0.
    std::int32_t Error = -1; // a BMError
    std::string Nickname;
    std::int32_t AuthType = -1; // an AuthType
    std::int64_t Exp = 0;
    // BRAccountInfo spells its members PurchaseAgeLimitDate and LastLogInDate, so matching the two
    // records by name would not pair them.
    DateTime PurchaseAgeLimit;
    DateTime LastLoginDate;
    std::vector<Ref<BRUnitInfo>> vecUnit;
    std::vector<Ref<BRPartyInfo>> vecPartyInfo;
    std::vector<Ref<BRPostInfo>> vecPostInfo;
    std::vector<Ref<BRFriendInfo>> vecFriendInfo;
    std::vector<Ref<BRMissionInfo>> vecMissionInfo;
    std::vector<Ref<BRCommanderInfo>> vecCommanderInfo;
    Ref<BRDimensionGapInfo> brDimensionGapInfo;
    std::vector<Ref<BRDimensionGacha>> vecDimensionGacha;
    std::vector<Ref<BRRequestInfo>> vecRequestInfo;
    bool IsJoin = false;
    // A null Ref and a record whose fields still stand at -1 are different cases; a test for null
    // alone does not show that a mode was set.
    Ref<BRPlayState> brPlayState;
    Ref<BRAlienInfo> brAlienInfo;
    Ref<BRGuildMember> brGuildMember;
    std::vector<Ref<BRGuildInvite>> vecGuildInvite;
    std::vector<Ref<BRGuildShopBuyCount>> vecGuildShopBuyCount;
    std::vector<Ref<BRShopGoods>> vecShopGoods;
    std::vector<Ref<BRActionEvent>> vecActionEvent;
    std::int32_t RepresentProfile = -1;
    // Bare ids, not records, as in vecAchievementComplete below.
    std::vector<std::int32_t> vecTutorialID;
    // The same type serves TagArenaInfo and worldArenaInfo too. Only the member tells the arenas
    // apart, and the compiler will not notice if they are mixed up.
    Ref<BRArenaInfo> brArenaInfo;
    // Starts at 0 like WallPaperID, while RepresentProfile starts at -1, so one test for an unset
    // value does not fit them all.
    std::int32_t TeamType = 0;
    std::vector<Ref<BRSubScriptionSaleInfo>> vecSubScriptionSaleInfo;
    std::vector<std::int32_t> vecAchievementComplete;
    DateTime RegDate;
    std::vector<Ref<BRSceneCardSlot>> vecSceneCardSlotInfo;
    std::vector<Ref<BRSceneCardManufactureEvent>> vecSceneCardManufactureEvent;
    Ref<BRDungeonAutoPlayInfo> DungeonAutoPlayInfo;
    Ref<BROrdealTowerShop> OrdealTowerShopInfo;
    Ref<BRArenaInfo> TagArenaInfo;
    std::vector<Ref<BRHeroDungeonClearInfo>> vecHeroDungeonClearInfo;
    std::vector<Ref<BRBossDungeonDailyReward>> vecBossDungeonDailyReward;
    std::vector<Ref<BREventDungeonInfo>> vecEventDungeonInfo;
    std::string matchHostName;
    // Belongs with matchHostName; the starting 0 is not a port that can be connected to.
    std::int32_t matchPort = 0;
    Ref<BRArenaInfo> worldArenaInfo;
    std::vector<Ref<BRPairInt2>> vecWorldRaidClearInfo;
    std::vector<Ref<BRWorldRaidDailyReward>> vecWorldRaidDailyReward;
    DateTime FirstShopBuyTime;
    std::vector<Ref<BRContentsDailyPlayCount>> vecContentsDailyPlayCount;
    // A list of plays, apart from the single state in brDimensionGapInfo.
    std::vector<Ref<BRDimensionGapPlay>> vecDimensionGapPlay;
    std::vector<Ref<BROrdealTowerPlayCount>> vecOrdealTowerPlayCount;
    std::int32_t WallPaperID = 0;

    FIELDS(Error, Nickname, AuthType, Exp, PurchaseAgeLimit, LastLoginDate, vecUnit, vecPartyInfo, vecPostInfo, vecFriendInfo,
           vecMissionInfo, vecCommanderInfo, brDimensionGapInfo, vecDimensionGacha, vecRequestInfo, IsJoin, brPlayState,
           brAlienInfo, brGuildMember, vecGuildInvite, vecGuildShopBuyCount, vecShopGoods, vecActionEvent, RepresentProfile,
           vecTutorialID, brArenaInfo, TeamType, vecSubScriptionSaleInfo, vecAchievementComplete, RegDate, vecSceneCardSlotInfo,
           vecSceneCardManufactureEvent, DungeonAutoPlayInfo, OrdealTowerShopInfo, TagArenaInfo, vecHeroDungeonClearInfo,
           vecBossDungeonDailyReward, vecEventDungeonInfo, matchHostName, matchPort, worldArenaInfo, vecWorldRaidClearInfo,
           vecWorldRaidDailyReward, FirstShopBuyTime, vecContentsDailyPlayCount, vecDimensionGapPlay, vecOrdealTowerPlayCount,
           WallPaperID)
};
