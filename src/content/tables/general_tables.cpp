/*
 * Fills the shared table store from the resource and unit packs. LoadResourceInfo fetches both
 * packs, empties the store and then runs the loaders one after another, each of which fills its
 * own containers. Repeated keys are treated in three ways: MapFirsts logs them and keeps the first
 * row, Map refuses the table with a TableError, and Group gathers the rows under their key. The
 * hero passes need an extra step that joins rewards to levels.
 */
#include "content/tables/general_tables.h"

#include "content/tables/table_loader.h"
#include "content/tables/table_store.h"
#include "engine/core/log.h"

namespace BMResource {

Managed<TableStore> tables;

namespace {

// The overloads let MapFirsts log either kind of key without knowing which it has.
std::string KeyText(std::int32_t key)
{
    return std::to_string(key);
}

// The key of types 1, 2 and 3 becomes "1_2_3".
std::string KeyText(Type3Key key)
{
    return fmt::format("{}_{}_{}", key.Type1, key.Type2, key.Type3);
}

// A map in which the first of equal keys stays, and each later one is logged behind the label.
template<class Key, class Row, class KeyOf>
void MapFirsts(std::string_view asset, TableStore::Map<Key, Row>& map, KeyOf keyOf, std::string_view label)
{
    // Unlike List, Map and Group, this doesn't empty its container, so it relies on the store
    // having been made anew before the loaders run.
    ResourceTables.Each<Row>(asset, [&](const auto& row) {
        const Key key = std::invoke(keyOf, *row);
        // Add changes nothing and answers false when the key is taken, so a repeated key costs one
        // log line and the load goes on.
        if (!map.Add(key, row))
            Log::Info("중복된 키{}{}", label, KeyText(key));
    });
}

void LoadResources()
{
    MapFirsts("ResourceTable", tables->resourceInfo, &ResourceInfo::Key, " resourceInfo ");
    MapFirsts("ResourceRefresh", tables->resourceRefresh, &ResourceRefreshInfo::Key, " RefreshInfo ");
    ResourceTables.List("ReliefDef", tables->reliefDefData);
    ResourceTables.List("ReliefBonus", tables->reliefBonusData);
    ResourceTables.List("MonthlyReliefBuff", tables->listMonthlyReliefBuff);
    // Every row overwrites the one before, so the last row counts. Without rows the defaults of
    // the fresh store remain.
    ResourceTables.Each<ConstValueTable>("ConstValue", [](const auto& row) { tables->constValueData = *row; });
    ResourceTables.Map("advertInfo", tables->dicScriptAdvertiseInfo, &ScriptAdvertiseInfo::advertType);
}

void LoadShops()
{
    ResourceTables.List("shopFormDef", tables->shopFormDef);
    ResourceTables.List("ShopInfo", tables->shopScriptInfo);
    // Filtered once the list is filled: goods whose flag is not 1 are dropped here, so lookups
    // never meet them. The rest keep their table order.
    std::erase_if(tables->shopScriptInfo, [](const auto& goods) { return goods->clientReqFlag != 1; });
    ResourceTables.List("ShopRelationLevel", tables->shopRelation);
    ResourceTables.List("RankUpPack", tables->rankUpPack);
    ResourceTables.List("MonthlyDeal", tables->monthlyDeal);
    ResourceTables.List("CashBoxReward", tables->listCashBox);
    MapFirsts("PackmanGoodsInfo", tables->packmanGoodsInfo, &PackmanGoodsInfo::goodsUID, "packmanGoodsInfo ");
    ResourceTables.List("PackmanLevelInfo", tables->packmanLevelInfo);
    ResourceTables.List("PackmanNPCInfo", tables->packmanNPCInfo);
    MapFirsts("TowerShopGoodsGroup", tables->dicTowerShopGoodsGroup, &OrdealShopGoodsGroup::goodsUID, " dicTowerShopGoodsGroup ");
    ResourceTables.List("TowerShopGoodsInfo", tables->vecOrdealShopGoodsInfo);
    ResourceTables.List("GuildShopLevelInfo", tables->listGuildShopLevelInfo);
}

void LoadEvents()
{
    ResourceTables.List("eventList", tables->eventListInfo);
    ResourceTables.List("eventRewardView", tables->eventRewardView);
    ResourceTables.List("EventCollection", tables->eventCollection);
    ResourceTables.List("EventCollectionReward", tables->eventCollectionReward);
    ResourceTables.List("EventCollectionDefine", tables->eventCollectionDefine);
    ResourceTables.List("Attendance", tables->attendanceInfo);
    ResourceTables.List("AttendanceEvent", tables->attendanceEventInfo);
    ResourceTables.List("AttendanceEvent2", tables->attendanceEvent2Info);
    // Like the constants, this is a single record in which the last row stays.
    ResourceTables.Each<EventRandomGainInfo>("EventRandomGainInfo", [](const auto& row) { tables->eventRandomGainInfo = *row; });
    ResourceTables.Map("EventRandomGainReward", tables->eventRandomGainReward, &EventRandomGainReward::rewardIndex);
    ResourceTables.Group("relayMissionEvent", tables->relayMissionEvent, &RelayMissionEvent::EventID);
}

void LoadSummons()
{
    UnitTables.List("GachaRatioNotice", tables->vecGachaRatioNotice);
    UnitTables.List("GachaUnitPieceResult", tables->listGachaUnitPieceResult);
    UnitTables.List("CollectionBook", tables->listCollectionBook);
    // Entries not marked with 1 are out of use and leave the list at once.
    std::erase_if(tables->listCollectionBook, [](const auto& entry) { return entry->IsUse != 1; });
    ResourceTables.List("CubeRewardInfo", tables->cubeRewardInfo);
    ResourceTables.Group("CubeRewardList", tables->cubeRewardList, &CubeRewardList::GroupID);
}

// The levels of the first pass carry their rewards. A group that is both a normal and a special one counts as normal.
void LoadPassLevels()
{
    constexpr std::string_view Asset = "passMissions";
    // Both indexes live only during this call. They share their rows with the store, so a reward
    // set through them shows in the store's levels too.
    OrderedMap<std::int32_t, Ref<HeroPassMissionList>> byNormalGroup;
    OrderedMap<std::int32_t, Ref<HeroPassMissionList>> bySpecialGroup;

    // Read in one go and walked by index, because RefuseRow needs the row's position for its
    // message.
    const auto levels = ResourceTables.Read<HeroPassMissionList>(Asset);
    for (std::size_t index = 0; index < levels.size(); ++index) {
        const auto& level = levels[index];
        // Levels of other passes are only gathered under their key. They may repeat it, and no
        // rewards are written into them.
        if (level->passType != FirstHeroPass) {
            tables->heroPass2Mission[level->Key()].push_back(level);
            continue;
        }
        // RefuseRow throws, so a repeated level ends the whole load and the lines below see only
        // new ones.
        if (!tables->heroPassMissionList.Add({level->season, level->index}, level))
            TablePack::RefuseRow(Asset, index, "repeats the season and index of an earlier row");
        // A group may occur once among the normal ones and once among the special ones. Group 7
        // may thus be normal for one level and special for another; its rewards then go to the
        // first of these.
        if (!byNormalGroup.Add(level->RewardGroup1, level) || !bySpecialGroup.Add(level->RewardGroup2, level))
            TablePack::RefuseRow(Asset, index, "repeats a reward group of an earlier row");
    }

    // The full list stays in the store, with the rewards that match no level of the first pass.
    ResourceTables.List("passMissionReward", tables->heroPass2Reward);
    for (const auto& reward : tables->heroPass2Reward) {
        // The normal index is asked first, which gives it precedence when both know the group.
        if (const auto level = byNormalGroup.Get(reward->RewardGroup))
            level->SetRewardNormal(*reward);
        else if (const auto special = bySpecialGroup.Get(reward->RewardGroup))
            special->SetRewardSpecial(*reward);
    }
}

void LoadPasses()
{
    LoadPassLevels();
    ResourceTables.Group("passPointMissions", tables->heroPass2Point, &PassPointMission::Key);
    ResourceTables.Map("passTypeInfo", tables->passTypeInfo, &PassTypeInfo::passType);
    ResourceTables.List("missionClearResource", tables->missionClearResourceList);
}

} // namespace

Sequence LoadResourceInfo()
{
    // Both packs must be at hand before the store is emptied. Until then the old tables stay
    // readable, and after it nothing here waits, so no other sequence gets a turn between the
    // emptying and the last loader.
    co_await ResourceTables.Fetch();
    co_await UnitTables.Fetch();

    *tables = {};
    // No loader reads what another has filled, so their order is free.
    LoadResources();
    LoadShops();
    LoadEvents();
    LoadSummons();
    LoadPasses();
}

} // namespace BMResource
