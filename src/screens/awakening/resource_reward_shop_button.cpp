/*
 * Shows a needed resource and decides whether to offer the shop for it. The decision is made
 * inside Init, so the owner has to call Init again when the stock changes, as
 * PopupboxUnitRarenessUpgrade does when it redraws its costs.
 */
#include "screens/awakening/resource_reward_shop_button.h"

#include "base/records/account/br_resource_info.h"
#include "content/rows/resource_rows.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/purchase_popups.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(ResourceRewardShopButton)

namespace {

bool IsForSale(const BRResourceInfo& resource)
{
    const auto row = BMResource::GetResourceInfo(resource.GetType3Key());
    const auto goods = BMPopupBox::GoodsOf(row);
    // A resource sold in a shop tab counts as for sale without a look at its goods. Otherwise
    // there must be goods that can be bought at present.
    return row && (row->BuyType == BMPopupBox::SoldInShopTab || (goods && goods->CheckBuy()));
}

} // namespace

void ResourceRewardShopButton::Init(Ref<BRResourceInfo> resource)
{
    brResourceinfo = std::move(resource);
    resourceReward->Init(brResourceinfo);
    shopBtn->Object()->Show(!BMUserInfo::CompareResourceValue(*brResourceinfo) && IsForSale(*brResourceinfo));
}

void ResourceRewardShopButton::Start()
{
    // Reads the resource at the press, so one subscription serves whatever Init has set last.
    shopBtn->OnPress().Subscribe(this, [this] { BMPopupBox::ShowDirectBuyGoods(*brResourceinfo); });
}
