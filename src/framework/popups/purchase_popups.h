#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRScriptShopInfoEx;
struct ResourceInfo;

// Offer a resource that the player lacks. False, and nothing opens, when it isn't for sale.
namespace BMPopupBox {

// What the BuyType of a resource's row says its BuyVal is.
inline constexpr std::int32_t SoldInShopTab = 1;
inline constexpr std::int32_t SoldAsGoods = 2;

// The goods that sell a resource by itself. None also while the shop doesn't sell them.
Ref<BRScriptShopInfoEx> GoodsOf(const Ref<const ResourceInfo>& row);

struct OfferOptions {
    bool reaffirm = true; // the player is asked before the goods are shown
    bool countControllAble = false;
};

// Leads to its goods or to its tab of the shop.
bool ShowDirectBuyGoods(const BRResourceInfo& resource, OfferOptions options = {});
bool ShowDirectBuyGoods(std::int32_t type1, std::int32_t type2, std::int32_t type3, OfferOptions options = {});

// Whether the player holds that much. What he lacks is offered, or else the error is shown.
bool HasOrOffer(const BRResourceInfo& cost, BMError otherwise, OfferOptions options = {});

// `passAction` runs when the player chooses to go on without a ticket.
bool ShowDirectBuyWorldRaidTicket(const BRResourceInfo& cost, std::function<void()> passAction);

} // namespace BMPopupBox
