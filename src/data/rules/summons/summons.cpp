/*
 * Prepares table rows for showing summon chances, the collection book and the cubes. Each function
 * selects its rows anew, then groups, sorts or filters its own result. Event locks affect the
 * collection book only.
 */
#include "data/rules/summons/summons.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/possessions/unit_info.h"
#include "content/tables/table_store.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/items/items.h"
#include "engine/core/sort.h"

namespace BMResource {

namespace {

// The notice's groups: the ordinary summon has those up to 1000, the event summon those from 1000. In each range the first
// hundred are plain, the others premium.
constexpr std::int32_t EventGroupsBegin = 1000;
constexpr std::int32_t PlainGroups = 100;

constexpr std::int32_t SceneCardBook = 2;
// Inclusive: a scene card of grade 5 counts as fine, one of grade 4 does not.
constexpr std::int32_t FineCardGrade = 5;

} // namespace

void GetGachaRatioNoticeRatio(std::vector<Rows<GachaRatioNotice>>& gacha, std::vector<Rows<GachaRatioNotice>>& premiumGacha,
                              bool eventGacha)
{
    OrderedMap<std::int32_t, Rows<GachaRatioNotice>> groups;
    // Lines are gathered by ShowGroup first, so a group arrives as one entry even if its lines are
    // scattered in the table.
    for (const auto& line : tables->vecGachaRatioNotice)
        if (eventGacha ? line->ShowGroup >= EventGroupsBegin : line->ShowGroup <= EventGroupsBegin)
            groups[line->ShowGroup].push_back(line);

    // The last plain group is 100 for the ordinary summon and 1100 for the event summon: 1100 goes
    // to gacha, 1101 to premiumGacha.
    const std::int32_t lastPlainGroup = (eventGacha ? EventGroupsBegin : 0) + PlainGroups;
    for (const auto& [group, lines] : groups)
        (group <= lastPlainGroup ? gacha : premiumGacha).push_back(lines);
}

std::int32_t GetSummonRareness(const BRResourceInfo& product)
{
    const auto type = ResourceType(product.Type1);
    if (type == ResourceType::Unit || type == ResourceType::UnitPieces) {
        const auto hero = BMUnit::GetUnitInfo(product.Type2);
        return hero ? hero->Rareness : 0;
    }
    // Only scene cards are looked up as items. Other products leave card null and end at 0, as
    // does a card without a row.
    const auto card = type == ResourceType::SceneCard ? BMUnit::GetItemInfo(product.Type2) : nullptr;
    return card && card->itemGrade >= FineCardGrade ? 1 : 0;
}

Rows<GachaUnitPieceResult> GetGachaUnitPieceResult(std::int32_t packID)
{
    auto results = AllWith(tables->listGachaUnitPieceResult, &GachaUnitPieceResult::PiecePackID, packID);
    SortByDescending(results, [](const auto& result) { return result->ViewRatio; });
    return results;
}

Rows<CollectionBookInfo> GetCollectionBookInfo(std::int32_t type)
{
    // Each book has its own kind of lock: the scene card book is checked against locked cards, any
    // other type against locked heroes. Both lists are compared with the entry's ResourceType2.
    const auto locked = type == SceneCardBook ? BMEvent::CheckSceneCardLockEvent() : BMEvent::CheckUnitLockEvent();
    auto entries = AllWith(tables->listCollectionBook, &CollectionBookInfo::BookType, type);
    std::erase_if(entries, [&](const auto& entry) { return std::ranges::count(locked, entry->ResourceType2) > 0; });
    return entries;
}

Ref<BRResourceInfo> GetCubeCost(std::int32_t cubeId)
{
    const auto cube = FindBy(tables->cubeRewardInfo, &CubeRewardInfo::CubeID, cubeId);
    return cube ? cube->GetCost() : Ref<BRResourceInfo>::Make();
}

// No value means that the cube is unknown; an empty list means a known cube whose groups hold no
// rows. Rewards follow the order of the three groups, and a group named twice gives its rewards
// twice.
std::optional<std::vector<Ref<BRResourceInfo>>> GetCubeRewardList(std::int32_t cubeId)
{
    const auto cube = FindBy(tables->cubeRewardInfo, &CubeRewardInfo::CubeID, cubeId);
    if (!cube)
        return std::nullopt;

    std::vector<Ref<BRResourceInfo>> rewards;
    for (const std::int32_t group : {cube->Reward_1_Group, cube->Reward_2_Group, cube->Reward_3_Group})
        for (const auto& row : tables->cubeRewardList.Get(group))
            rewards.push_back(row->GetReward());
    return rewards;
}

} // namespace BMResource
