/*
 * Takes a purchase from the button to the request. Ask picks one of three popups by the kind of
 * goods; for special goods the player's yes leads to Send, which puts the request under a guard
 * shared by the whole program. Because the popup may stay open for a while, the guard is consulted
 * twice: in Ask before anything opens, and again in Send.
 */
#include "framework/actions/goods_purchase.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/rows/shop_form_def.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summons.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/rewards.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "net/protocol/game/purchases.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"

namespace GoodsPurchase {

namespace {

constexpr std::int32_t PurchaseQuestionText = 5773;

Managed<AimedGuard> purchase;

// "Gold × 50,000". Only goods of several things go by their title.
std::string NameInQuestion(const BRScriptShopInfoEx& goods)
{
    // front() is read only when there is exactly one content. An empty list takes the title too,
    // just as two or more do.
    const auto contents = goods.GetDisplayReward();
    if (contents.size() != 1)
        return BMUserInfo::GetGoodsTitle(goods);
    return BMString::GetString("nameTimesAmount"_text, BMResource::GetResourceName(contents.front()), contents.front()->Value1);
}

void AskForPackage(const BRScriptShopInfoEx& goods)
{
    const std::string name = NameInQuestion(goods);
    // Keeps only the UID, since the answer comes after this function has returned and the
    // reference to the goods may be gone by then. Special goods are bought one at a time.
    const auto buy = [goodsUID = goods.info->GoodsUID] { Send(goodsUID, 1); };
    const auto cost = goods.GetCost();
    // Goods that cost 0 get a plain yes or no without a price. The cast to void drops the popup's
    // result, so that the function can return here.
    if (cost->Value1 == 0)
        return void(BMPopupBox::ShowQuestion(name + "\n" + BMString::GetString("shop.gift"_text), &Owner::Program(), buy));

    const auto question = Ref<PBCostYesNo>::Make();
    question->strDesc = BMString::GetString(PurchaseQuestionText, name);
    // The question gets a copy, so a change to its cost can't reach the record that GetCost
    // returned.
    question->cost = cost.Clone();
    question->subjectYes.Subscribe(&Owner::Program(), buy);
    BMPopupBox::ShowPopupBox(question);
}

} // namespace

void Ask(const Ref<BRScriptShopInfoEx>& goods, bool countControlAble)
{
    if (purchase->IsBusy())
        return;
    // The order matters: a store product goes to the store's confirmation whatever its goodsType
    // is. Only the last branch, for normal goods, uses countControlAble.
    if (goods->IsStoreProduct()) {
        const auto confirmation = Ref<PBShopPackageRurchase>::Make();
        confirmation->shopInfo = goods;
        BMPopupBox::ShowPopupBox(confirmation);
    } else if (goods->info->goodsType != ToInt(ShopFormDef::ShopGoodsType::NORMAL)) {
        AskForPackage(*goods);
    } else {
        const auto offer = Ref<PBBuyShopItem>::Make();
        offer->goodsInfo = goods;
        offer->countControlAble = countControlAble;
        BMPopupBox::ShowPopupBox(offer);
    }
}

void ShowDetail(const Ref<BRScriptShopInfoEx>& goods)
{
    const auto detail = Ref<PBShopPackageDetail>::Make();
    detail->shopInfo = goods;
    BMPopupBox::ShowPopupBox(detail);
}

bool Send(std::int32_t goodsUID, std::int32_t count)
{
    return purchase->Send([=] { GameServer::BuyShopGoodsReq(goodsUID, count); });
}

bool IsUnderWay()
{
    // While a reply is being handled Answering is above 0, so this may already be false with the
    // guard still busy. Ask and Send look at the guard alone.
    return purchase->IsBusy() && BRNetGameServer::Instance().Answering() == 0;
}

Ref<BRResourceInfo> PiecePackOf(const BRScriptShopInfoEx& goods)
{
    return FindBy(goods.GetReward(), &BRResourceInfo::Type1, ToInt(ResourceType::UnitPiecePack));
}

void ShowPiecePackRatio(const BRResourceInfo& pack)
{
    const auto chances = Ref<PBUnitPiecePackRatio>::Make();
    // Type2 tells which pack it is, so this expects a record such as PiecePackOf finds.
    chances->list = BMResource::GetGachaUnitPieceResult(pack.Type2);
    BMPopupBox::ShowPopupBox(chances);
}

} // namespace GoodsPurchase
