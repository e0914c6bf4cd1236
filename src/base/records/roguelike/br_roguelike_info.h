/*
 * Bundles a roguelike run in one record: its story group and seasons, its position on the map, and
 * what it has gathered or been offered. The position is kept as point indices, while vecPointRoute
 * holds the points, each with a PointIndex of its own.
 */
#pragma once

#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRRoguelikeCollectionInfo;
struct BRRoguelikePassiveInfo;
struct BRRoguelikePointRoute;
struct BRRoguelikeQuestInfo;
struct BRRoguelikeShopInfo;

// The whole state of a roguelike run.
struct BRRoguelikeInfo {
    std::int32_t StoryGroupID = -1;
    std::int32_t SeasonDaily = -1;
    std::int32_t SeasonWeekly = -1;
    std::int32_t PrePointIndex = -1;
    std::int32_t CurrPointIndex = -1;
    std::int32_t BuyPoint = -1;
    // Plain numbers, unlike the other lists, so no hero records come with the run.
    std::vector<std::int64_t> vecUnitInfo;
    std::vector<Ref<BRRoguelikePassiveInfo>> vecPassiveInfo;
    std::vector<Ref<BRRoguelikeQuestInfo>> vecQuestInfo;
    std::vector<Ref<BRRoguelikeCollectionInfo>> vecInstanceCollection;
    std::vector<Ref<BRRoguelikePointRoute>> vecPointRoute;
    std::vector<Ref<BRRoguelikeShopInfo>> vecShopInfo;

    FIELDS(StoryGroupID, SeasonDaily, SeasonWeekly, PrePointIndex, CurrPointIndex, BuyPoint, vecUnitInfo, vecPassiveInfo,
           vecQuestInfo, vecInstanceCollection, vecPointRoute, vecShopInfo)
};
