#pragma once

#include "content/rows/shop_form_def.h"
#include "engine/core/fields.h"

struct BRResourceInfo;

// A level of the relation with the world shop, and the points that end it.
struct ShopRelation {
    std::int32_t relationLevel = 0;
    std::int32_t relationPoint = 0;

    FIELDS(relationLevel, relationPoint)
};

// Goods that the client offers by itself once the player meets a condition.
struct ScriptShopInfo {
    std::int32_t goodsUID = 0;
    std::int32_t openType = 0;
    std::int32_t openVal = 0;
    std::int32_t clientReqFlag = 0;
    std::int32_t countryLanguage = 0;

    FIELDS(goodsUID, openType, openVal, clientReqFlag, countryLanguage)

    // Whether this kind of occasion opens the goods for the player now.
    bool CheckClientOpenSale(std::int32_t type) const;
    // Only the condition, which the server checks too.
    bool CheckOpenCondition() const;
};

// A mission of a rank-up pack.
struct RankUpPack {
    std::int32_t goodsID = 0;
    std::int32_t rankUpMissionID = 0;

    FIELDS(goodsID, rankUpMissionID)
};

// The reward of one day of a subscription; day 0 is the purchase.
struct MonthlyDeal {
    std::int32_t SubscriptionType = 0;
    std::int32_t Day = 0;
    std::int32_t BaseRewardType1 = 0;
    std::int32_t BaseRewardType2 = 0;
    std::int32_t BaseRewardVal1 = 0;

    FIELDS(SubscriptionType, Day, BaseRewardType1, BaseRewardType2, BaseRewardVal1)

    Ref<BRResourceInfo> ToBRResource() const;
};

// One of the things in a package box.
struct CashBoxInfo {
    std::int32_t CashBoxID = 0;
    std::int32_t ResourceType1 = 0;
    std::int32_t ResourceType2 = 0;
    std::int32_t ResourceVal1 = 0;

    FIELDS(CashBoxID, ResourceType1, ResourceType2, ResourceVal1)

    Ref<BRResourceInfo> ToBRResource() const;
};

// Goods of the travelling merchant.
struct PackmanGoodsInfo {
    std::int32_t npcUID = 0;
    std::int32_t goodsUID = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceType3 = 0;
    std::int32_t resourceValue1 = 0;
    std::int32_t resourceValue2 = 0;
    std::int32_t resourceValue3 = 0;
    std::int32_t costType1 = 0;
    std::int32_t costType2 = 0;
    std::int32_t costType3 = 0;
    std::int32_t costValue1 = 0;
    std::int32_t costValue2 = 0;
    std::int32_t costValue3 = 0;
    std::int32_t buyCount = 0;
    std::int32_t frequency = 0;
    std::int32_t displayLimit = 0;

    FIELDS(npcUID, goodsUID, resourceType1, resourceType2, resourceType3, resourceValue1, resourceValue2, resourceValue3,
           costType1, costType2, costType3, costValue1, costValue2, costValue3, buyCount, frequency, displayLimit)

    Ref<BRResourceInfo> GetCost() const;
    Ref<BRResourceInfo> GetReward() const;
};

// A level of the travelling merchant.
struct PackmanLevelInfo {
    std::int32_t packmanLevel = 0;
    std::int32_t needRank = 0;
    std::int32_t costGold = 0;
    std::int32_t costExpDust = 0;
    std::int32_t resetTime = 0;
    std::int32_t resetDiamond = 0;

    FIELDS(packmanLevel, needRank, costGold, costExpDust, resetTime, resetDiamond)

    // Of reaching this level: dust and gold.
    std::vector<Ref<BRResourceInfo>> GetCost() const;
};

// A merchant who can come at one level.
struct PackmanNPCInfo {
    std::int32_t packmanLevel = 0;
    std::int32_t npcUID = 0;
    std::int32_t frequency = 0;

    FIELDS(packmanLevel, npcUID, frequency)
};

// The goods that a floor of the ordeal tower adds to its shop.
struct OrdealShopGoodsGoodsInfo {
    std::int32_t openFloor = 0;
    std::int32_t goodsCount = 0;
    std::int32_t shopGoodsGroup = 0;
    std::int32_t groupType = 0;

    FIELDS(openFloor, goodsCount, shopGoodsGroup, groupType)
};

// Goods of the ordeal tower's shop.
struct OrdealShopGoodsGroup {
    std::int32_t shopGoodsGroup = 0;
    std::int32_t goodsUID = 0;
    std::int32_t shopGoodsCount = 0;
    std::int32_t resourceType1 = 0;
    std::int32_t resourceType2 = 0;
    std::int32_t resourceValue = 0;
    std::int32_t costType1 = 0;
    std::int32_t costType2 = 0;
    std::int32_t costValue = 0;
    std::int32_t buyCount = 0;

    FIELDS(shopGoodsGroup, goodsUID, shopGoodsCount, resourceType1, resourceType2, resourceValue, costType1, costType2, costValue,
           buyCount)

    Ref<BRResourceInfo> GetCost() const;
    Ref<BRResourceInfo> GetReward() const;
};

// A level of the guild shop.
struct GuildShopLevelInfo {
    std::int32_t guildShop = 0;
    std::int32_t needGuildLevel = 0;
    std::int32_t costGuildCoin = 0;

    FIELDS(guildShop, needGuildLevel, costGuildCoin)
};

// The rewards for watching an advert.
struct ScriptAdvertiseInfo {
    std::int32_t advertType = 0;
    std::int32_t maxCount = 0;
    std::int32_t RewardType1_1 = 0;
    std::int32_t RewardType2_1 = 0;
    std::int32_t RewardValue_1 = 0;
    std::int32_t RewardType1_2 = 0;
    std::int32_t RewardType2_2 = 0;
    std::int32_t RewardValue_2 = 0;
    std::int32_t RewardType1_3 = 0;
    std::int32_t RewardType2_3 = 0;
    std::int32_t RewardValue_3 = 0;

    FIELDS(advertType, maxCount, RewardType1_1, RewardType2_1, RewardValue_1, RewardType1_2, RewardType2_2, RewardValue_2,
           RewardType1_3, RewardType2_3, RewardValue_3)

    std::vector<Ref<BRResourceInfo>> GetRewardList() const;
};
