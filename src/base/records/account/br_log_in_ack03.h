/*
 * Groups what remains of the player's events, summons, accessories and guild wars state. Vectors
 * hold the contents with several entries and may be empty; the single Refs may be null and need a
 * test before use. Names do not reliably show which is which, so look at the declared type.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAccessoryInfo;
struct BRAdventureInfo;
struct BRAdvertisingReward;
struct BRAwakenStat;
struct BRCheckEventInfo;
struct BRDungeonOpenEnable;
struct BRGachaChoiceCubeInfo;
struct BRGachaDaySummonsCount;
struct BRGachaEvent;
struct BRGachaEventReward;
struct BRGachaSummonFreeEvent;
struct BRGuildWarsPlay;
struct BRGuildWarsUnit;
struct BRHeroPassEvent;
struct BRIntIntInt;
struct BRPairInt2;
struct BRRelayMissionEvent;
struct BRSelectGacha;
struct BRSellLimit;

// The third login reply: events, accessories, summons and guild wars.
struct BRLogInAck03 {
    Ref<BRCheckEventInfo> EventInfo;
    std::vector<Ref<BRAccessoryInfo>> vecAccessoryInfo;
    // One accessory kept apart from the list above; it can be null.
    Ref<BRAccessoryInfo> brLastAccessoryResult;
    // Pairs of plain numbers, whereas the gauges in the next member have three numbers to an
    // entry.
    std::vector<Ref<BRPairInt2>> vecPickupGachaRelayPoint;
    std::vector<Ref<BRIntIntInt>> vecGachaRelayPointGauge;
    std::vector<Ref<BRSellLimit>> vecSellLimit;
    std::vector<Ref<BRGachaChoiceCubeInfo>> vecGachaChoiceCubeInfo;
    std::vector<Ref<BRGachaDaySummonsCount>> vecGachaDaySummonsCount;
    std::vector<Ref<BRDungeonOpenEnable>> vecDungeonOpenEnable;
    std::vector<Ref<BRAwakenStat>> vecAwakenStat;
    Ref<BRGachaEvent> GachaEvent;
    std::vector<Ref<BRGachaEventReward>> vecGachaEventReward;
    // A vector in spite of its name, unlike GachaEvent and RelayMissionEvent.
    std::vector<Ref<BRHeroPassEvent>> HeroPassEvent;
    std::vector<Ref<BRGuildWarsUnit>> vecGuildWarsUnit;
    Ref<BRGuildWarsPlay> GuildWarsPlay;
    Ref<BRGachaSummonFreeEvent> GachaSummonFreeEvent;
    std::vector<Ref<BRAdventureInfo>> vecAdventureInfo;
    // The odd spelling is repeated in FIELDS, so a rename has to change both.
    std::vector<Ref<BRAdvertisingReward>> vceAdvertisingReward;
    Ref<BRRelayMissionEvent> RelayMissionEvent;
    std::vector<Ref<BRSelectGacha>> vecSelectGacha;

    FIELDS(EventInfo, vecAccessoryInfo, brLastAccessoryResult, vecPickupGachaRelayPoint, vecGachaRelayPointGauge, vecSellLimit,
           vecGachaChoiceCubeInfo, vecGachaDaySummonsCount, vecDungeonOpenEnable, vecAwakenStat, GachaEvent, vecGachaEventReward,
           HeroPassEvent, vecGuildWarsUnit, GuildWarsPlay, GachaSummonFreeEvent, vecAdventureInfo, vceAdvertisingReward,
           RelayMissionEvent, vecSelectGacha)
};
