/*
 * Answers what shop goods cost, whether they are on sale and how many the player can buy. Each
 * answer is worked out on request from the script record and the player's current state, so a
 * purchase shows at once. Prices are either fixed or depend on how many were bought before; for
 * the latter, NextPrices lists the coming purchases as runs of equal price, which GetCost sums and
 * CountAffordable checks against the player's resources. Sale checks combine a period, an opening
 * condition and a purchase limit, each of which can be asked separately.
 */
#include "data/player/records/br_script_shop_info_ex.h"

#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/goods_period.h"
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/account/br_season_value.h"
#include "base/records/events/br_event_info.h"
#include "base/records/events/br_mission_info.h"
#include "base/records/shops/br_script_count_price.h"
#include "base/records/shops/br_script_shop_goods_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_shop_goods.h"
#include "content/rows/shop_rows.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/player/user_rank.h"
#include "data/rules/events/event_list.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/shops.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"
#include "engine/core/text.h"

namespace {

// The condition under which goods are sold, and what its value means.
enum OpenType : std::int32_t {
    FromRank = 0,
    AfterMission = 1,
    AfterGoodsSoldOut = 2,
    WhileEventListsIt = 3,
    FirstOpenedByClient = 100,
    LastOpenedByClient = 104,
};

// Both are -1 but belong to different fields: NoLimit is compared with BuyCount, FixedPrice with
// countPriceType.
constexpr std::int32_t NoLimit = -1;
constexpr std::int32_t FixedPrice = -1;

bool IsListedByEvent(std::int32_t goodsUID)
{
    // Arg1 is a comma-separated list of goods uids. Whole entries are compared, so 20 does not
    // match an entry 205.
    for (const auto& event : BMEvent::TryGetEventTime(EEVENT::EVENT_ID_3003))
        for (const auto& entry : Split(event->Arg1, ','))
            if (ParseInt(entry) == goodsUID)
                return true;
    return false;
}

Ref<const BRResourceInfo> OrNothing(const Ref<BRResourceInfo>& cost)
{
    // A missing cost becomes a blank record, so callers can read the price without a null check.
    return cost ? cost : Ref<BRResourceInfo>::Make();
}

// Purchases in a row that cost the same.
struct PriceRun {
    Ref<const BRResourceInfo> price;
    std::int32_t purchases;
};

// The prices of the next purchases. A purchase without a row of its own costs what the highest row says.
// Empty when the price group has no rows.
std::vector<PriceRun> NextPrices(const BRScriptShopInfoEx& goods, std::int32_t purchases)
{
    const auto ofGroup = [&](const BRScriptCountPrice& row) { return row.countPriceType == goods.info->countPriceType; };
    auto rows = Filtered(BMUserInfo::State().ShopCountPriceScriptInfo, ofGroup);
    if (rows.empty())
        return {};
    SortBy(rows, [](const auto& row) { return row->count; });

    std::vector<PriceRun> runs;
    // Counted from 1 and in 64 bits: the end may lie beyond the 32-bit range when the goods have
    // no limit.
    std::int64_t next = std::int64_t{goods.GetBuyCount()} + 1;
    const std::int64_t end = next + purchases;
    // Adds a run from next up to but not including stop. A stop that is already passed adds
    // nothing, which skips rows for purchases already made and repeated rows for one count.
    const auto chargeUpTo = [&](std::int64_t stop, const BRScriptCountPrice& row) {
        if (stop <= next)
            return;
        runs.push_back({OrNothing(row.Cost), Saturate32(stop - next)});
        next = stop;
    };
    for (const auto& row : rows) {
        // First the gap before this row at the highest row's price, then the row's own purchase.
        // With rows 1, 2 and 5 costing 10, 20 and 50, nothing bought and six purchases asked, the
        // runs are 1 at 10, 1 at 20, 2 at 50 for the gap, 1 at 50 for row 5, and 1 at 50 after the
        // loop.
        chargeUpTo(std::min<std::int64_t>(row->count, end), *rows.back());
        chargeUpTo(std::min(std::int64_t{row->count} + 1, end), *row);
    }
    chargeUpTo(end, *rows.back());
    return runs;
}

// Works run by run, not purchase by purchase, so that even an unlimited count takes few steps.
// With 100 owned and runs of 1 at 10, 1 at 20 and 2 at 50, it spends 30 on the first two, can pay
// for one of the last two, and returns 3.
std::int32_t CountAffordable(const std::vector<PriceRun>& runs)
{
    std::int32_t count = 0;
    std::int64_t spent = 0;
    for (const auto& [price, purchases] : runs) {
        const auto left = SaturatingSubtract(BMUserInfo::GetResourceValue(*price), spent);
        // A negative remainder would otherwise give a negative number of purchases and lower the
        // count.
        if (left < 0)
            break;
        // A run that costs nothing is taken whole, which also avoids dividing by zero.
        const auto affordable = price->Value1 > 0 ? std::min(purchases, Saturate32(left / price->Value1)) : purchases;
        count += affordable;
        spent = SaturatingAdd(spent, SaturatingMultiply(price->Value1, affordable));
        // Purchases are made in order, so a later, cheaper run cannot be reached past one that is
        // not fully paid.
        if (affordable < purchases)
            break;
    }
    return count;
}

} // namespace

bool BRScriptShopInfoEx::IsStoreProduct() const
{
    return info->productType != -1;
}

bool BRScriptShopInfoEx::IsFree() const
{
    // A zero price is not enough: goods that carry a product id do not count as free.
    return info->productID == "-1" && GetCost()->Value1 == 0;
}

bool BRScriptShopInfoEx::IsInSalePeriod() const
{
    const auto now = BMUserInfo::GetTime();
    switch (static_cast<GoodsPeriod>(info->PeriodType)) {
    // Both dates are exclusive. PeriodEnd is tested first so that a list with fewer than two dates
    // is not indexed and counts as out of period.
    case GoodsPeriod::BetweenTwoDates: return PeriodEnd() && info->vecPeriodTime[0] < now && now < *PeriodEnd();
    // Needs no check, since PeriodEnd has a value for this period. With PeriodValue1 at 7, the
    // sale ends seven days after the first purchase.
    case GoodsPeriod::DaysFromFirstPurchase: return now < *PeriodEnd();
    default: return true;
    }
}

std::optional<DateTime> BRScriptShopInfoEx::PeriodEnd() const
{
    const auto period = static_cast<GoodsPeriod>(info->PeriodType);
    if (const auto season = SeasonOfLimit(period))
        return BMUserInfo::GetSeasonEnd(*season);
    if (period == GoodsPeriod::BetweenTwoDates && info->vecPeriodTime.size() >= 2)
        return info->vecPeriodTime[1];
    if (period == GoodsPeriod::DaysFromFirstPurchase)
        return BMUserInfo::State().FirstShopBuyTime.AddDays(info->PeriodValue1);
    return std::nullopt;
}

bool BRScriptShopInfoEx::CheckOpenSale() const
{
    switch (info->openType) {
    case FromRank: return BMUserInfo::GetUserRank() >= info->openVal;
    case AfterMission: {
        const auto mission = BMUserInfo::GetMission(info->openVal);
        return (mission && mission->IsReceived) || BMMission::CheckClearMission(info->openVal);
    }
    case AfterGoodsSoldOut: {
        // The earlier goods must have a purchase record and a used-up limit. If they have no
        // limit, CheckBuy stays true and these goods never open.
        const auto before = BMUserInfo::GetShopInfo(info->openVal);
        return before && BMUserInfo::GetShopGoodsInfo(info->openVal) && !before->CheckBuy();
    }
    case WhileEventListsIt: return IsListedByEvent(info->GoodsUID);
    // Types 100 to 104 pass without a condition here; an unknown type stays closed.
    default: return info->openType >= FirstOpenedByClient && info->openType <= LastOpenedByClient;
    }
}

// Goods that follow others are shown, locked, until those are sold out.
bool BRScriptShopInfoEx::CheckVisibleSale() const
{
    return IsInSalePeriod() && (info->openType == AfterGoodsSoldOut || CheckOpenSale());
}

bool BRScriptShopInfoEx::CheckBuy(std::int32_t buyCount) const
{
    // With a limit of 3, counts 0 to 2 allow another purchase and 3 does not.
    return info->BuyCount == NoLimit || buyCount < info->BuyCount;
}

bool BRScriptShopInfoEx::CheckBuy() const
{
    return CheckBuy(GetBuyCount());
}

std::int32_t BRScriptShopInfoEx::GetBuyCount() const
{
    const auto bought = BMUserInfo::GetShopGoodsInfo(info->GoodsUID);
    return bought ? bought->BuyCount : 0;
}

std::vector<Ref<BRResourceInfo>> BRScriptShopInfoEx::GetReward() const
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& row : list)
        rewards.push_back(row->itemInfo);
    return rewards;
}

std::vector<Ref<BRResourceInfo>> BRScriptShopInfoEx::GetDisplayReward() const
{
    std::vector<Ref<BRResourceInfo>> shown;
    for (const auto& reward : GetReward()) {
        if (reward->Type1 != ToInt(ResourceType::CashBoxReward)) {
            shown.push_back(reward);
            continue;
        }
        // Opens one level only: a cash box found inside another is shown as it is.
        for (const auto& content : BMResource::GetCashBox(reward->Type2))
            shown.push_back(content->ToBRResource());
    }
    return shown;
}

Ref<const BRResourceInfo> BRScriptShopInfoEx::GetCost() const
{
    if (info->countPriceType == FixedPrice)
        return OrNothing(info->Cost);
    const auto runs = NextPrices(*this, 1);
    return runs.empty() ? OrNothing(nullptr) : runs.front().price;
}

Ref<BRResourceInfo> BRScriptShopInfoEx::GetCost(std::int32_t buyCount) const
{
    const auto count = std::max(buyCount, 1);
    if (info->countPriceType == FixedPrice) {
        // Cloned because GetCost can return the shop's own record, which multiplying would change
        // for every later reader.
        const auto total = GetCost().Clone();
        total->Value1 = SaturatingMultiply(total->Value1, count);
        return total;
    }
    // The total takes the key of the last price.
    const auto total = Ref<BRResourceInfo>::Make();
    for (const auto& [price, purchases] : NextPrices(*this, count)) {
        total->Type1 = price->Type1;
        total->Type2 = price->Type2;
        total->Type3 = price->Type3;
        // Prices are shared with the price rows, hence the clone. Three purchases at 10, 20 and 50
        // add up to 80.
        total->AddValue(price.Clone()->MultiplyValue(purchases));
    }
    return total;
}

std::int32_t BRScriptShopInfoEx::GetNumberOfAvailablePurchases() const
{
    // Never below zero: a limit of 5 with 7 already bought gives 0.
    const auto allowed = info->BuyCount == NoLimit ? std::numeric_limits<std::int32_t>::max()
                                                   : std::max(Saturate32(std::int64_t{info->BuyCount} - GetBuyCount()), 0);
    if (info->countPriceType != FixedPrice)
        return CountAffordable(NextPrices(*this, allowed));
    const auto price = GetCost();
    // A fixed price of zero gives 0 here, whereas free runs of a counted price are included in
    // full.
    return price->Value1 > 0 ? CountAffordable({{price, allowed}}) : 0;
}
