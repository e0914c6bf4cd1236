#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct BRScriptShopGoodsInfo;
struct BRScriptShopInfo;
struct BRScriptShopInfoEx;
struct BRSellLimit;
struct BRShopGoods;

// The shop's goods and the player's purchases. Searches go through the normal goods first, then the limited ones.
namespace BMUserInfo {

// The server's rows by goods uid, numbered in their order and each with what it gives. Of a repeated uid the first stays, and the
// log names the reply that brought it.
OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> MakeShopTable(const std::vector<Ref<BRScriptShopInfo>>& infos,
                                                                const std::vector<Ref<BRScriptShopGoodsInfo>>& goods,
                                                                std::string_view reply = "GetScriptShopInfoAck");

// These replace all goods.
void AddShopInfo(OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> goods);
void AddLimitShopInfo(OrderedMap<std::int32_t, Ref<BRScriptShopInfoEx>> goods);

Ref<BRScriptShopInfoEx> GetShopInfo(std::int64_t goodsUID);
// Goods without a title are called after the first thing that they give.
std::string GetGoodsTitle(const BRScriptShopInfoEx& goods);
// The visible goods of one shop.
std::vector<Ref<BRScriptShopInfoEx>> GetShopList(std::int32_t shopUID);
// When the offers for new players end; none once they have.
std::optional<DateTime> EndOfNewUserOffers();

// The goods sold for real money, one for each store product.
std::vector<Ref<BRScriptShopInfo>> GetPerchasing();
Ref<BRScriptShopInfoEx> GetPerchasingInfo(std::string_view productID);
Ref<BRScriptShopInfoEx> GetPerchasingInfo(std::int32_t goodsUID);

// What the player has bought.
void AddShopGoods(const Ref<BRShopGoods>& bought);
void AddShopGoods(const std::vector<Ref<BRShopGoods>>& bought);
void DelShopGoods(const std::vector<Ref<BRShopGoods>>& bought);
Ref<BRShopGoods> GetShopGoodsInfo(std::int32_t goodsUID);

// Sales that are open to the player for a limited time.
void AddSellLimit(const Ref<BRSellLimit>& sale);
void AddSellLimit(const std::vector<Ref<BRSellLimit>>& sales);
Ref<BRSellLimit> GetSellLimitInfo(std::int32_t goodsUID);

} // namespace BMUserInfo
