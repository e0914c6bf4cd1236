/*
 * Writes the price, the purchase limit and the sold-out text of goods. A price takes one of three
 * ways, tried in order: the store's own text, the word for free, or an amount with its icon. The
 * store's text can arrive late, so that way alone keeps watching after the call returns.
 */
#include "widgets/shop/goods_labels.h"

#include "base/enums/rewards/goods_period.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward.h"

namespace GoodsLabels {

namespace {

constexpr std::int32_t NoLimitText = 3214;
constexpr std::int32_t SoldOutText = 3215;
constexpr std::int32_t SoldOutTodayText = 3216;
constexpr std::int32_t SoldOutThisWeekText = 3217;
constexpr std::int32_t SoldOutThisMonthText = 3218;

bool HasStorePrice(const BRScriptShopInfoEx& goods)
{
    // A product ID of "-1" marks goods that are not sold through the store.
    return goods.info->productID != "-1";
}

void ShowInWords(ResourceReward& tag, std::string_view price)
{
    // A tag may lack either label, and whichever it has gets the text.
    for (const auto& label : {tag.textCount, tag.textConturyPrice})
        if (label)
            label->SetText(price);
}

// The store may still be starting.
void ShowStorePrice(Link<ResourceReward> tag, const Ref<BRScriptShopInfoEx>& goods)
{
    ShowInWords(*tag, BMString::GetString(goods->costValue.empty() ? "shop.priceUnknown"_text : "value"_text, goods->costValue));
    // Looks once a frame until the text is there, writes it once and stops. The watch belongs to
    // the tag and keeps the goods alive meanwhile.
    if (goods->costValue.empty())
        tag->Object()->OnFrame().First([goods] { return !goods->costValue.empty(); }).Subscribe(tag.Get(), [tag, goods] {
            ShowInWords(*tag, goods->costValue);
        });
}

} // namespace

void ShowPrice(Link<ResourceReward> tag, const Ref<BRScriptShopInfoEx>& goods)
{
    // Set for all three ways, so that a tag used again neither keeps nor lacks the icon wrongly.
    tag->iconHelper->Object()->Show(!HasStorePrice(*goods) && !goods->IsFree());
    if (HasStorePrice(*goods))
        ShowStorePrice(tag, goods);
    else if (goods->IsFree())
        ShowInWords(*tag, BMString::GetString("shop.free"_text));
    else
        tag->Init(goods->GetCost().Clone());
}

void ShowBuyCount(Link<BCTMPro> label, const BRScriptShopInfoEx& goods, CountForm form)
{
    const std::int32_t limit = goods.info->BuyCount;
    // -1 means no limit and must leave here, since the forms below would write it as a number.
    if (limit == -1)
        return label->SetStringID(NoLimitText);
    switch (form) {
    case CountForm::Limit: return label->SetText(goods.GetBuyCount(), limit);
    // With a limit of 5 and 2 bought, the label gets (3, 5). With 6 bought it gets (0, 5), not -1.
    case CountForm::Remaining: return label->SetText(std::max(limit - goods.GetBuyCount(), 0), limit);
    case CountForm::Plain: return label->SetText(limit);
    }
}

std::string SoldOut(const BRScriptShopInfoEx& goods)
{
    switch (static_cast<GoodsPeriod>(goods.info->PeriodType)) {
    case GoodsPeriod::Daily: return BMString::GetString(SoldOutTodayText);
    case GoodsPeriod::Weekly: return BMString::GetString(SoldOutThisWeekText);
    case GoodsPeriod::Monthly: return BMString::GetString(SoldOutThisMonthText);
    // Any other period counts as sold out for good.
    default: return BMString::GetString(SoldOutText);
    }
}

} // namespace GoodsLabels
