#pragma once

#include "engine/core/ref.h"
#include "engine/scene/link.h"

class BCTMPro;
class ResourceReward;
struct BRScriptShopInfoEx;

// What every shop writes about its goods.
namespace GoodsLabels {

// The price of the next purchase: an amount with its icon, the store's own text, or the word for nothing.
void ShowPrice(Link<ResourceReward> tag, const Ref<BRScriptShopInfoEx>& goods);

// The arguments that the label's format gets: (bought, limit), (left, limit) or (limit).
enum class CountForm { Limit, Remaining, Plain };
void ShowBuyCount(Link<BCTMPro> label, const BRScriptShopInfoEx& goods, CountForm form);

// For good, or for this day, week or month.
std::string SoldOut(const BRScriptShopInfoEx& goods);

} // namespace GoodsLabels
