/*
 * Holds the normal and the limited goods in two tables, and beside them the player's purchases and
 * limited sales, all keyed by GoodsUID. MakeShopTable joins the server's rows into a table, which
 * AddShopInfo or AddLimitShopInfo then stores whole. Searches by shop or store product run over
 * AllGoods, which joins both tables anew at each call; its order decides which goods win when two
 * match.
 */
#include "data/player/offers/shop.h"

#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_goods_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "base/records/shops/br_shop_goods.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/server_time.h"
#include "data/rules/resources.h"
#include "engine/core/log.h"

namespace BMUserInfo {

namespace {

// This shop sells pieces only of heroes that the player has had.
constexpr std::int32_t HeroPieceShop = 10001;
constexpr std::int32_t NewUserShop = 15;

// Normal goods first, then limited ones.
std::vector<Ref<BRScriptShopInfoEx>> AllGoods()
{
    // The joined list is built for the caller, so adding limited goods to it leaves the stored
    // tables as they are.
    auto all = State().ShopScriptInfo.Values();
    for (const auto& [uid, goods] : State().ShopLimitScriptInfo)
        all.push_back(goods);
    return all;
}

// Goods that give no hero pieces return false and so stay on sale. Type2 of the pieces entry is
// the hero's id.
bool GivesPiecesOfUnknownHero(const BRScriptShopInfoEx& goods)
{
    const auto pieces = FindBy(goods.GetReward(), &BRResourceInfo::Type1, ToInt(ResourceType::UnitPieces));
    return pieces && !HasEverOwned(pieces->Type2);
}

} // namespace

OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> MakeShopTable(const std::vector<Ref<BRScriptShopInfo>>& infos,
                                                                const std::vector<Ref<BRScriptShopGoodsInfo>>& goods,
                                                                std::string_view reply)
{
    OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> table;
    table.reserve(infos.size());
    // The index is the table's size before the insertion, so a rejected row uses up no number:
    // uids 7, 7 and 9 leave 7 with index 0 and 9 with index 1.
    for (const auto& info : infos)
        if (!table.Add(info->GoodsUID, Ref<BRScriptShopInfoEx>::Of({.info = info, .index = CountOf(table)})))
            Log::Warning("{} 중복된 키 존재 {}", reply, info->GoodsUID);
    // This has to follow the first loop, since contents are attached only to entries that already
    // exist. Contents of an unknown uid are dropped.
    for (const auto& item : goods)
        if (const auto entry = table.Get(item->GoodsUID))
            entry->list.push_back(item);
    return table;
}

void AddShopInfo(OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> goods)
{
    State().ShopScriptInfo = std::move(goods);
}

void AddLimitShopInfo(OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> goods)
{
    State().ShopLimitScriptInfo = std::move(goods);
}

std::string GetGoodsTitle(const BRScriptShopInfoEx& goods)
{
    // A Title of -1 means that the goods have none of their own. If they give nothing to display
    // either, the name is empty.
    if (goods.info->Title != -1)
        return BMString::GetString(goods.info->Title);
    const auto rewards = goods.GetDisplayReward();
    return rewards.empty() ? "" : BMResource::GetResourceName(rewards.front());
}

Ref<BRScriptShopInfoEx> GetShopInfo(std::int64_t goodsUID)
{
    return FindFirst(AllGoods(), [goodsUID](const BRScriptShopInfoEx& goods) { return goods.info->GoodsUID == goodsUID; });
}

std::vector<Ref<BRScriptShopInfoEx>> GetShopList(std::int32_t shopUID)
{
    // The rule about unknown heroes applies to the piece shop alone; other shops list such goods
    // as long as they are visible.
    return Filtered(AllGoods(), [shopUID](const BRScriptShopInfoEx& goods) {
        return goods.info->ShopUID == shopUID && goods.CheckVisibleSale() &&
               !(shopUID == HeroPieceShop && GivesPiecesOfUnknownHero(goods));
    });
}

std::optional<DateTime> EndOfNewUserOffers()
{
    const auto offers = GetShopList(NewUserShop);
    if (offers.empty())
        return std::nullopt;
    // The first visible offer sets the period for the whole shop, in days from FirstShopBuyTime.
    // With a PeriodValue1 of 7 and a start on 1 March at 10:00, the end is 8 March at 10:00, and
    // from that moment on there is none.
    const DateTime end = State().FirstShopBuyTime.AddDays(offers.front()->info->PeriodValue1);
    return GetTime() < end ? std::optional(end) : std::nullopt;
}

std::vector<Ref<BRScriptShopInfo>> GetPerchasing()
{
    OrderedMap<std::string, Ref<BRScriptShopInfo>> products;
    // Add keeps the first entry of a product, so normal goods win over limited ones with the same
    // productID. Goods without a productID cannot be told apart by product and are left out.
    for (const auto& goods : AllGoods())
        if (goods->IsStoreProduct() && !goods->info->productID.empty())
            products.Add(goods->info->productID, goods->info);
    return products.Values();
}

Ref<BRScriptShopInfoEx> GetPerchasingInfo(std::string_view productID)
{
    return FindFirst(AllGoods(), [productID](const BRScriptShopInfoEx& goods) {
        return goods.IsStoreProduct() && goods.info->productID == productID;
    });
}

Ref<BRScriptShopInfoEx> GetPerchasingInfo(std::int32_t goodsUID)
{
    // Looks up by key instead of scanning, but keeps the same precedence: the limited table is
    // asked only if the normal one has no such uid.
    const auto goods = State().ShopScriptInfo.Get(goodsUID);
    return goods ? goods : State().ShopLimitScriptInfo.Get(goodsUID);
}

void AddShopGoods(const Ref<BRShopGoods>& bought)
{
    State().ShopInfo.Set(bought->GoodsUID, bought);
}

void AddShopGoods(const std::vector<Ref<BRShopGoods>>& bought)
{
    for (const auto& goods : bought)
        AddShopGoods(goods);
}

void DelShopGoods(const std::vector<Ref<BRShopGoods>>& bought)
{
    // Only the record of the purchase goes; the goods themselves stay in their table.
    for (const auto& goods : bought)
        State().ShopInfo.Remove(goods->GoodsUID);
}

Ref<BRShopGoods> GetShopGoodsInfo(std::int32_t goodsUID)
{
    return State().ShopInfo.Get(goodsUID);
}

void AddSellLimit(const Ref<BRSellLimit>& sale)
{
    State().sellLimit.Set(sale->GoodsUID, sale);
}

void AddSellLimit(const std::vector<Ref<BRSellLimit>>& sales)
{
    for (const auto& sale : sales)
        AddSellLimit(sale);
}

Ref<BRSellLimit> GetSellLimitInfo(std::int32_t goodsUID)
{
    return State().sellLimit.Get(goodsUID);
}

} // namespace BMUserInfo
