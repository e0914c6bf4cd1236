/*
 * Plays through the store as a player would, from opening a tab to the rewards, and checks
 * balances, limits, badges and tabs afterwards. Goods paid with resources go out as
 * BuyShopGoodsReq; store products pass through BMPurchasing, which keeps a backup until the server
 * has granted them. The simulated store, delayed replies, cut links and a full disk bring about
 * the failures in between. Tests that change the clock or a record do so on the client, the server
 * or both, and which of them is changed decides what is being tested.
 */
#include "account/auth.h"
#include "account/purchase_backup.h"
#include "account/save_auth_list.h"
#include "base/enums/rewards/eevent.h"
#include "base/records/account/br_log_in_ack05.h"
#include "base/records/events/br_event_info.h"
#include "base/records/shops/br_script_shop_goods_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "base/records/shops/br_sell_limit.h"
#include "content/rows/resource_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/platform/services/stand_in.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/limited_sale.h"
#include "framework/actions/purchasing.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/shop.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scene_args/shop.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/purchases.h"
#include "net/protocol/game/shops.h"
#include "sample/server/core/catalogue.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"
#include "widgets/shop/shop_form_scroll_view.h"

using testing::Contains;
using testing::HasSubstr;
using enum ResourceType;
using enum SceneType;

namespace {

// The values are also the numbers of the tabs: HasTab looks for "Tab" and the value, so Daily is
// "Tab11".
enum ShopUID {
    Packages = 1,
    Pacts = 6,
    Ranks = 7,
    Relay = 9,
    FirstPurchase = 10,
    Daily = 11,
    Weekly = 14,
    Newcomers = 15,
    Wardrobe = 16
};

constexpr std::int32_t CaptainsChest = 1101, WhiteCoast = 1113, MorningGift = 1201, HeavyPurse = 1204, WeeksGift = 1301;
constexpr std::int32_t FirstRelayPackage = 1701;
constexpr std::int32_t FewDiamonds = 1001, Welcome = 1401, RecruitsKit = 1501, PactOfTheStars = 2001, SquiresPath = 2101;

// Signs in a veteran unless told otherwise, with a store that answers successfully and the age
// question already settled. Tests that need another state change it after this constructor has
// run.
class Shop : public GameTest {
protected:
    explicit Shop(PlayerKind kind = PlayerKind::Veteran) : GameTest(kind)
    {
        // The answer is set before InitIAP so that the start of purchasing already meets a working
        // store.
        StoreAnswers(ServiceOutcome::Success);
        BMPurchasing::InitIAP();
        BMAuth::Unsaved().bAdultAuth = true;
        Settle();
    }

    static void StoreAnswers(ServiceOutcome outcome) { StandIn::For(Service::Store).outcome = outcome; }
    static Link<ShopFormScrollView> List() { return Scene::Root().GetBelow<ShopFormScrollView>(); }
    static bool HasTab(ShopUID shop) { return bool(Scene::Root().FindBelow(fmt::format("Tab{}", int(shop)))); }

    // Finds goods only in the list that is now on show and gives null for others, so the right tab
    // has to be open before PressBuy.
    static Link<ShopFormScrollViewItem> Cell(std::int32_t goodsUID)
    {
        for (const auto& cell : List()->item)
            if (cell->shopInfo->info->GoodsUID == goodsUID)
                return cell;
        return nullptr;
    }

    // Loads the store scene again even if it is open already, which also rebuilds the list after a
    // purchase.
    void Open(ShopUID shop)
    {
        BMScene::LoadScene(Ref<SAShop>::Make(EStore, shop), {.stack = false, .refresh = true});
        Settle();
    }

    void PressBuy(std::int32_t goodsUID)
    {
        // Taps the place on the screen and not the button itself, so a popup lying over the cell
        // makes this fail.
        EXPECT_TRUE(SimulatedInput::Tap(Cell(goodsUID)->purchaseBtn->Object()));
        Settle();
    }

    // Through the question that follows, and past the rewards.
    void Buy(std::int32_t goodsUID, std::string_view yes)
    {
        // The name of the agreeing button is passed in because the questions differ: "BuyBtn" for
        // daily goods, "Yes" for the relay, "OkBtn" for store products.
        PressBuy(goodsUID);
        Press(yes);
        CloseRewards();
    }

    // Sends the request past the shop's own checks, so that the server alone decides. 0 means that
    // it agreed.
    std::int32_t RefusalOf(std::int32_t goodsUID, std::int32_t count = 1)
    {
        GameServer::BuyShopGoodsReq(goodsUID, count);
        CloseRewards();
        return TakeRefusal();
    }
};

TEST_F(Shop, FromTheHubTheTotalOnShowIsPaidOnce)
{
    Go(EMenu);
    CloseRewards();
    Press("StoreBtn");
    Press("Tab11");
    const auto diamonds = Held(TotalCash), gold = Held(Gold);
    PressBuy(HeavyPurse);
    // Two presses raise the count from 1 to 3.
    Press("PlusBtn");
    Press("PlusBtn");
    EXPECT_THAT(ShownTexts(), Contains("120")); // 20, 40 and 60

    // Until the reply is in, the next price is not known.
    TakeRequests();
    // Replies are held for 2 while only 0.5 + 0.5 passes before the check, so both the second tap
    // on BuyBtn and the tap on the cell come while the first purchase is unanswered.
    servers.DelayReplies(2);
    SimulatedInput::TapNamed("BuyBtn");
    SimulatedInput::TapNamed("BuyBtn");
    Pass(0.5);
    SimulatedInput::Tap(Cell(HeavyPurse)->purchaseBtn->Object());
    Pass(0.5);
    EXPECT_FALSE(IsOpen("PopupboxBuyShopItem"_popup));
    Pass(2);
    CloseRewards();

    // Two taps, one request. Three purses bring 3 × 30,000 gold for 120 diamonds, and the fourth
    // costs 80, one step of 20 above the third.
    EXPECT_EQ(std::ranges::count(TakeRequests(), "BuyShopGoodsReq"), 1);
    EXPECT_EQ(Held(TotalCash), diamonds - 120);
    EXPECT_EQ(Held(Gold), gold + 90'000);
    EXPECT_EQ(Cell(HeavyPurse)->price->brResourceInfo->Value1, 80);
    EXPECT_THAT(ShownTexts(), Contains("Bought 3/10"));
    ExpectStoreMatchesAccount();
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(Shop, LimitsHoldUntilTheirPeriodEnds)
{
    // Each of these can be bought once per period, so the first request is granted and the second
    // refused.
    for (const std::int32_t goodsUID : {MorningGift, WeeksGift, WhiteCoast}) {
        EXPECT_EQ(RefusalOf(goodsUID), 0) << goodsUID;
        EXPECT_NE(RefusalOf(goodsUID), 0) << goodsUID;
    }
    // HeavyPurse allows 10, so 11 is too many even before any is bought, and counts below 1 are
    // refused as well. FewDiamonds is a store product and can't be had without a receipt; 1703
    // waits for the relay step before it.
    for (const auto& [goodsUID, count] :
         {std::pair(HeavyPurse, 11), {HeavyPurse, 0}, {HeavyPurse, -1}, {FewDiamonds, 1}, {1703, 1}, {4, 1}})
        EXPECT_NE(RefusalOf(goodsUID, count), 0) << goodsUID << " x " << count;

    // Asks the server's catalogue, since the client still holds the offers of the old day.
    const auto daysOffers = [this] {
        std::vector<std::int32_t> offers;
        OnServer([&] {
            for (const auto& goods : Server::LimitedCatalogue().vecShopInfo)
                if (goods->ShopUID == Daily)
                    offers.push_back(goods->GoodsUID);
        });
        return offers;
    };
    const auto before = daysOffers();
    // The server knows of the new day before the client has asked.
    OnServer([] { Server::Advance(TimeSpan::FromDays(1)); });
    // One offer a day, and not the same one as yesterday.
    EXPECT_EQ(daysOffers().size(), 1u);
    EXPECT_NE(daysOffers(), before);
    // After one day the daily gift is free again, but the weekly one is still spent.
    EXPECT_EQ(RefusalOf(MorningGift), 0);
    EXPECT_NE(RefusalOf(WeeksGift), 0);

    // Seven more days are sure to pass the end of a week, whatever day the test starts on.
    // WhiteCoast stays bought even then, which is 1 + 7 = 8 days after its purchase.
    Advance(TimeSpan::FromDays(7));
    RestartBoth();
    EXPECT_TRUE(BMUserInfo::GetShopInfo(WeeksGift)->CheckBuy());
    EXPECT_FALSE(BMUserInfo::GetShopInfo(WhiteCoast)->CheckBuy());
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, ARefusedOrLostPurchaseLeavesTheShopUsable)
{
    Open(Daily);
    RefuseNext("BuyShopGoodsReq");
    PressBuy(MorningGift);
    Press("BuyBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    PressBack();

    PressBuy(MorningGift);
    // The links are cut right after the tap, with no settling between, so that the purchase is
    // caught on its way.
    SimulatedInput::TapNamed("BuyBtn");
    servers.CutLinks();
    // Several rounds give the client time to connect again and clear whatever popups come up
    // meanwhile.
    for (int i = 0; i < 10; ++i)
        CloseRewards();
    const auto diamonds = Held(TotalCash);
    Buy(HeavyPurse, "BuyBtn");
    // 20 is the price of the first purse, so the failed purchases before it have moved neither its
    // price nor its count.
    EXPECT_EQ(Held(TotalCash), diamonds - 20);
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, AStorePackageShowsItsContentsAsksTheAgeOnceAndIsGranted)
{
    // Undoes the fixture's setting, so that the age question comes up.
    BMAuth::Unsaved().bAdultAuth = false;
    Open(Packages);
    const auto diamonds = Held(Cash);
    PressBuy(CaptainsChest);
    Press("Content/Obj"); // the pack of pieces comes first
    EXPECT_TRUE(IsOpen("PopupboxUnitPiecePackRatio"_popup));
    PressBack();
    Press("BuyBtn");
    EXPECT_THAT(ShownTexts(), Contains("$9.99"));

    // Refusing the age question only shows a message; the package stays open and nothing is
    // bought.
    Press("CancelBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString("shop.notAdult"_text)));
    // The point is taken once, so that the later taps land where the first OkBtn was, even if
    // another popup has put its own button there.
    const auto yes = SimulatedInput::PointOfNamed("OkBtn").value();
    for (int tap = 0; tap < 3; ++tap) {
        // The taps fall 50 to the left, 50 to the right and 50 to the left again, all on the same
        // wide button. Without protection the second or third would agree to the purchase.
        SimulatedInput::Tap(yes + Vec2{tap % 2 == 0 ? -50.0f : 50.0f, 0}); // by two thumbs
        Pass(0.35);
    }
    EXPECT_TRUE(BMAuth::State().bAdultAuth);
    EXPECT_TRUE(IsOpen("PopupboxShopPackageRurchase"_popup)) << "quick taps answer the first question only";
    // Agreeing to the age question has not yet bought anything; that takes the OkBtn below.
    EXPECT_EQ(Held(Cash), diamonds);
    Press("OkBtn");
    CloseRewards();
    EXPECT_EQ(Held(Cash), diamonds + 1200);
    // A backup that outlived the grant would be sent to the server again.
    EXPECT_FALSE(BMPurchasing::CheckBackupProcessPurchase());
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, TheLastQuestionTellsWhatWillReallyCome)
{
    // Hero 16 is what Welcome brings. Owning her beforehand turns the hero into pieces, and the
    // question has to say so.
    Arrange([] { Server::Grant({Unit, 16, -1, 1, 0, 0}); });
    Open(FirstPurchase);
    PressBuy(Welcome);
    EXPECT_THAT(ShownTexts(), Contains("Avelune is with you already, and comes as 40 pieces."));
    PressBack();

    Open(Ranks);
    const auto diamonds = Held(TotalCash);
    PressBuy(SquiresPath);
    // Adds up the amounts in the popup's visible cells. The same sum must appear among the rewards
    // and on the balance, so a cell that is wrong or missing shows up here.
    std::int64_t promised = 0;
    for (const auto& cell : Named("Contents")->GetAllBelow<ResourceReward>(SceneObject::Search::ShownOnly))
        promised += cell->brResourceInfo->Value1;
    Press("OkBtn");
    Pass(2);
    EXPECT_THAT(ShownTexts(), Contains(BromExtentions::ValueToString(promised)));
    CloseRewards();
    EXPECT_EQ(Held(TotalCash), diamonds + promised);
}

TEST_F(Shop, AStorePurchaseThatComesToNothingSaysSo)
{
    Open(FirstPurchase);
    const auto diamonds = Held(Cash);
    // The store is closed, the store refuses, or the store is fine but doesn't know the product.
    // The last one has to stay last, because the product's ID is not put back.
    const std::function<void()> mishaps[] = {
        [] { StoreAnswers(ServiceOutcome::Closed); },
        [] { StoreAnswers(ServiceOutcome::Refusal); },
        [] {
            StoreAnswers(ServiceOutcome::Success);
            BMUserInfo::GetShopInfo(Welcome)->info->productID = "withdrawn";
        },
    };
    for (const auto& mishap : mishaps) {
        PressBuy(Welcome);
        // Strikes after the question has opened, so the popup is built from good data and only the
        // final OkBtn meets the trouble.
        mishap();
        Press("OkBtn");
        Settle();
        EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
        PressBack();
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
        // No money was taken, so nothing may be left to resend.
        EXPECT_FALSE(BMPurchasing::CheckBackupProcessPurchase());
    }
    EXPECT_EQ(Held(Cash), diamonds);
}

TEST_F(Shop, AnOpenPurchaseKeepsThePlayerInTheStoreAndALostOneIsResent)
{
    Open(FirstPurchase);
    const auto diamonds = Held(Cash);
    // Starts a purchase directly and doesn't wait for it, so it is still open when Back is pressed
    // on the next line.
    ASSERT_EQ(BMPurchasing::BuyProductID(BMUserInfo::GetShopInfo(FewDiamonds)->info->productID), BMError::None);
    Scene::Root().FindBelow("TopStrip")->FindBelow("Back")->Get<Button>()->Press();
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EStore);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_PerchasingProgress))));
    CloseRewards();
    // By now the purchase has come through, and the button for resending has no reason to show.
    EXPECT_FALSE(SimulatedInput::PointOfNamed("BackupPurchaseBtn"));

    // As an earlier run leaves it, which ended between the store's answer and the server's.
    PurchaseBackup backup;
    ASSERT_TRUE(
        backup.Add({.uid = "lost", .productID = BMUserInfo::GetShopInfo(FewDiamonds)->info->productID, .receipt3 = "token"}));
    // Reads the stored backups again, as at a start of the game. The button then appears when the
    // tab is opened.
    BMPurchasing::LoadPurchase();
    Open(FirstPurchase);
    Press("BackupPurchaseBtn");
    CloseRewards();
    // 100 from the first purchase and 100 from the one that was resent.
    EXPECT_EQ(Held(Cash), diamonds + 200);
    EXPECT_FALSE(SimulatedInput::PointOfNamed("BackupPurchaseBtn"));
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, APurchaseWhoseReplyIsLostStillShowsItsGoods)
{
    Open(FirstPurchase);
    // The delay is far longer than the test waits, so the reply is sure to be lost with the links.
    // It goes back to 0 only after the cut, and the repeated request is then answered at once.
    servers.DelayReplies(1000);
    ASSERT_EQ(BMPurchasing::BuyProductID(BMUserInfo::GetShopInfo(FewDiamonds)->info->productID), BMError::None);
    Settle();
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
    // The server may have granted the goods already the first time; the player must see the 100
    // diamonds all the same.
    EXPECT_THAT(ShownTexts(), Contains("100"));
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, APurchaseThatTheServerCannotWriteComesWhenItCan)
{
    Go(EMenu);
    const auto diamonds = Held(Cash);
    // The server can't store the purchase, so it must report an error and grant nothing. The
    // client keeps its backup meanwhile.
    servers.SetDiskIsFull(true);
    ASSERT_EQ(BMPurchasing::BuyProductID(BMUserInfo::GetShopInfo(FewDiamonds)->info->productID), BMError::None);
    Settle();
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("BuyBillingItemReq")));
    EXPECT_EQ(Held(Cash), diamonds);
    CloseRewards();

    servers.SetDiskIsFull(false);
    // Changing scenes is enough to send the kept purchase again; the player need not visit the
    // store.
    Go(EUnitList);
    Go(EMenu);
    EXPECT_EQ(Held(Cash), diamonds + 100);
    EXPECT_FALSE(BMPurchasing::CheckBackupProcessPurchase());
    CloseRewards();
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, AReceiptCountsOnceAndForOneAccount)
{
    const auto send = [this] {
        // Order and token are the same on each call, which makes every send a repetition of one
        // receipt.
        GameServer::BuyBillingItemReq(BMUserInfo::GetShopInfo(FewDiamonds)->info->productID, FewDiamonds, "order", "desktop",
                                      "token", 0, 0.99f, "USD", "purchase", 0);
        Settle();
    };
    const auto diamonds = Held(Cash);
    for (int time = 0; time < 2; ++time) {
        send();
        CloseRewards();
    }
    // The second send is not refused, since a client that lost the reply has to be able to ask
    // again. It adds nothing, though: 100 and not 200.
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_EQ(Held(Cash), diamonds + 100);

    // The same receipt now arrives from another account, and is turned down with a message.
    SignIn(PlayerKind::New);
    send();
    EXPECT_THAT(ShownTexts(), Contains(testing::HasSubstr("another account")));
    EXPECT_FALSE(IsOpen("PopupboxGetReward"_popup));
}

TEST_F(Shop, TheRelayOpensAtItsNextStepWhichUnlocksTheFollowing)
{
    Open(Relay);
    // The first step is bought already in this account, so the list scrolls to index 1, which is
    // 1702.
    EXPECT_EQ(List()->scrollRect->ContentPosition().x, List()->PositionOf(1));
    EXPECT_FALSE(Cell(1703)->purchaseBtn->IsUsable());
    Buy(1702, "Yes");
    // Buying a step closes it and opens just the one after it; 1704 still has to wait for 1703.
    EXPECT_FALSE(Cell(1702)->purchaseBtn->IsUsable());
    EXPECT_TRUE(Cell(1703)->purchaseBtn->IsUsable());
    EXPECT_FALSE(Cell(1704)->purchaseBtn->IsUsable());
    EXPECT_TRUE(Cell(1704)->rateBtn->Object()->IsOn()); // the chances in its packs can be read before
    ExpectStoreMatchesAccount();

    // It begins anew with its event, and not with the month.
    const auto isBought = [] { return !BMUserInfo::GetShopInfo(1701)->CheckBuy(); };
    Go(EMenu);
    // After six days the first step can be bought again. Once bought, it still counts as bought 20
    // days later.
    Advance(TimeSpan::FromDays(6));
    EXPECT_FALSE(isBought());
    GameServer::BuyShopGoodsReq(1701, 1);
    CloseRewards();
    Advance(TimeSpan::FromDays(20));
    EXPECT_TRUE(isBought());
}

TEST_F(Shop, APactMailsItsThirtyGiftsAndCanThenBeRenewed)
{
    // Counts the pacts whose 30 gifts have all been mailed.
    const auto fullySupplied = [] {
        return std::ranges::count_if(BMUserInfo::State().dicSubscriptionSaleInfo,
                                     [](const auto& pact) { return pact.second->SupplyCount == 30; });
    };
    Open(Pacts);
    Buy(PactOfTheStars, "OkBtn");
    Open(Pacts);
    // A pact that is running moves to the end of the list.
    EXPECT_EQ(List()->item.back(), Cell(PactOfTheStars));

    Go(EMenu);
    // The first gift comes with the purchase, so 29 days later 1 + 29 = 30 have been mailed. The
    // pact still runs through that day and can be renewed only on the next.
    Advance(TimeSpan::FromDays(29));
    EXPECT_EQ(fullySupplied(), 1);
    EXPECT_FALSE(BMUserInfo::GetShopInfo(PactOfTheStars)->CheckBuy());
    Advance(TimeSpan::FromDays(1));
    EXPECT_EQ(fullySupplied(), 1);
    EXPECT_TRUE(BMUserInfo::GetShopInfo(PactOfTheStars)->CheckBuy());
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, APactPaidForOnTwoDevicesOwesTheGiftsOfBoth)
{
    // Adds up the EventCash in all mail, which is what the pact's gifts consist of.
    const auto mailed = [] {
        return SumOf(BMUserInfo::State().PostInfo.Values(), [](const auto& mail) {
            return SumOf(mail.post->vecRewardInfo,
                         [](const auto& reward) { return reward.Type1 == ToInt(ResourceType::EventCash) ? reward.Value1 : 0; });
        });
    };
    const std::int64_t before = mailed();
    // Two different tokens are two payments for the same pact, so the second must not be taken for
    // a repetition of the first.
    for (const char* token : {"of the one", "of the other"}) {
        GameServer::BuyBillingItemReq(BMUserInfo::GetShopInfo(PactOfTheStars)->info->productID, PactOfTheStars, token, "desktop",
                                      token, 0, 0.99f, "USD", "purchase", 0);
        CloseRewards();
    }
    Refresh();
    // One pact's 30 gifts and one gift of the other have been mailed: 31 × 50 = 1,550.
    EXPECT_EQ(mailed() - before, (30 + 1) * 50);
}

TEST_F(Shop, TheBadgesThatLeadHereGoOutWithTheLastGift)
{
    Go(EMenu);
    CloseRewards();
    EXPECT_TRUE(IsShown("StoreRequestAlarm"));
    Open(Ranks);
    // Taken once and used to the end, while the tabs change beneath it.
    const auto onQuickMenu = Named("StoreOpened");
    EXPECT_TRUE(onQuickMenu->IsOn());
    // The rank rewards count as a gift too, so they have to be claimed before the three below.
    Press("MissionIcon");
    CloseRewards();
    // The badge is checked before each gift is taken, and so must stay lit while even one is left.
    // It goes out only after the third.
    for (const auto& [shop, gift] : {std::pair(Newcomers, RecruitsKit), {Daily, MorningGift}, {Weekly, WeeksGift}}) {
        EXPECT_TRUE(onQuickMenu->IsOn());
        Open(shop);
        Buy(gift, "BuyBtn");
    }
    EXPECT_FALSE(onQuickMenu->IsOn());
    Go(EMenu);
    EXPECT_FALSE(IsShown("StoreRequestAlarm"));

    // Without their event the relay packages have no tab.
    const auto hasGift = [] { return BMResource::HasShopGift(ShopFormDef::ShopLotation::MENU_SHOP); };
    // Without its purchase record the first relay step counts as a gift that is still to be had,
    // so the badge would light for it as long as its event runs.
    BMUserInfo::State().ShopInfo.Remove(FirstRelayPackage);
    EXPECT_TRUE(hasGift());
    std::erase_if(BMEvent::vecEventInfo(), [](const auto& event) { return event->ID == ToInt(EEVENT::EVENT_ID_5006); });
    EXPECT_FALSE(hasGift());
}

TEST_F(Shop, RankRewardsAreClaimedOnTheBannerAndPaidByAPack)
{
    Open(Ranks);
    const auto alarm = Scene::Root().FindBelow("Tab7")->Find("MissionAlarm");
    EXPECT_TRUE(alarm->IsOn());
    Press("MissionIcon");
    CloseRewards();
    EXPECT_FALSE(alarm->IsOn());

    // One press reaches the last banner, where there is nothing further to the right. LeftBtn
    // leads back to the one with the rewards.
    Press("RightBtn");
    EXPECT_FALSE(SimulatedInput::PointOfNamed("RightBtn"));
    Press("LeftBtn");
    Buy(SquiresPath, "OkBtn");
    // Buying the pack also marks this mission's reward as received.
    EXPECT_TRUE(BMUserInfo::GetMission(8101)->IsReceived);
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, ASidewaysDragOnTheContentsMovesTheGoods)
{
    Open(Daily);
    // The drag begins on the cell's own scroll area, which must hand a sideways movement on to the
    // list around it. Passing -50 is enough, so the exact distance of the 200 doesn't matter.
    const Vec2 from = SimulatedInput::CenterOf(Cell(HeavyPurse)->Object()->Find("ScrollView"));
    SimulatedInput::Drag(from, from - Vec2{200, 0});
    EXPECT_LT(List()->scrollRect->ContentPosition().x, -50);
}

TEST_F(Shop, TheNewDayLeadsHome)
{
    Open(Daily);
    // Only the client's clock moves to the next day; the wait afterwards gives the scene time to
    // notice.
    BMUserInfo::SetCurrentTime(BMUserInfo::GetTime().AddDays(1));
    Pass(1.5);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(27513)));
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(Shop, ALimitedSaleSellsOnlyWhileItLasts)
{
    constexpr std::int32_t Sale = 4001;
    Open(Packages);
    const auto diamonds = Held(Cash);
    // This is the client's own record, so changing its dates below changes what the popup and the
    // purchase see. The true end is kept to be put back.
    const auto sale = BMUserInfo::GetSellLimitInfo(Sale);
    const DateTime end = sale->CloseDate;

    // It ends behind the last question.
    ShowLimitedSale(Sale);
    Settle();
    // The sale runs for just under 48 hours more.
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("47:59:")));
    Press("BuyBtn");
    // Ends the sale one second ago, while the last question is already open.
    sale->CloseDate = BMUserInfo::GetTime().AddSeconds(-1);
    Press("OkBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_CloseGoods))));
    // The first Back closes the message, the second the question. BuyBtn on the sale itself then
    // gives a different error, because the time is checked there as well.
    PressBack();
    PressBack();
    Press("BuyBtn");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_LimitSaleGoodsTimeOver))));
    CloseRewards();
    EXPECT_EQ(Held(Cash), diamonds);

    sale->CloseDate = end;
    // Marks the sale as not yet opened on both sides, since client and server each keep a record.
    // Showing it must then ask the server to open it.
    sale->POPUPEnable = false;
    OnServer([] { BMUserInfo::GetSellLimitInfo(Sale)->POPUPEnable = false; });
    ShowLimitedSale(Sale);
    Settle();
    EXPECT_THAT(TakeRequests(), Contains("OpenEventGoodsReq"));
    // Sent a second time by hand, the request has to be refused.
    GameServer::OpenEventGoodsReq(Sale);
    Settle();
    EXPECT_NE(TakeRefusal(), 0) << "it is open already";
    PressBack();
    Press("BuyBtn");
    Press("OkBtn");
    Settle();
    // A sale that has been bought closes by itself.
    EXPECT_FALSE(IsOpen("PopupboxLimitSaleShop"_popup));
    EXPECT_EQ(Held(Cash), diamonds + 300);
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, AShortcutInsideTheStoreChangesItsTabWithoutStackingIt)
{
    Go(EMenu);
    Go(EStore);
    // Asks for diamonds from within the store, which leads to the tab where they are sold.
    BMPopupBox::ShowDirectBuyGoods(ToInt(TotalCash), -1, -1);
    Settle();
    Press("OkBtn");
    EXPECT_TRUE(Cell(FewDiamonds));
    EXPECT_FALSE(BMUserInfo::State().ShopLimitScriptInfo.empty());
    // A single Back reaches the menu, so the shortcut has not put a second store on top of the
    // first.
    Press("Back");
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(Shop, AShortcutLeadsToTheSummonersTabWhereNoMoreThanIsAffordableCanBeChosen)
{
    constexpr std::int32_t LuckyTicket = 5001;
    // 120 pays for two tickets but not for three, so PlusBtn is gone after one press and the count
    // stays at 2.
    Arrange([] { Server::Holding(115)->Value1 = 120; });
    Go(EMenu);
    CloseRewards();
    const auto way = Ref<PBMoveShopScene>::Make();
    way->shopTabIndex = 10001;
    BMPopupBox::ShowPopupBox(way);
    Settle();
    Press("OkBtn");
    ASSERT_EQ(BMScene::CurrentScene(), EDimensionGacha);

    PressBuy(LuckyTicket);
    Press("PlusBtn");
    EXPECT_FALSE(SimulatedInput::PointOfNamed("PlusBtn"));
    Press("BuyBtn");
    CloseRewards();
    EXPECT_EQ(Cell(LuckyTicket)->shopInfo->GetBuyCount(), 2);

    // Whoever can't pay for one is told so by the server.
    PressBuy(LuckyTicket);
    Press("BuyBtn");
    // The popup lets the purchase through with too little left, and the refusal comes from the
    // server.
    EXPECT_EQ(TakeRefusal(), Server::TooPoor);
    ExpectStoreMatchesAccount();
}

TEST_F(Shop, AHeroAtTheLevelCapIsShownWhatTheNextTierNeeds)
{
    Go(EMenu);
    CloseRewards();
    const auto ways = Ref<PBResourceGetShortcut>::Make();
    ways->unitInfo = BMUserInfo::GetUnitInfoFromID(1);
    // Level 29 is below the cap and shows no third material; level 30 has reached it and does.
    for (const auto& [level, hasThird] : {std::pair(29, false), {30, true}}) {
        CloseRewards();
        ways->unitInfo->Level = level;
        BMPopupBox::ShowPopupBox(ways);
        Settle();
        EXPECT_EQ(Scene::Root().FindBelow("Material3")->IsOn(), hasThird) << level;
    }
    // This way leads to the daily tab, where MorningGift is listed.
    Press("Ways/StoreBtn");
    EXPECT_TRUE(Cell(MorningGift));
}

// The same shop for a new player, who still has the starter offers and lacks most of what a
// veteran owns.
class NewcomersShop : public Shop {
protected:
    NewcomersShop() : Shop(PlayerKind::New) {}
};

TEST_F(NewcomersShop, StarterTabsGoWhenTheyAreBoughtOrOver)
{
    Open(FirstPurchase);
    Buy(Welcome, "OkBtn");
    EXPECT_TRUE(BMUserInfo::GetUnitInfoFromID(16));
    Open(Newcomers);
    EXPECT_FALSE(HasTab(FirstPurchase));
    EXPECT_TRUE(HasTab(Newcomers));

    // Moves the start of the newcomers' time back by 7 days while their tab is open, so it is over
    // by the time the kit is pressed.
    BMUserInfo::State().FirstShopBuyTime = BMUserInfo::GetTime().AddDays(-7);
    PressBuy(RecruitsKit);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(30166)));
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
    Open(Packages);
    EXPECT_FALSE(HasTab(Newcomers));
}

TEST_F(NewcomersShop, WhoeverLacksTokensForASkinIsLedToThem)
{
    Open(Wardrobe);
    // Drops the requests made so far, so that the check at the end sees only what this purchase
    // sends.
    TakeRequests();
    PressBuy(1601);
    Press("BuyBtn");
    Press("Yes");
    EXPECT_THAT(ShownTexts(), Contains("Wardrobe Token × 100")) << "in the place where he stands";
    EXPECT_THAT(TakeRequests(), testing::Not(Contains("BuyShopGoodsReq")));
}

TEST_F(NewcomersShop, EveryResourceThatIsOfferedIsSold)
{
    for (const auto& row : BMResource::GetResourceInfoList()) {
        std::vector<Ref<BRScriptShopInfoEx>> goods;
        // BuyVal means a shop's number or a single article's, depending on BuyType. Resources with
        // any other BuyType are not offered and are passed over.
        if (row->BuyType == BMPopupBox::SoldInShopTab)
            goods = BMUserInfo::GetShopList(row->BuyVal);
        else if (row->BuyType == BMPopupBox::SoldAsGoods)
            goods = {BMUserInfo::GetShopInfo(row->BuyVal)};
        else
            continue;
        // TotalCash is a sum and not sold as such; what the goods contain is Cash.
        const std::int32_t sold = row->ResourceID == ToInt(TotalCash) ? ToInt(Cash) : row->ResourceID;
        const auto sellsIt = [&](const auto& one) {
            // An article that doesn't exist counts as not selling the resource, so a wrong BuyVal
            // fails the test.
            return one && FindBy(one->GetDisplayReward(), &BRResourceInfo::Type1, sold);
        };
        EXPECT_TRUE(std::ranges::any_of(goods, sellsIt)) << row->ResourceID;
    }
}

} // namespace
