/*
 * Runs the climb of the ordeal towers, one for each hero group and one open to all, and the shop
 * whose shelves open with the floors reached. A start checks the floor and saves the party; the
 * end takes the ticket, counts the play and, after a win, records the best. The reward of a won
 * floor then waits until it is claimed, which rewrites the floor's DungeonClearCount entries. The
 * shop lives in the player's State() and is renewed before it is shown or sold from. Made accounts
 * are filled through the same helpers.
 */
#include "sample/server/game/ordeal_tower.h"

#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "base/record_lists.h"
#include "base/records/dungeons/br_ordeal_tower_play_count.h"
#include "base/records/shops/br_ordeal_tower_shop.h"
#include "base/records/shops/br_ordeal_tower_shop_goods.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "content/rows/shop_rows.h"
#include "content/tables/table_store.h"
#include "data/player/battles/dungeons.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/modes/towers.h"
#include "data/rules/shops/shops.h"
#include "engine/core/numbers.h"
#include "sample/server/core/handler.h"
#include "sample/server/core/players.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/merchant.h"
#include "server/calls/game/towers.h"

namespace Server {

namespace {

using BMContents::GetOrdealFloorState;
using BMContents::OrdealFloorState;
using BMUnit::AllGroups;

// Groups run from 0 to 4. The loops below start at AllGroups, which must lie directly under 0 for
// them to visit each tower once.
constexpr std::int32_t GroupCount = 5;
// The shop sells for the first 12 days of a season; on the last two it can still be looked at, but
// refuses to sell.
constexpr std::int32_t SeasonDays = 14, OpenDays = 12;

// Refuses an ID that is no dungeon, or a dungeon outside the towers, so callers may use ordealInfo
// without a check of their own.
Ref<const DungeonData> FloorOf(std::int32_t dungeonID)
{
    const auto floor = Require(BMContents::GetDungeonData(dungeonID));
    Require(floor->ordealInfo);
    return floor;
}

bool MayClimb(const BRUnitInfo& hero, std::int32_t group)
{
    return group == AllGroups || BMUnit::GetUnitInfo(hero.ID)->GroupID == group;
}

// Reads the saved party, not the request, so it must run after the changed slots are merged.
void RequireFitParty(const OrdealDungeonInfo& floor)
{
    auto heroes = BMUserInfo::GetPartyUnitInfo(OrdealParty(floor.groupID));
    // Slots without a hero come back as null. They go first, so that gaps neither count against
    // partyCount nor get dereferenced below.
    std::erase(heroes, nullptr);
    Require(std::ssize(heroes) <= floor.partyCount);
    for (const auto& hero : heroes)
        Require(MayClimb(*hero, floor.groupID), BMError::Error_OrdealNotGroupUnit);
}

// Replaces the group's record instead of raising it, which stamps it with the current Season() and
// leaves one record per group.
void CountTodaysPlay(std::int32_t group)
{
    // Read before the erase takes the old record away: after 2 plays the new record says 3.
    const std::int32_t before = BMUserInfo::GetOrdealTowerPlayCount(group);
    std::erase_if(State().OrdealTowerPlayCount, [group](const auto& count) { return count->GroupID == group; });
    State().OrdealTowerPlayCount.push_back(Ref<BROrdealTowerPlayCount>::Of({group, Season(), before + 1}));
}

// Floors are won in their order, so the last is the best.
void KeepBest(const OrdealDungeonInfo& floor, std::int32_t totalPower)
{
    *Shared<OrdealBest>(fmt::format("{}/{}", AccountID(), floor.groupID)) = {AccountID(), floor.groupID, floor.floor, totalPower,
                                                                             Now()};
}

// Sets both entries to fixed values instead of adding, so it works alike on a floor just won and
// on one never played, as StandAbove needs. A floor whose reward still waits has 1 under -1, as
// MadeVeteran writes it.
void MarkRewardTaken(std::int32_t dungeonID)
{
    SetCounter(CollectionType::DungeonClearCount, dungeonID, -1, 2);
    SetCounter(CollectionType::DungeonClearCount, dungeonID, 1, 1);
}

void GrantGroup(std::int32_t rewardGroup)
{
    for (const auto& reward : BMContents::GetOrdealDungeonRewardGroup(rewardGroup))
        Grant(*reward);
}

void Stock(BROrdealTowerShop& shop, const OrdealShopGoodsGoodsInfo& shelf)
{
    // Goods that match use up room even when the shop has them already, because room is lowered
    // before the search. With goodsCount 2 and three goods in the group, the first two are
    // stocked, and a repeated call adds nothing; searching first would let the third in.
    std::int32_t room = shelf.goodsCount;
    for (const auto& [uid, goods] : BMResource::tables->dicTowerShopGoodsGroup)
        if (goods->shopGoodsGroup == shelf.shopGoodsGroup && room-- > 0 &&
            !FindBy(shop.vecGoodsInfo, &BROrdealTowerShopGoods::GoodsUID, uid))
            shop.vecGoodsInfo.push_back(Ref<BROrdealTowerShopGoods>::Of({uid}));
}

// For making accounts: a party, and the lowest floors with their rewards taken.
void StandAbove(std::int32_t group, std::int32_t floors)
{
    const auto heroes = Filtered(BMUserInfo::GetUnitList(), [group](const BRUnitInfo& hero) { return MayClimb(hero, group); });
    if (heroes.empty())
        return;
    // The team is saved first because the power below is worked out from the saved party. It is
    // set even where floors is 0.
    SetTeam(OrdealParty(group), heroes);
    const std::int32_t power = Truncate(BMUnit::GetLocalUserTotalPower(OrdealParty(group)));
    for (const auto& floor : BMContents::GetOrdealDungeonStageList(group))
        if (floor->Stage_index <= floors) {
            MarkRewardTaken(floor->DungeonID());
            KeepBest(*floor->ordealInfo, power);
        }
}

// Brings its season and its goods up to date.
void RenewOrdealShop()
{
    auto& shop = State().ordealShopTowerInfo;
    const DateTime start = PeriodStart(SeasonDays, Now());
    // A new season replaces the whole shop, and with it the goods and their BuyCount.
    if (!shop || shop->tmOpenSeasonStart != start)
        shop = Ref<BROrdealTowerShop>::Of({start, start.AddDays(OpenDays), start.AddDays(SeasonDays)});

    // The floor ahead is the one that the shop names as reached. Each tower has a door to it, so the highest counts.
    std::int32_t reached = 0;
    for (std::int32_t group = AllGroups; group < GroupCount; ++group) {
        // A tower whose lookup finds no dungeon adds nothing to reached.
        const std::int32_t ahead = BMContents::GetCurrentClearNextDungeon(ContentsType::OrdealTower, group);
        if (const auto floor = BMContents::GetDungeonData(ahead))
            reached = std::max(reached, floor->Stage_index);
    }
    // With floors 7 and 12 ahead in two towers, reached is 12: a shelf with openFloor 10 is
    // stocked, one with 15 is not.
    for (const auto& shelf : BMResource::tables->vecOrdealShopGoodsInfo)
        if (shelf->openFloor <= reached)
            Stock(*shop, *shelf);
}

} // namespace

// Group 0 has OrdealTower1 and group 4 the value four further on, so those five enum values must
// stay consecutive.
std::int32_t OrdealParty(std::int32_t group)
{
    return group == AllGroups ? ToInt(PartyType::OrdealTower) : ToInt(PartyType::OrdealTower1) + group;
}

// The ticket is only looked at here, and taken at the end.
HANDLER(StartOrdealTower, std::int32_t dungeonID, PartySlots changed)
{
    const auto floor = FloorOf(dungeonID);
    const std::int32_t group = floor->ordealInfo->groupID;
    Require(BMContents::CheckDungeonOpen(floor));
    // Neither skipping ahead nor repeating an earlier floor is allowed. The playable floor may
    // itself be won with its reward unclaimed, which is why its state is checked as well.
    Require(dungeonID == BMContents::GetPlayableOrdealFloor(group), BMError::Error_GetWaitRewardAfterReceiveClearReward);
    Require(GetOrdealFloorState(dungeonID) == OrdealFloorState::NotCleared, BMError::Error_SelectPreOrdealDugenonStage);
    MergePartyFor(dungeonID, OrdealParty(group), changed);
    RequireFitParty(*floor->ordealInfo);
    BeginBattle(dungeonID);
    Reply(dungeonID, changed);
}

HANDLER(EndOrdealTower, std::int32_t dungeonID, std::int32_t clearType, bool, std::string, std::int32_t totalPower)
{
    const auto floor = FloorOf(dungeonID);
    // When EndsBattle says no, nothing is paid or counted, but the reply still goes out.
    if (EndsBattle(dungeonID)) {
        // A defeat costs the ticket too.
        Pay(ResourceType::OrdealTowerTicket, -1, 1);
        CountTodaysPlay(floor->ordealInfo->groupID);
        CountPlay(*floor, clearType == DungeonClear::Won);
        if (clearType == DungeonClear::Won)
            KeepBest(*floor->ordealInfo, totalPower);
    }
    Reply(Changes(), State().OrdealTowerPlayCount);
}

HANDLER(GetOrdealTowerClearReward, std::int32_t dungeonID)
{
    const auto floor = FloorOf(dungeonID);
    // Marking the reward as taken ends this state, so a second claim is refused here.
    Require(GetOrdealFloorState(dungeonID) == OrdealFloorState::RewardWaiting);
    MarkRewardTaken(dungeonID);
    GrantGroup(floor->ordealInfo->clearRewardGroup);
    Reply(dungeonID, Changes());
}

HANDLER(GetOrdealTowerWaitReward)
{
    // Only the tower of all groups gives this reward, which costs a ticket but no battle.
    const auto floor = FloorOf(BMContents::GetPlayableOrdealFloor(AllGroups));
    Require(GetOrdealFloorState(floor->DungeonID()) != OrdealFloorState::RewardWaiting,
            BMError::Error_GetWaitRewardAfterReceiveClearReward);
    // -1 means that the floor has no such reward, which is found out before the ticket is paid.
    Require(floor->ordealInfo->waitRewardGroup != -1);
    Pay(ResourceType::OrdealTowerTicket, -1, 1);
    GrantGroup(floor->ordealInfo->waitRewardGroup);
    Reply(Changes());
}

HANDLER(GetOrdealTowerShopInfo)
{
    RenewOrdealShop();
    Reply(State().ordealShopTowerInfo);
}

HANDLER(BuyOrdealTowerShopGoods, std::int32_t goodsUID)
{
    // Renewing first means that a purchase is judged by the current season's stock and counts.
    RenewOrdealShop();
    const auto shop = State().ordealShopTowerInfo;
    const auto goods = Require(FindBy(shop->vecGoodsInfo, &BROrdealTowerShopGoods::GoodsUID, goodsUID));
    const auto row = Require(BMResource::GetOrdealTowerShopGoodsInfo(goodsUID));
    // With a buyCount of 3, a BuyCount of 2 still allows one purchase, and the next is refused.
    Require(Now() < shop->tmOpenSeasonEnd && goods->BuyCount < row->buyCount, BMError::Error_CloseGoods);
    Pay(*row->GetCost());
    Grant(*row->GetReward());
    ++goods->BuyCount;
    Reply(shop, Changes());
}

WHEN(LogsIn)
{
    RenewOrdealShop();
}

// The stronger, the higher. Each climbs the tower of all groups, and every other one of the rest.
WHEN(MadeNeighbour)
{
    // Neighbour 1 gets the towers of groups 1 and 3, neighbour 2 those of 0, 2 and 4. The division
    // rounds down: index 3 of 10 neighbours in a tower of 50 floors stands at 1 + 15 = 16.
    for (std::int32_t group = AllGroups; group < GroupCount; ++group)
        if (group == AllGroups || (group + NeighbourIndex()) % 2 == 0)
            StandAbove(group, 1 + NeighbourIndex() * CountOf(BMContents::GetOrdealDungeonStageList(group)) / NeighbourCount);
}

// In the first group's tower a floor's reward waits.
WHEN(MadeVeteran)
{
    for (const auto& [group, floors] : {std::pair(AllGroups, 5), {0, 3}, {1, 2}, {2, 0}, {3, 4}, {4, 0}})
        StandAbove(group, floors);
    // Looked up after StandAbove has taken the lower floors, so this is the next one up.
    const auto unclaimed = FloorOf(BMContents::GetPlayableOrdealFloor(0));
    SetCounter(CollectionType::DungeonClearCount, unclaimed->DungeonID(), -1, 1);
    KeepBest(*unclaimed->ordealInfo, Truncate(BMUnit::GetLocalUserTotalPower(OrdealParty(0))));
}

} // namespace Server
