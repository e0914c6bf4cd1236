#include "data/player/offers/shop.h"
#include "base/enums/rewards/goods_period.h"
#include "base/records/account/br_log_in_ack05.h"
#include "content/rows/shop_rows.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/shops.h"
#include "sample/server/core/catalogue.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/missions.h"
#include "server/calls/game/purchases.h"
#include "server/calls/game/session.h"
#include "server/calls/game/shops.h"

namespace Server {

namespace {

using GoodsType = ShopFormDef::ShopGoodsType;

constexpr std::int32_t MostAtOnce = 100;
constexpr std::int32_t SubscriptionMailTitle = "shop.pact.title"_text;
constexpr std::int32_t SubscriptionMailText = "shop.pact.text"_text;

constexpr std::int32_t DeliveredToAnother = -9008;

// By the store's token. A receipt counts once in the whole world.
struct RedeemedReceipt {
    std::int32_t accountID = -1;

    FIELDS(accountID)
};

// None for goods that are not on sale today.
Ref<BRScriptShopInfoEx> FindGoods(std::int32_t goodsUID)
{
    if (const auto goods = BMUserInfo::GetPerchasingInfo(goodsUID))
        return goods;
    const BRLogInAck05 limited = LimitedCatalogue();
    return BMUserInfo::MakeShopTable(limited.vecShopInfo, limited.vecShopGoodsInfo).Get(goodsUID);
}

// The number of the period in which purchases count towards the limit; -1 where they count for good.
std::int32_t PeriodOf(const BRScriptShopInfo& goods)
{
    // The relay is run anew with its event.
    if (goods.ShopUID == ToInt(ShopFormDef::ShopType::MENU_SHOP_RELAY_PACKAGE))
        return EventSeason();
    const auto period = static_cast<GoodsPeriod>(goods.PeriodType);
    if (period == GoodsPeriod::BetweenTwoDates && !goods.vecPeriodTime.empty())
        return SeasonAt(SeasonType::Daily, goods.vecPeriodTime.front())->iSeasonValue;
    const auto season = SeasonOfLimit(period);
    return season ? Season(*season) : -1;
}

void RenewLimits()
{
    for (const auto& bought : State().ShopInfo.Values()) {
        const auto goods = FindGoods(bought->GoodsUID);
        if (bought->Season != -1 && (!goods || bought->Season != PeriodOf(*goods->info)))
            State().ShopInfo.Remove(bought->GoodsUID);
    }
}

void NotePurchases(const BRScriptShopInfoEx& goods, std::int32_t count)
{
    const BRScriptShopInfo& row = *goods.info;
    BMUserInfo::AddShopGoods(
        Ref<BRShopGoods>::Of({row.GoodsUID, row.PeriodType, PeriodOf(row), goods.GetBuyCount() + count, Now()}));
}

void HandOutMission(std::int32_t missionID)
{
    if (missionID == -1 || BMUserInfo::GetMission(missionID))
        return;
    const std::int32_t type = ToInt(BMMission::GetMissionInfo(missionID)->missionType);
    BMUserInfo::AddMission(Ref<BRMissionInfo>::Of({-1, missionID, type, 0, false, Now()}));
}

// A mail for each day that has begun. After the last, the subscription can be bought again.
void SupplySubscriptions()
{
    const std::int32_t lastDay = BMResource::MaxMonthlyDealDay();
    for (const auto& [goodsUID, subscription] : State().dicSubscriptionSaleInfo) {
        const std::int32_t day = (Now().Date() - NotAhead(subscription->tmBuyDate).Date()).Days() + 1;
        for (; subscription->SupplyCount < std::min(day, lastDay); ++subscription->SupplyCount)
            SendMail(SubscriptionMailTitle, SubscriptionMailText, {BMResource::GetMonthlyDealDailyReward(goodsUID)});
        if (day > lastDay)
            State().ShopInfo.Remove(goodsUID);
    }
}

// A second copy would be of no use.
bool GivesOwnedLook(const BRScriptShopInfoEx& goods)
{
    return std::ranges::any_of(goods.GetReward(), [](const auto& reward) {
        const bool isLook = reward->Type1 == ToInt(ResourceType::HeroSkin) || reward->Type1 == ToInt(ResourceType::WallPaper);
        return isLook && BMUserInfo::GetResourceValue(*reward) > 0;
    });
}

bool IsOfWorldShop(const BRScriptShopInfo& goods)
{
    const auto shop = BMResource::GetShopFormDefInfo(goods.ShopUID);
    return shop && shop->shopLocation == ToInt(ShopFormDef::ShopLotation::WORLD_SHOP);
}

// A pact that is paid for twice, as on two devices, begins anew. What the first still owes comes at once.
void SendRestOfSubscription(std::int32_t goodsUID)
{
    const auto running = State().dicSubscriptionSaleInfo.Get(goodsUID);
    const std::int32_t left = running ? BMResource::MaxMonthlyDealDay() - running->SupplyCount : 0;
    if (left <= 0)
        return;
    const auto rest = BMResource::GetMonthlyDealDailyReward(goodsUID);
    rest->MultiplyValue(left);
    SendMail(SubscriptionMailTitle, SubscriptionMailText, {rest});
}

void Deliver(const BRScriptShopInfoEx& goods, std::int32_t count)
{
    const BRScriptShopInfo& row = *goods.info;
    NotePurchases(goods, count);
    Count(CollectionType::GoodsUIDBuyCount, row.GoodsUID, count);
    Count(IsOfWorldShop(row) ? EventAction::ActionType_WorldShop : EventAction::ActionType_Shop, count);

    for (const auto& reward : goods.GetReward())
        Grant(reward.Clone()->MultiplyValue(count));
    std::int32_t goodwill = BMResource::GetRelationLevel();
    Grant(ResourceType::RelationPoint, -1, std::int64_t{row.relationPointReward} * count);
    while (goodwill < BMResource::GetRelationLevel()) // the merchants thank him for each level
        Grant(ResourceType::TotalCash, -1, 50 * ++goodwill);
    for (const std::int32_t missionID : BMResource::GetRankupMissions(row.GoodsUID))
        if (BMUserInfo::GetMission(missionID)) // paid for twice: what can't be held twice comes at once
            for (const auto& reward : BMMission::GetMissionInfo(missionID)->clearReward)
                Grant(*reward);
        else if (HandOutMission(missionID); BMMission::CheckClearMission(missionID)) // a rank that he has reached
            PayMission(missionID);
    if (row.goodsType == ToInt(GoodsType::SUBSCRIPTION_SALE) || row.goodsType == ToInt(GoodsType::SUBSCRIPTION_SALE_2)) {
        SendRestOfSubscription(row.GoodsUID);
        State().dicSubscriptionSaleInfo.Set(row.GoodsUID, Ref<BRSubScriptionSaleInfo>::Of({row.GoodsUID, 0, Now()}));
        SupplySubscriptions();
    }
}

} // namespace

HANDLER(BuyShopGoods, std::int32_t goodsUID, std::int32_t count)
{
    RenewLimits();
    const auto goods = Require(FindGoods(goodsUID), BMError::Error_CloseGoods);
    Require(!goods->IsStoreProduct() && count >= 1 && count <= (goods->info->countControllable == 1 ? MostAtOnce : 1));
    Require(goods->IsInSalePeriod() && goods->CheckOpenSale(), BMError::Error_CloseGoods);
    Require(goods->CheckBuy(goods->GetBuyCount() + count - 1), BMError::Error_CloseGoods);
    Require(BMResource::GetRelationLevel() >= goods->info->relationLvLimit && !GivesOwnedLook(*goods));

    Pay(*goods->GetCost(count));
    Deliver(*goods, count);
    Reply(Changes());
}

// Every receipt is believed. What is paid for is granted even if its sale has ended, or its limit was reached, on the way.
HANDLER(BuyBillingItem, std::string productID, std::int32_t, std::string, std::string, std::string token, std::int32_t, float,
        std::string, std::string identifier, std::int32_t)
{
    EchoInRefusal({identifier});
    const auto goods = Require(BMUserInfo::GetPerchasingInfo(productID));
    Require(!token.empty());
    if (const auto receipt = Shared<RedeemedReceipt>(token); receipt->accountID == -1) {
        receipt->accountID = AccountID();
        RenewLimits();
        Deliver(*goods, 1);
    } else {
        Require(receipt->accountID == AccountID(), DeliveredToAnother);
    }
    Reply(identifier, Changes());
}

HANDLER(BillingLogPacket, std::int32_t, std::string, std::int32_t) {}

HANDLER(GetScriptShopInfo)
{
    Reply(Catalogue().vecShopInfo, Catalogue().vecShopGoodsInfo, Catalogue().vecCountPrice);
}

HANDLER(GetLimitedShopInfo)
{
    const BRLogInAck05 limited = LimitedCatalogue();
    std::vector<Ref<BRLimitedGoods>> today;
    for (const auto& goods : limited.vecShopInfo)
        today.push_back(Ref<BRLimitedGoods>::Of({goods->GoodsUID, Season()}));
    Reply(limited.vecShopInfo, limited.vecShopGoodsInfo, today);
}

// The newcomers' offers count their days from here.
WHEN(Created)
{
    State().FirstShopBuyTime = Now();
}

WHEN(TimePasses)
{
    RenewLimits();
    SupplySubscriptions();
    for (const auto& shop : BMResource::GetShopFormDefList(ShopFormDef::ShopLotation::MENU_SHOP))
        HandOutMission(shop->missionID);
}

// He has bought today's rations, his two wallpapers and the first relay package.
WHEN(MadeVeteran)
{
    for (const std::int32_t goodsUID : {1203, 1111, 1112, 1701}) {
        const auto goods = FindGoods(goodsUID);
        NotePurchases(*goods, goods->info->BuyCount);
    }
}

} // namespace Server
