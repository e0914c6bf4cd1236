#pragma once

#include "base/type3_key.h"
#include "engine/core/fields.h"

// A resource. One whose `SellGold` is negative cannot be sold.
struct ResourceInfo {
    std::int32_t ResourceID = 0;
    std::int32_t Type2 = 0;
    std::int32_t Type3 = 0;
    std::int32_t NameID = 0;
    std::int32_t DescID = 0;
    std::int32_t InvenType = 0;
    std::int64_t SellGold = -1;
    std::int32_t BuyType = -1;
    std::int32_t BuyVal = -1;

    FIELDS(ResourceID, Type2, Type3, NameID, DescID, InvenType, SellGold, BuyType, BuyVal)

    Type3Key Key() const { return {ResourceID, Type2, Type3}; }
};

// How a resource refills, and up to what.
struct ResourceRefreshInfo {
    std::int32_t ResourceType1 = -1;
    std::int32_t ResourceType2 = -1;
    std::int32_t SeasonValue = -1;
    std::int32_t ChargeTime = -1;
    std::int32_t ChargeCount = -1;
    std::int32_t MaxResourceCount = -1;

    FIELDS(ResourceType1, ResourceType2, SeasonValue, ChargeTime, ChargeCount, MaxResourceCount)

    Type3Key Key() const { return {ResourceType1, ResourceType2, -1}; }
};

// A resource in the game master's tools. No table has this shape at present.
struct GMResourceInfo {
    std::int32_t ResourceID = 0;
    std::int32_t Type2 = 0;
    std::int32_t Type3 = 0;
    std::int32_t NameID = 0;
    std::int32_t DescID = 0;

    FIELDS(ResourceID, Type2, Type3, NameID, DescID)
};

// A resource that relief supplies multiply.
struct ReliefDef {
    std::int32_t ResourceType_1 = 0;
    std::int32_t ResourceType_2 = 0;
    std::int32_t ResourceType_3 = 0;

    FIELDS(ResourceType_1, ResourceType_2, ResourceType_3)
};

// The multiplier for a range of relief supplies; the upper end is not part of it.
struct ReliefBonus {
    std::int32_t ReliefSupplies_Range_Min = 0;
    std::int32_t ReliefSupplies_Range_Max = 0;
    float Bonus = 0;

    FIELDS(ReliefSupplies_Range_Min, ReliefSupplies_Range_Max, Bonus)
};

// What a subscription adds to the gain of a resource.
struct MonthlyReliefBuff {
    std::int32_t SubscriptionType = 0;
    std::int32_t ResourceType_1 = 0;
    std::int32_t ResourceType_2 = 0;
    std::int32_t ResourceType_3 = 0;
    float BuffRatio = 0;

    FIELDS(SubscriptionType, ResourceType_1, ResourceType_2, ResourceType_3, BuffRatio)
};

// The game's tunable limits, in one row.
struct ConstValueTable {
    std::int32_t MAX_FRIEND_COUNT = 0;
    std::int32_t MAX_RECOM_FRIEND_COUNT = 0;
    std::int32_t MAX_SYSTEM_POST_COUNT = 0;
    std::int32_t MAX_USER_POST_COUNT = 0;
    std::int32_t UNIT_LEVEL_RUNE_SLOT_OPEN = 0;
    std::int32_t ALIEN_JOINCOUNT_MAX = 0;
    std::int32_t ARTIFACT_GRADE_UP_GOLD = 0;
    std::int32_t ROGUELIKE_QUEST_CHANGE_COST = 0;
    std::int32_t GUILD_RAID_MAX_TICKET_COUNT = 3;
    std::int32_t GUILD_RAID_MAX_JOIN_COUNT = 3;
    std::int32_t GUILD_EXCHANGE_DAILY_COUNT = 0;
    std::int32_t GUILD_EXCHANGE_USER_GIVE_COUNT = 0;
    std::int32_t GUILD_EXCHANGE_COIN_LIMIT = 0;
    std::int32_t PRAXIMO_TIME_CALC_COUNT = 5;
    std::int32_t PRAXIMO_MIN_WIN_COUNT = 3;
    float BACK_PLAY_CHAIN_BLOCK_TIME = 0;
    float BACK_PLAY_DIE_CALC_VALUE = 0;
    float BACK_PLAY_FAIL_CALC_VALUE = 0;
    std::int32_t ADVERT_TYPE_GACHA_MAX_RECV_COUNT = 0;
    std::int32_t ADVERT_TYPE_POSTREWARD_MAX_RECV_COUNT = 0;
    std::int32_t ORDEALTOWER_GROUPID_DEFAULT = -1;
    std::int32_t ORDEALTOWER_GROUPID_0 = -1;
    std::int32_t ORDEALTOWER_GROUPID_1 = -1;
    std::int32_t ORDEALTOWER_GROUPID_2 = -1;
    std::int32_t ORDEALTOWER_GROUPID_3 = -1;
    std::int32_t ORDEALTOWER_GROUPID_4 = -1;
    std::int32_t CHOICE_CUBE_SUMMON_HERO_REQUEST_MIN_LEVEL = -1;

    FIELDS(MAX_FRIEND_COUNT, MAX_RECOM_FRIEND_COUNT, MAX_SYSTEM_POST_COUNT, MAX_USER_POST_COUNT, UNIT_LEVEL_RUNE_SLOT_OPEN,
           ALIEN_JOINCOUNT_MAX, ARTIFACT_GRADE_UP_GOLD, ROGUELIKE_QUEST_CHANGE_COST, GUILD_RAID_MAX_TICKET_COUNT,
           GUILD_RAID_MAX_JOIN_COUNT, GUILD_EXCHANGE_DAILY_COUNT, GUILD_EXCHANGE_USER_GIVE_COUNT, GUILD_EXCHANGE_COIN_LIMIT,
           PRAXIMO_TIME_CALC_COUNT, PRAXIMO_MIN_WIN_COUNT, BACK_PLAY_CHAIN_BLOCK_TIME, BACK_PLAY_DIE_CALC_VALUE,
           BACK_PLAY_FAIL_CALC_VALUE, ADVERT_TYPE_GACHA_MAX_RECV_COUNT, ADVERT_TYPE_POSTREWARD_MAX_RECV_COUNT,
           ORDEALTOWER_GROUPID_DEFAULT, ORDEALTOWER_GROUPID_0, ORDEALTOWER_GROUPID_1, ORDEALTOWER_GROUPID_2,
           ORDEALTOWER_GROUPID_3, ORDEALTOWER_GROUPID_4, CHOICE_CUBE_SUMMON_HERO_REQUEST_MIN_LEVEL)
};

// A player's rank, and the dungeon tickets that it can hold.
struct ScriptUserRankEXP {
    std::int32_t Rank = 0;
    std::int32_t EXP = 0;
    std::int32_t ticketMax = 0;

    FIELDS(Rank, EXP, ticketMax)
};
