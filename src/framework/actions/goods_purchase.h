#pragma once

#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRScriptShopInfoEx;

// The roads from a buy button to the request, or to the platform's store. While a purchase waits for its reply they are all
// shut, since it may change the price and the limit of the next.
namespace GoodsPurchase {

// Opens the question that fits the goods: the store's confirmation, a yes or no for special goods, or else the buy popup.
void Ask(const Ref<BRScriptShopInfoEx>& goods, bool countControlAble);
// Lists the contents first.
void ShowDetail(const Ref<BRScriptShopInfoEx>& goods);
// Buys for the game's currency, without a question, and tells whether it has sent that.
bool Send(std::int32_t goodsUID, std::int32_t count);
// Not while an answer is being handled: what that opens tells the player of a refusal.
bool IsUnderWay();

// The first pack of hero pieces among what the goods give, or none; and what such a pack may hold.
Ref<BRResourceInfo> PiecePackOf(const BRScriptShopInfoEx& goods);
void ShowPiecePackRatio(const BRResourceInfo& pack);

} // namespace GoodsPurchase
