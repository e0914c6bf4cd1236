/*
 * Declares the struct that keeps the game's content tables in memory, and the one shared instance
 * of it, `tables`. Tables read by a key are ordered maps from that key to a single row, and where
 * one key leads to several rows the map holds a list instead. The remaining tables are mostly
 * plain row lists, from which AllWith picks the rows whose field has a given value.
 */
#pragma once

// The containers of the table manager. Only its own sources include this.

#include "content/rows/event_rows.h"
#include "content/rows/mission_rows.h"
#include "content/rows/pass_rows.h"
#include "content/rows/resource_rows.h"
#include "content/rows/rows.h"
#include "content/rows/shop_rows.h"
#include "content/rows/summon_rows.h"
#include "content/tables/row_search.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"

#include <algorithm>

namespace BMResource {

struct TableStore {
    // The rows are const, so code that looks one up shares it with the table and can't change it
    // through the reference.
    template<class Key, class Row> using Map = OrderedMap<Key, Ref<const Row>>;

    Map<Type3Key, ResourceInfo> resourceInfo;
    Map<Type3Key, ResourceRefreshInfo> resourceRefresh;
    Rows<ReliefDef> reliefDefData;
    Rows<ReliefBonus> reliefBonusData;
    Rows<MonthlyReliefBuff> listMonthlyReliefBuff;
    ConstValueTable constValueData;
    Map<std::int32_t, ScriptAdvertiseInfo> dicScriptAdvertiseInfo;

    Rows<ShopFormDef> shopFormDef;
    Rows<ScriptShopInfo> shopScriptInfo;
    Rows<ShopRelation> shopRelation;
    Rows<RankUpPack> rankUpPack;
    Rows<MonthlyDeal> monthlyDeal;
    Rows<CashBoxInfo> listCashBox;
    Map<std::int32_t, PackmanGoodsInfo> packmanGoodsInfo;
    Rows<PackmanLevelInfo> packmanLevelInfo;
    Rows<PackmanNPCInfo> packmanNPCInfo;
    Map<std::int32_t, OrdealShopGoodsGroup> dicTowerShopGoodsGroup;
    Rows<OrdealShopGoodsGoodsInfo> vecOrdealShopGoodsInfo;
    Rows<GuildShopLevelInfo> listGuildShopLevelInfo;

    Rows<EventList> eventListInfo;
    Rows<EventRewardView> eventRewardView;
    Rows<EventCollection> eventCollection;
    Rows<EventCollectionReward> eventCollectionReward;
    Rows<EventCollectionDefine> eventCollectionDefine;
    Rows<Attendance> attendanceInfo;
    Rows<AttendanceEventInfo> attendanceEventInfo;
    // Same row type as the list above, but kept apart: a lookup must choose the right list, since
    // the rows don't show which one they came from.
    Rows<AttendanceEventInfo> attendanceEvent2Info;
    EventRandomGainInfo eventRandomGainInfo;
    Map<std::int32_t, EventRandomGainReward> eventRandomGainReward;
    // Several rows can share a key here, so the value is a list; cubeRewardList is built the same
    // way.
    OrderedMap<std::int32_t, Rows<RelayMissionEvent>> relayMissionEvent;

    Rows<GachaRatioNotice> vecGachaRatioNotice;
    Rows<GachaUnitPieceResult> listGachaUnitPieceResult;
    Rows<CollectionBookInfo> listCollectionBook;
    Rows<CubeRewardInfo> cubeRewardInfo;
    OrderedMap<std::int32_t, Rows<CubeRewardList>> cubeRewardList;

    // The levels of the first pass by season and index; those of the second, and the missions of both, by season and type.
    Map<Type3Key, HeroPassMissionList> heroPassMissionList;
    // Unlike heroPassMissionList, which has room for one row per key, this keeps all rows that
    // share a season and type.
    OrderedMap<Type3Key, Rows<HeroPassMissionList>> heroPass2Mission;
    OrderedMap<Type3Key, Rows<PassPointMission>> heroPass2Point;
    Rows<ScriptMissionReward> heroPass2Reward;
    Map<std::int32_t, PassTypeInfo> passTypeInfo;
    Rows<MissionClearCost> missionClearResourceList;
};

extern Managed<TableStore> tables;

// The rows whose field has the value, in their order.
template<class Row> Rows<Row> AllWith(const Rows<Row>& rows, std::int32_t Row::* field, std::int32_t value)
{
    // The member pointer names the column, so one template serves any std::int32_t field of a row.
    // For rows with 3, 5 and 3 in that field and the value 3, the first and third remain.
    return Filtered(rows, [&](const Row& row) { return row.*field == value; });
}

} // namespace BMResource
