/*
 * Answers questions about shops and their goods by searching the loaded tables and weighing the
 * rows against the player's records. Nothing is kept between calls, so each answer follows the
 * player's state at that moment. Shop questions build on each other: a gift in a place needs an
 * open shop, and then either a cleared mission or free goods. Goods offered on an occasion pass
 * through the row's own conditions, which end in one switch over the kind of occasion. The rest
 * are plain lookups, where a missing row comes back as null, 0 or -1.
 */
#include "data/rules/shops/shops.h"

#include "account/auth.h"
#include "base/records/events/br_mission_info.h"
#include "base/records/shops/br_packman.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/assets/asset.h"
#include "content/tables/table_store.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/core/log.h"

namespace {

// What the counters of two occasions are kept under.
constexpr std::int32_t ArenaContents = 6;
constexpr std::int32_t RareHeroes = 2;

// The two counters are compared differently. With an openVal of 3, the arena condition needs a
// count of 4, while the hero condition is met at 3. An openType not listed here is never met.
bool IsOpenConditionMet(std::int32_t openType, std::int32_t openVal)
{
    switch (openType) {
    case ToInt(GoodsOpenClientType::DungeonClear):
    case ToInt(GoodsOpenClientType::OrdealClear): return BMContents::CheckDungeonClear(openVal);
    case ToInt(GoodsOpenClientType::ArenaWin):
        return BMUserInfo::GetCollectionValue(CollectionType::ContentsClearCount, ArenaContents) > openVal;
    case ToInt(GoodsOpenClientType::TutorialClear): return BMUserInfo::CheckClearTutorial(openVal);
    case ToInt(GoodsOpenClientType::GetSSUnit):
        return BMUserInfo::GetCollectionValue(CollectionType::GachaGetRarenessUnitCount, RareHeroes) >= openVal;
    default: return false;
    }
}

} // namespace

// All tests must pass: the row is marked for the client, its occasion is the one asked for, the
// nation fits, no sell limit stands in the way, and the player meets the condition itself.
bool ScriptShopInfo::CheckClientOpenSale(std::int32_t type) const
{
    if (clientReqFlag != 1 || type != openType)
        return false;
    // A countryLanguage of -1 admits every nation; any other value must equal the nation that the
    // player selected.
    if (countryLanguage != -1 && countryLanguage != BMAuth::State().selectNationID)
        return false;
    // Goods without a sell-limit record pass. A record excludes them only while its POPUPEnable is
    // set.
    if (const auto sale = BMUserInfo::GetSellLimitInfo(goodsUID); sale && sale->POPUPEnable)
        return false;
    return CheckOpenCondition();
}

// Looks at the occasion and its value alone, so goods can pass here and still fail
// CheckClientOpenSale on nation or sell limit.
bool ScriptShopInfo::CheckOpenCondition() const
{
    return IsOpenConditionMet(openType, openVal);
}

namespace BMResource {

namespace {

// The last relation level that the player has passed, and the next. Beyond the top both are the top.
struct RelationLevels {
    // Null while the player has fewer points than the first row asks for.
    Ref<const ShopRelation> passed;
    // Null only when the table is empty.
    Ref<const ShopRelation> current;
};

// The walk stops at the first row above the player's points, so the table must ascend by
// relationPoint. Reaching a threshold exactly passes it. With rows at 100 and 300, 99 points give
// no passed level and 100 as current; 100 points give 100 and 300; 300 points give 300 for both.
RelationLevels FindRelationLevels()
{
    const std::int32_t points = BMUserInfo::GetResourceIntValue(ResourceType::RelationPoint);
    Ref<const ShopRelation> passed;
    for (const auto& level : tables->shopRelation) {
        if (level->relationPoint > points)
            return {passed, level};
        passed = level;
    }
    return {passed, passed};
}

// The number is appended without padding: "skinbanner_" and 7 load "skinbanner_7".
void SetShopSprite(std::string_view stem, std::int32_t number, Link<Image> image)
{
    BMAsset::LoadSprite("shop", "shopAtlas", fmt::format("{}{}", stem, number), image);
}

// Day 0 holds what is given at once, and day 1 is read as the daily reward; the two callers below
// rely on this.
Rows<MonthlyDeal> MonthlyDealOfDay(std::int32_t goodsUID, std::int32_t day)
{
    return AllWith(AllWith(tables->monthlyDeal, &MonthlyDeal::SubscriptionType, goodsUID), &MonthlyDeal::Day, day);
}

} // namespace

Ref<const ShopFormDef> GetShopFormDefInfo(std::int32_t shopUID)
{
    return FindBy(tables->shopFormDef, &ShopFormDef::shopUID, shopUID);
}

Rows<ShopFormDef> GetShopFormDefList(ShopFormDef::ShopLotation location)
{
    return AllWith(tables->shopFormDef, &ShopFormDef::shopLocation, ToInt(location));
}

// A shop that is not in use has no reward to announce, whatever its mission says. A missing row
// gives the same answer but is logged.
bool HasClearedShopFormMission(ShopFormDef::ShopType shop)
{
    const auto form = GetShopFormDefInfo(ToInt(shop));
    if (!form) {
        LogMissingRow("shopFormDef", ToInt(shop));
        return false;
    }
    if (form->isUse == 0)
        return false;

    const std::int32_t id = form->missionID;
    // Achievements and ordinary missions record a taken reward in different places: the former in
    // the player's completed achievements, the latter in the mission record's IsReceived.
    if (BMMission::GetMissionInfo(id)->achievementType != AchievementType::None)
        return BMMissionAchievement::CheckClearMission(id) && !BMUserInfo::CheckCompleteAchievementMission(id);
    const auto record = BMUserInfo::GetMission(id);
    // IsReceived is read only once CheckClearMission has accepted the record.
    return BMMission::CheckClearMission(record) && !record->IsReceived;
}

bool HasClearedShopFormMission(ShopFormDef::ShopLotation location)
{
    return std::ranges::any_of(GetShopFormDefList(location), [](const auto& form) {
        return HasClearedShopFormMission(static_cast<ShopFormDef::ShopType>(form->shopUID));
    });
}

// Two general gates come first, then a few shops add their own rule. With hideIfUnbuyable at 1 a
// shop vanishes once none of its goods can be bought; otherwise a sold-out shop may stay open.
bool IsShopOpen(const ShopFormDef& shop)
{
    using enum ShopFormDef::ShopType;
    const auto goods = BMUserInfo::GetShopList(shop.shopUID);
    const bool sellsAny = std::ranges::any_of(goods, [](const auto& one) { return one->CheckBuy(); });
    if (shop.isUse == 0 || (shop.hideIfUnbuyable == 1 && !sellsAny))
        return false;
    switch (static_cast<ShopFormDef::ShopType>(shop.shopUID)) {
    case MENU_SHOP_RELAY_PACKAGE: return !BMEvent::GetRelayPackageEventGoodsIDList().empty();
    case MENU_SHOP_NEWUSER: return sellsAny && BMUserInfo::EndOfNewUserOffers();
    // Only the first goods count here, even if later ones can still be bought. The emptiness test
    // must come first, because front() needs an element.
    case MENU_SHOP_FIRST_PURCHASE: return !goods.empty() && goods.front()->CheckBuy();
    default: return true;
    }
}

// Does not ask whether the shop is open; the overload for a place does that before it calls this
// one.
bool HasShopGift(ShopFormDef::ShopType shop)
{
    const auto isGift = [](const BRScriptShopInfoEx& goods) {
        return goods.IsFree() && goods.CheckOpenSale() && goods.CheckBuy();
    };
    return HasClearedShopFormMission(shop) || FindFirst(BMUserInfo::GetShopList(ToInt(shop)), isGift);
}

// Stricter than HasClearedShopFormMission for a place, which also counts shops that IsShopOpen
// would hide.
bool HasShopGift(ShopFormDef::ShopLotation location)
{
    return std::ranges::any_of(GetShopFormDefList(location), [](const auto& form) {
        return IsShopOpen(*form) && HasShopGift(static_cast<ShopFormDef::ShopType>(form->shopUID));
    });
}

// When several goods qualify, the order of the table decides.
Ref<const ScriptShopInfo> CheckGoodsOpenClient(GoodsOpenClientType type)
{
    for (const auto& goods : tables->shopScriptInfo)
        if (goods->CheckClientOpenSale(ToInt(type)))
            return goods;
    return nullptr;
}

std::vector<std::int32_t> GetRankupMissions(std::int32_t goodsUID)
{
    std::vector<std::int32_t> missions;
    for (const auto& row : AllWith(tables->rankUpPack, &RankUpPack::goodsID, goodsUID))
        missions.push_back(row->rankUpMissionID);
    std::ranges::sort(missions);
    return missions;
}

// Relies on a mission belonging to one pack: with several, the first row found wins.
std::int32_t GetRankupGoodsUIDWithRankupMissionID(std::int32_t missionID)
{
    const auto row = FindBy(tables->rankUpPack, &RankUpPack::rankUpMissionID, missionID);
    return row ? row->goodsID : 0;
}

// Reads the last row only, so the row with the highest Day must stand at the end of the table. The
// result is shared by all subscriptions.
std::int32_t MaxMonthlyDealDay()
{
    return tables->monthlyDeal.empty() ? 0 : tables->monthlyDeal.back()->Day;
}

std::vector<Ref<BRResourceInfo>> GetMonthlyDealImmediateGetRewards(std::int32_t goodsUID)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& row : MonthlyDealOfDay(goodsUID, 0))
        rewards.push_back(row->ToBRResource());
    return rewards;
}

// Takes the first row of day 1 and ignores further ones. Callers must be ready for null when the
// subscription has no such row.
Ref<BRResourceInfo> GetMonthlyDealDailyReward(std::int32_t goodsUID)
{
    const auto rows = MonthlyDealOfDay(goodsUID, 1);
    return rows.empty() ? nullptr : rows.front()->ToBRResource();
}

Rows<CashBoxInfo> GetCashBox(std::int32_t boxId)
{
    return AllWith(tables->listCashBox, &CashBoxInfo::CashBoxID, boxId);
}

Ref<const PackmanGoodsInfo> GetPackmanGoodsInfo(std::int32_t goodsUID)
{
    return tables->packmanGoodsInfo.Get(goodsUID);
}

Ref<const PackmanLevelInfo> GetPackmanLevelInfo(const BRPackman& packman)
{
    return FindBy(tables->packmanLevelInfo, &PackmanLevelInfo::packmanLevel, packman.Level);
}

// Null at the top level, where no row holds Level + 1.
Ref<const PackmanLevelInfo> GetPackmanNextLevelInfo(const BRPackman& packman)
{
    return FindBy(tables->packmanLevelInfo, &PackmanLevelInfo::packmanLevel, packman.Level + 1);
}

Ref<const OrdealShopGoodsGroup> GetOrdealTowerShopGoodsInfo(std::int32_t goodsUID)
{
    return tables->dicTowerShopGoodsGroup.Get(goodsUID);
}

// Keeps the smallest openFloor strictly above the given one, so the table may be in any order.
// With floors 10, 30 and 20 and an index of 10, next becomes 30 and then 20; from 30 upwards the
// answer is -1.
std::int32_t NextOrdealShopStageIndex(std::int32_t stageIndex)
{
    std::optional<std::int32_t> next;
    for (const auto& goods : tables->vecOrdealShopGoodsInfo)
        if (goods->openFloor > stageIndex && (!next || goods->openFloor < *next))
            next = goods->openFloor;
    return next.value_or(-1);
}

std::int32_t GetGuildShopMaxLevel()
{
    return LargestOf(tables->listGuildShopLevelInfo, &GuildShopLevelInfo::guildShop).value_or(0);
}

Ref<const GuildShopLevelInfo> GetGuildShopLevelUpInfo(std::int32_t level)
{
    return FindBy(tables->listGuildShopLevelInfo, &GuildShopLevelInfo::guildShop, level);
}

// This is the level being worked towards, not the last one passed, so a player below the first
// threshold already has the first row's level. 0 means an empty table.
std::int32_t GetRelationLevel()
{
    const auto current = FindRelationLevels().current;
    return current ? current->relationLevel : 0;
}

std::int32_t GetCurrentLevelReliationMaxExp()
{
    const auto current = FindRelationLevels().current;
    return current ? current->relationPoint : 0;
}

// Together with GetCurrentLevelReliationMaxExp this bounds the player's progress: with rows at 100
// and 300, 150 points lie between 100 and 300. Beyond the top both return the same value, so their
// difference is 0 and must not be used as a divisor. Below the first threshold this one is 0.
std::int32_t GetPrevLevelReliationMaxExp()
{
    const auto passed = FindRelationLevels().passed;
    return passed ? passed->relationPoint : 0;
}

void SetGoodsPackageSprite(std::int32_t imageNumber, Link<Image> image)
{
    SetShopSprite("package_banner_", imageNumber, image);
}

void SetSkinGoodsSprite(std::int32_t imageNumber, Link<Image> image)
{
    SetShopSprite("skinbanner_", imageNumber, image);
}

void SetShopBannerImage(std::int32_t imageNumber, Link<Image> image)
{
    SetShopSprite("shopbanner_", imageNumber, image);
}

void SetShopTabIconSprite(std::int32_t index, Link<Image> image)
{
    // Tab icons come from the common atlas, not from the shop atlas that SetShopSprite uses.
    BMAsset::LoadSprite("spritepacker/common", "commonPacker", fmt::format("icon_shop_{}", index), image);
}

} // namespace BMResource
