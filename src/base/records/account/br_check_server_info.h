/*
 * Collects the effects of one request in separate lists, sorted by kind of record and by what
 * happened to it. Lists start empty, so a kind that the request did not touch simply has no
 * entries. Not every kind has all three of Add, Change and Del, and nothing in the struct checks
 * one list against another: whoever fills it must choose the right list.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

// Declarations are enough for the Refs below. Code that reads a record's members must include that
// record's own header.
struct BRAccessoryInfo;
struct BRAlienInfo;
struct BRArtifactInfo;
struct BRAttendanceEvent;
struct BRAttendanceEvent2;
struct BRAttendanceInfo;
struct BRAttendanceMissionEvent;
struct BRBossDungeonDailyReward;
struct BRCollectionInfo;
struct BRCommanderInfo;
struct BRDimensionGacha;
struct BRDimensionGapInfo;
struct BRFriendInfo;
struct BRGachaChoiceCubeInfo;
struct BRGachaEvent;
struct BRGuildShopBuyCount;
struct BRMissionInfo;
struct BRPairInt2;
struct BRPostInfo;
struct BRRequestInfo;
struct BRResourceInfo;
struct BRSceneCard;
struct BRSeasonValue;
struct BRSellLimit;
struct BRShopGoods;
struct BRSubScriptionSaleInfo;
struct BRUnitInfo;
struct BRWorldRaidDailyReward;

// The change set: what a request added to, changed in and deleted from the player's state.
struct BRCheckServerInfo {
    std::vector<Ref<BRPostInfo>> vecAddPost;
    std::vector<Ref<BRPostInfo>> vecChangePost;
    std::vector<Ref<BRPostInfo>> vecDelPost;
    std::vector<Ref<BRFriendInfo>> vecAddFriendInfo;
    std::vector<Ref<BRFriendInfo>> vecChangeFriendInfo;
    std::vector<Ref<BRFriendInfo>> vecDelFriendInfo;
    // Attendance has a Change list alone, without Add or Del.
    std::vector<Ref<BRAttendanceInfo>> vecChangeAttendanceInfo;
    // Counters and resources have only an Add list, so there is no list of their own for changed
    // or deleted ones.
    std::vector<Ref<BRCollectionInfo>> vecAddCollectionInfo;
    std::vector<Ref<BRResourceInfo>> vecAddResourceInfo;
    std::vector<Ref<BRUnitInfo>> vecAddUnitInfo;
    std::vector<Ref<BRUnitInfo>> vecChangeUnitInfo;
    // Deleted heroes are listed as whole records, not as bare uids.
    std::vector<Ref<BRUnitInfo>> vecDelUnitInfo;
    // Commanders can be added and changed, but there is no list for deleting them.
    std::vector<Ref<BRCommanderInfo>> vecAddCommander;
    std::vector<Ref<BRCommanderInfo>> vecChangeCommander;
    std::vector<Ref<BRArtifactInfo>> vecAddArtifactInfo;
    std::vector<Ref<BRArtifactInfo>> vecChangeArtifactInfo;
    std::vector<Ref<BRArtifactInfo>> vecDelArtifactInfo;
    std::vector<Ref<BRDimensionGapInfo>> vecChangeDimensionGapInfo;
    std::vector<Ref<BRDimensionGacha>> vecAddDimensionGacha;
    std::vector<Ref<BRDimensionGacha>> vecChangeDimensionGacha;
    std::vector<Ref<BRDimensionGacha>> vecDelDimensionGacha;
    // Each entry names its own season type, so one list can hold the seasons of several contents.
    std::vector<Ref<BRSeasonValue>> vecSeasonValue;
    std::vector<Ref<BRRequestInfo>> vecAddRequest;
    std::vector<Ref<BRRequestInfo>> vecChangeRequest;
    std::vector<Ref<BRRequestInfo>> vecDelRequest;
    std::vector<Ref<BRAlienInfo>> vecChangeAlienInfo;
    // Holds plain numbers where the other Del lists hold records, so an entry has to be matched by
    // uid. New invites have no list here; BRLogInAck01 carries invites as records.
    std::vector<std::int64_t> vecDelGuildInvite; // uids of the guilds
    std::vector<Ref<BRGuildShopBuyCount>> vecChangeGuildShopBuyCount;
    std::vector<Ref<BRMissionInfo>> vecAddMissionInfo;
    std::vector<Ref<BRMissionInfo>> vecChangeMissionInfo;
    std::vector<Ref<BRMissionInfo>> vecDelMissionInfo;
    std::vector<Ref<BRSceneCard>> vecAddSceneCard;
    std::vector<Ref<BRSceneCard>> vecChangeSceneCard;
    std::vector<Ref<BRSceneCard>> vecDelSceneCard;
    std::vector<Ref<BRShopGoods>> vecAddShopGoods;
    std::vector<Ref<BRShopGoods>> vecChangeShopGoods;
    std::vector<Ref<BRShopGoods>> vecDelShopGoods;
    std::vector<Ref<BRSubScriptionSaleInfo>> vecChangeSubScriptionSaleInfo;
    // As a list it can be empty, which a plain number could show only with a reserved value. Check
    // for that before taking the first entry.
    std::vector<std::int64_t> vecChangeUserExp; // the first is the new total
    std::vector<Ref<BRAttendanceEvent>> vecChangeAttendanceEvent;
    // Has a record type of its own, so its entries cannot go into vecChangeAttendanceEvent.
    std::vector<Ref<BRAttendanceEvent2>> vecChangeAttendanceEvent2;
    std::vector<Ref<BRBossDungeonDailyReward>> vecChangeBossDungeonDailyReward;
    std::vector<Ref<BRAttendanceMissionEvent>> vecChangeAttendanceMissionEvent;
    std::vector<Ref<BRAccessoryInfo>> vecAddAccessoryInfo;
    std::vector<Ref<BRAccessoryInfo>> vecChangeAccessoryInfo;
    std::vector<Ref<BRAccessoryInfo>> vecDelAccessoryInfo;
    // The pair type does not say what its two numbers are; their meaning belongs to this member.
    std::vector<Ref<BRPairInt2>> vecGuildMemberConnectState; // account and state
    std::vector<Ref<BRWorldRaidDailyReward>> vecChangeWorldRaidDailyReward;
    std::vector<Ref<BRSellLimit>> vecChangeSellLimit;
    std::vector<Ref<BRGachaEvent>> vecChangeGachaEvent;
    std::vector<Ref<BRGachaChoiceCubeInfo>> vecChangeGachaChoiceCubeInfo;

    // The names follow the order of declaration; keep the two in step when a list is added or
    // moved.
    FIELDS(vecAddPost, vecChangePost, vecDelPost, vecAddFriendInfo, vecChangeFriendInfo, vecDelFriendInfo,
           vecChangeAttendanceInfo, vecAddCollectionInfo, vecAddResourceInfo, vecAddUnitInfo, vecChangeUnitInfo, vecDelUnitInfo,
           vecAddCommander, vecChangeCommander, vecAddArtifactInfo, vecChangeArtifactInfo, vecDelArtifactInfo,
           vecChangeDimensionGapInfo, vecAddDimensionGacha, vecChangeDimensionGacha, vecDelDimensionGacha, vecSeasonValue,
           vecAddRequest, vecChangeRequest, vecDelRequest, vecChangeAlienInfo, vecDelGuildInvite, vecChangeGuildShopBuyCount,
           vecAddMissionInfo, vecChangeMissionInfo, vecDelMissionInfo, vecAddSceneCard, vecChangeSceneCard, vecDelSceneCard,
           vecAddShopGoods, vecChangeShopGoods, vecDelShopGoods, vecChangeSubScriptionSaleInfo, vecChangeUserExp,
           vecChangeAttendanceEvent, vecChangeAttendanceEvent2, vecChangeBossDungeonDailyReward, vecChangeAttendanceMissionEvent,
           vecAddAccessoryInfo, vecChangeAccessoryInfo, vecDelAccessoryInfo, vecGuildMemberConnectState,
           vecChangeWorldRaidDailyReward, vecChangeSellLimit, vecChangeGachaEvent, vecChangeGachaChoiceCubeInfo)
};
