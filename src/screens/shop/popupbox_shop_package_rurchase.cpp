#include "account/auth.h"
#include "account/save_auth_list.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/offers/summons.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/shops.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer.h"
#include "framework/actions/purchasing.h"
#include "framework/extensions/times.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/shop/goods_labels.h"

namespace {

// The store would take the money for goods that the server no longer gives.
bool IsOnSale(const BRScriptShopInfoEx& goods)
{
    const auto limitedSale = BMUserInfo::GetSellLimitInfo(goods.info->GoodsUID);
    return goods.CheckOpenSale() && goods.CheckBuy() && goods.IsInSalePeriod() &&
           !(limitedSale && BromExtentions::IsTimeOver(limitedSale->CloseDate));
}

// A hero whom the player has won't join him a second time.
std::string DescriptionOf(const BRScriptShopInfoEx& goods)
{
    const auto hero = FindBy(goods.GetReward(), &BRResourceInfo::Type1, ToInt(ResourceType::Unit));
    const std::string notice = hero ? BMUserInfo::NoticeOfOwnedHero(hero->Type2) : "";
    return notice.empty() ? BMString::GetString(goods.info->titleDesc) : notice;
}

// All that comes at once: a pack that pays out as the rank rises brings the rewards of the ranks already reached.
std::vector<Ref<BRResourceInfo>> ContentsOf(const BRScriptShopInfoEx& goods)
{
    auto contents = goods.GetDisplayReward();
    for (const std::int32_t missionID : BMResource::GetRankupMissions(goods.info->GoodsUID))
        if (const auto mission = BMMission::GetMissionInfo(missionID); mission->ClearMission(/*startCollectionValue=*/0))
            std::ranges::copy(mission->GetRewards(), std::back_inserter(contents));
    return contents;
}

} // namespace

// The last question before real money is spent. The first time, it asks for the player's age too.
class PopupboxShopPackageRurchase : public PopupBoxBase {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<SceneObject> textAdultQuestion, textNoAdultQuestion, textQuestion;
    Link<BCTMPro> goodsNameText, goodsDescText; // the second tells what comes later, or lasts
    Link<ResourceRewardScrollView> contents;
    Link<ResourceReward> price;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, textAdultQuestion, textNoAdultQuestion, textQuestion, goodsNameText, goodsDescText,
              contents, price)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBShopPackageRurchase>(boxArg); }

protected:
    void Start() override
    {
        BMPurchasing::InitIAP(); // it may have failed at the login
        goodsNameText->SetText(BMUserInfo::GetGoodsTitle(*arg->shopInfo));
        const std::string description = DescriptionOf(*arg->shopInfo);
        goodsDescText->Object()->Show(!description.empty());
        goodsDescText->ShowText(description);
        contents->SetItemList(ContentsOf(*arg->shopInfo));
        GoodsLabels::ShowPrice(price, arg->shopInfo);
        ShowOnly(IsAdult() ? textQuestion : textAdultQuestion);

        AimedPresses(*OkBtn).Subscribe(this, [this] { IsAdult() ? Buy() : ConfirmAge(); });
        CancelBtn->OnPress().Subscribe(this, [this] { textAdultQuestion->IsOn() ? ShowOnly(textNoAdultQuestion) : CloseSelf(); });
    }

private:
    static bool IsAdult() { return BMAuth::State().bAdultAuth; }

    void ShowOnly(Link<SceneObject> shown)
    {
        for (const auto& text : {textAdultQuestion, textNoAdultQuestion, textQuestion})
            text->Show(text == shown);
    }

    void ConfirmAge()
    {
        BMAuth::Change([&](AuthState& options) { options.bAdultAuth = true; });
        ShowOnly(textQuestion);
        Pointer::LeadRowAstray(); // the same button now buys
    }

    void Buy()
    {
        OkBtn->SetUsable(false);
        if (!IsOnSale(*arg->shopInfo))
            return BMPopupBox::ShowClientError(BMError::Error_CloseGoods);

        const BMError refusal = BMPurchasing::IsInitialized() ? BMPurchasing::BuyProductID(arg->shopInfo->info->productID)
                                                              : BMError::Error_PerchasingGetPerchasingInfo;
        if (refusal != BMError::None)
            BMPopupBox::ShowClientError(refusal);
        CloseSelf();
    }

    Ref<PBShopPackageRurchase> arg;
};
COMPONENT(PopupboxShopPackageRurchase)
