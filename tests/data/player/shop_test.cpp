/*
 * Checks what shop goods cost, how many the player can buy, when goods are open or visible, and
 * which of them the shop lists contain. The fixture's helpers write script rows, price rows and
 * purchase counts into the shared player state, and the shop functions then read them from there.
 * Goods live in two tables, ordinary and limited, and several tests depend on which one a row was
 * put in.
 */
#include "base/enums/rewards/collection_type.h"
#include "base/enums/rewards/eevent.h"
#include "base/enums/rewards/resource_type.h"
#include "data/player/offers/merchants.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_test.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "engine/core/ref.h"

using namespace BMUserInfo;
using testing::ElementsAre;

namespace {

constexpr std::int32_t AlwaysOpen = 100;

class ShopTest : public EngineTest {
protected:
    // Stores the goods under their GoodsUID and returns the same object, so a test can still fill
    // its list after the call. Offering the same number again replaces the earlier goods, which
    // the table-driven tests rely on.
    static Ref<BRScriptShopInfoEx> Offer(BRScriptShopInfo row, bool limited = false)
    {
        const auto goods = New<BRScriptShopInfoEx>({.info = New(row)});
        (limited ? State().ShopLimitScriptInfo : State().ShopScriptInfo).Set(row.GoodsUID, goods);
        return goods;
    }

    // The count is the total bought so far and replaces an earlier one; it is not added to it.
    static void Bought(std::int32_t goodsUID, std::int32_t count)
    {
        AddShopGoods(New<BRShopGoods>({.GoodsUID = goodsUID, .BuyCount = count}));
    }

    // The number of a purchase, and its price in cash.
    using Prices = std::vector<std::pair<std::int32_t, std::int64_t>>;
    static void SetPrices(const Prices& prices)
    {
        // Assigning a new list drops the rows of the previous case. The row of type 9 is a decoy:
        // goods of type 1 must not pick up its price of 1, even when they have no rows themselves.
        State().ShopCountPriceScriptInfo = {New<BRScriptCountPrice>({9, 1, Amount(ResourceType::Cash, 1)})};
        for (const auto& [number, price] : prices)
            State().ShopCountPriceScriptInfo.push_back(New<BRScriptCountPrice>({1, number, Amount(ResourceType::Cash, price)}));
    }
};

} // namespace

TEST_F(ShopTest, PricesThatRiseWithEachPurchase)
{
    // The rows are out of order on purpose, so a price must be found by its purchase number and
    // not by its position.
    const Prices rising = {{3, 40}, {1, 10}, {2, 20}};
    // A limit of -1 means no limit. In the case with a gap, purchase 2 has no row and costs the
    // highest row's 50, so three cost 10 + 50 + 20 = 80 and 79 cash pays for two. The free rows
    // show that a price of 0 is bounded by the limit alone (10 - 2 = 8), or by INT32_MAX without
    // one, while having no rows at all means that nothing can be bought.
    const struct {
        const char* name;
        Prices prices;
        std::int32_t bought, limit;
        std::int64_t cash, next, nextThree;
        std::int32_t available;
    } cases[] = {
        {"from the start", rising, 0, -1, 75, 10, 70, 3},
        {"beyond the table", rising, 5, -1, 130, 40, 120, 3},
        {"up to the limit", rising, 1, 2, 75, 20, 100, 1},
        {"above a lowered limit", rising, 4, 2, 75, 40, 120, 0},
        {"a gap costs the highest row", {{1, 10}, {3, 20}, {9, 50}}, 0, -1, 79, 10, 80, 2},
        {"free up to the limit", {{1, 0}}, 2, 10, 0, 0, 0, 8},
        {"free without end", {{1, 5}, {2, 0}}, 0, -1, 5, 5, 5, INT32_MAX},
        {"beyond 32 bits", {{1, 2'000'000'000}}, 0, -1, 5'000'000'000, 2'000'000'000, 6'000'000'000, 2},
        {"no rows", {}, 0, -1, 75, 0, 0, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        const auto goods = Offer({.GoodsUID = 1, .countPriceType = 1, .BuyCount = c.limit});
        SetPrices(c.prices);
        Bought(1, c.bought);
        // This sets the balance instead of adding to it; with 75 + 130 cash the second case could
        // afford five purchases at 40, not three.
        AddResource(Amount(ResourceType::Cash, c.cash));
        EXPECT_EQ(goods->GetCost()->Value1, c.next);
        // The total ignores both limit and balance. With one bought and a limit of 2 it is still
        // 20 + 40 + 40 = 100, the last row's price repeating past the end of the table.
        EXPECT_EQ(goods->GetCost(3)->Value1, c.nextThree);
        // The smaller of what the limit leaves and what the cash pays for, and not below 0 when
        // more was bought than a lowered limit allows.
        EXPECT_EQ(goods->GetNumberOfAvailablePurchases(), c.available);
    }
}

TEST_F(ShopTest, FixedPrices)
{
    AddResource(Amount(ResourceType::Gold, 1000));
    const auto goods = Offer({.GoodsUID = 1, .Cost = Amount(ResourceType::Gold, 300), .BuyCount = -1});
    EXPECT_EQ(goods->GetCost(3)->Value1, 900);
    // A count of 0 is priced like a single purchase.
    EXPECT_EQ(goods->GetCost(0)->Value1, 300);
    EXPECT_EQ(goods->GetNumberOfAvailablePurchases(), 3);
    // Unlike a free row in the price table, a fixed cost of 0 gives no available purchases.
    EXPECT_EQ(Offer({.GoodsUID = 2, .Cost = Amount(ResourceType::Gold, 0), .BuyCount = -1})->GetNumberOfAvailablePurchases(), 0);
}

TEST_F(ShopTest, WhenGoodsAreOpenAndVisible)
{
    const auto now = GetTime();
    // Goods with PeriodType 9 are visible for PeriodValue1 days from this time: after three days a
    // value of 4 still shows them and 3 no longer does.
    State().FirstShopBuyTime = now.AddDays(-3);
    // The word in the middle must not stop the reading of the list, or goods 15 behind it would
    // stay closed.
    RunEvent(EEVENT::EVENT_ID_3003, "12,word,15");
    AddMission(New<BRMissionInfo>({.ID = 4, .IsReceived = true}));
    // Goods 50 are sold out at 1 of 1 and goods 51 are not at 1 of 2. Rows with openType 2 wait
    // for the goods in openVal to sell out, and stay visible while they wait.
    Offer({.GoodsUID = 50, .BuyCount = 1});
    Offer({.GoodsUID = 51, .BuyCount = 2});
    Bought(50, 1);
    Bought(51, 1);
    // Open and visible are separate answers. The period affects visibility alone: a start equal to
    // now is still outside it, and a period with one time instead of two is not shown.
    const struct {
        BRScriptShopInfo row;
        bool open, visible;
    } cases[] = {
        {{.GoodsUID = 1, .openType = 0, .openVal = 5}, false, false},
        {{.GoodsUID = 2, .openType = 1, .openVal = 4}, true, true},
        {{.GoodsUID = 3, .openType = 2, .openVal = 50}, true, true},
        {{.GoodsUID = 4, .openType = 2, .openVal = 51}, false, true},
        {{.GoodsUID = 15, .openType = 3}, true, true},
        {{.GoodsUID = 13, .openType = 3}, false, false},
        {{.GoodsUID = 5, .openType = 105}, false, false},
        {{.GoodsUID = 6, .PeriodType = 4, .vecPeriodTime = {now.AddDays(-1), now.AddDays(1)}, .openType = 104}, true, true},
        {{.GoodsUID = 7, .PeriodType = 4, .vecPeriodTime = {now, now.AddDays(1)}}, true, false},
        {{.GoodsUID = 8, .PeriodType = 4, .vecPeriodTime = {now.AddDays(-1)}}, true, false},
        {{.GoodsUID = 9, .PeriodType = 9, .PeriodValue1 = 4}, true, true},
        {{.GoodsUID = 10, .PeriodType = 9, .PeriodValue1 = 3}, true, false},
    };
    for (const auto& c : cases) {
        const auto goods = Offer(c.row);
        EXPECT_EQ(goods->CheckOpenSale(), c.open) << c.row.GoodsUID;
        EXPECT_EQ(goods->CheckVisibleSale(), c.visible) << c.row.GoodsUID;
    }
}

TEST_F(ShopTest, ThePieceShopHidesHeroesThatThePlayerNeverHad)
{
    const auto piecesOf = [](std::int32_t hero) {
        return New<BRScriptShopGoodsInfo>({0, Amount(ResourceType::UnitPieces, 5, hero)});
    };
    // Records hero 7 as collected; hero 8 has no such record.
    AddCollection(New<BRCollectionInfo>({ToInt(CollectionType::GetUnitCount), 7, 0, 1}));
    Offer({.ShopUID = 10001, .GoodsUID = 1, .openType = AlwaysOpen}, true);
    Offer({.ShopUID = 10001, .GoodsUID = 2, .openType = AlwaysOpen})->list = {piecesOf(7)};
    Offer({.ShopUID = 10001, .GoodsUID = 3, .openType = AlwaysOpen})->list = {piecesOf(8)};
    Offer({.ShopUID = 5, .GoodsUID = 4, .openType = AlwaysOpen})->list = {piecesOf(8)};

    const auto uid = [](const BRScriptShopInfoEx& goods) { return goods.info->GoodsUID; };
    // Goods 3 offer pieces of hero 8 and are hidden. Goods 1 offer no pieces and stay, listed
    // after goods 2 although their number is lower.
    EXPECT_THAT(FieldOfEach(GetShopList(10001), uid), ElementsAre(2, 1));
    // The same pieces of hero 8 are shown here, because shop 5 does not filter by collection.
    EXPECT_THAT(FieldOfEach(GetShopList(5), uid), ElementsAre(4));
}

TEST_F(ShopTest, EachStoreProductIsRegisteredOnce)
{
    Offer({.GoodsUID = 1, .productType = 0, .productID = "gems"}, true);
    Offer({.GoodsUID = 2, .productType = -1, .productID = "gems"});
    Offer({.GoodsUID = 3, .productType = 0, .productID = "gems"});
    Offer({.GoodsUID = 4, .productType = 0});
    // Goods 1 and 3 share a product and the ordinary table wins over the limited one. Goods 2 drop
    // out with productType -1, and goods 4 name no product.
    EXPECT_THAT(FieldOfEach(GetPerchasing(), &BRScriptShopInfo::GoodsUID), ElementsAre(3));
    EXPECT_EQ(GetPerchasingInfo("gems"), GetPerchasingInfo(3));
    EXPECT_EQ(GetPerchasingInfo(1), GetShopInfo(1));
}

TEST_F(ShopTest, TheMerchantsGoodsChangeInPlace)
{
    SetPackmanGoodsInfo(New<BRPackmanGoods>({1, 10, 0}));
    SetPackmanGoodsInfo(New<BRPackmanGoods>({0, 11, 0}));
    const auto shown = GetPackmanGoodInfo(10);
    SetPackmanGoodsInfo(New<BRPackmanGoods>({1, 10, 2}));
    // The second record for goods 10 is copied into the stored object, so a reference taken
    // earlier sees the new count.
    EXPECT_EQ(shown->BuyCount, 2);
    EXPECT_THAT(GetPackmanGoodList(), ElementsAre(shown));
}
