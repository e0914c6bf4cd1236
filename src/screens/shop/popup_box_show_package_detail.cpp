/*
 * Lists the contents of one package and leads on to its purchase. Start settles which record of
 * the goods to use, and the title, price, list and purchase all work from that one. The scroll
 * view reports its cells through OnItemInit, and Describe adds the name to each and, for piece
 * packs, a way to see their rates. Pressing `buyBtn` closes the box and asks about the purchase,
 * without a choice of count.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/goods_purchase.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/shop/goods_labels.h"

namespace {

bool IsPiecePack(const Ref<BRResourceInfo>& reward)
{
    return reward->Type1 == ToInt(ResourceType::UnitPiecePack);
}

} // namespace

// What a package holds, before it is bought.
class PopupBoxShowPackageDetail : public PopupBoxBase {
public:
    Link<ResourceRewardScrollView> scrollView;
    Link<Button> closeBtn, buyBtn;
    Link<BCTMPro> titleText;
    Link<ResourceReward> price;
    FIELDS_OF(PopupBoxBase, scrollView, closeBtn, buyBtn, titleText, price)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { info = Expect<PBShopPackageDetail>(boxArg); }

protected:
    void Start() override
    {
        // The player's own record of the goods goes first; the one passed in serves only when the
        // lookup finds nothing.
        const auto current = BMUserInfo::GetShopInfo(info->shopInfo->info->GoodsUID);
        const auto goods = current ? current : info->shopInfo;
        titleText->SetText(BMUserInfo::GetGoodsTitle(*goods));
        KeepDrawn(this, [this, goods] { GoodsLabels::ShowPrice(price, goods); });

        auto rewards = goods->GetDisplayReward();
        // Piece packs move to the front and the order is otherwise kept: gold, pack A, gems, pack
        // B becomes pack A, pack B, gold, gems.
        std::ranges::stable_partition(rewards, IsPiecePack);
        // Subscribed before the list is set, so that cells made while it is being set are
        // described too.
        scrollView->OnItemInit().Subscribe(this, [this](Link<ResourceReward> cell) { Describe(cell); });
        scrollView->SetItemList(std::move(rewards));

        CloseOnPress(closeBtn);
        // Captures `goods` itself and not `this`, because the same press closes the box.
        CloseOnPress(buyBtn, [goods] { GoodsPurchase::Ask(goods, /*countControlAble=*/false); });
    }

private:
    void Describe(Link<ResourceReward> cell)
    {
        const auto reward = cell->brResourceInfo;
        // "Name" must exist in the cell, as it is used unchecked, whereas "RateBtn" may be absent.
        cell->Object()->Find("Name")->Get<BCTMPro>()->SetText(BMResource::GetResourceName(reward));
        if (const auto rateMark = cell->Object()->Find("RateBtn"))
            rateMark->Show(IsPiecePack(reward));
        if (IsPiecePack(reward))
            cell->Object()->Get<Button>()->OnPress().Subscribe(this, [reward] { GoodsPurchase::ShowPiecePackRatio(*reward); });
    }

    Ref<PBShopPackageDetail> info;
};
COMPONENT(PopupBoxShowPackageDetail)
