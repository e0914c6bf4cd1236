/*
 * Plays through the three shops built on a merchant's goods: the wandering merchant behind ShopUI,
 * the world shop and the tower's shop. A test walks in by a door button, buys through the popup
 * and compares the shown texts with the holdings noted beforehand. Replies are delayed and links
 * cut to see that a purchase the server has made still reaches the client. Many tests end by
 * holding the client's store against the server's account, so a wrong local booking fails even
 * when the screen looks right.
 */
#include "base/records/shops/br_packman.h"
#include "base/records/shops/br_packman_goods.h"
#include "data/player/offers/merchants.h"
#include "data/player/possessions/resources.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/merchant.h"
#include "net/protocol/game/npc_requests.h"
#include "sample/server/core/handler.h"
#include "screens/merchant/npc_shop_scene.h"
#include "support/game_test.h"
#include "widgets/shop/shop_form_scroll_view.h"

using testing::AnyOf;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;
using enum ResourceType;
using enum SceneType;

namespace {

using Face = NPCShopScene::ESTATE;

class Merchant : public GameTest {
protected:
    // Starts from the world map each time, so it can be called from any scene. The door is the
    // name of a button there, and the short wait comes before it is pressed.
    void Visit(std::string_view door)
    {
        Go(EWorldScene);
        Pass(0.6);
        Press(door);
    }

    // The first goods of the list on show.
    void BuyFirst()
    {
        Press("Content/Origin/PurchaseBtn");
        Press("BuyBtn");
        CloseRewards();
    }

    // Needs the purchase popup to be open already. The long delay keeps the answer from arriving
    // before the links are cut, so the request has gone out but its reply is lost. The delay goes
    // back to 0 before the wait, or whatever the client sends to recover would be held up as well.
    void BuyWithLostReply()
    {
        servers.DelayReplies(1000);
        Press("BuyBtn");
        servers.CutLinks();
        servers.DelayReplies(0);
        Pass(10);
    }
};

TEST_F(Merchant, SellsUntilHisGoodsAreSoldOutAndBringsNewOnesForDiamonds)
{
    Visit("ShopUI");
    ASSERT_EQ(BMScene::CurrentScene(), EWorldPackmanScenePrefab);
    const std::int64_t gold = Held(Gold), dust = Held(LvUpMet);

    Press("Content/Origin/PurchaseBtn");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Growth Dust × 500", "4,000"}));
    // Leaving the popup by the back key must cost nothing, so the gold is compared before the
    // first real purchase.
    PressBack();
    EXPECT_EQ(Held(Gold), gold);
    // Three purchases use up the limit: 3 × 4,000 = 12,000 gold go and 3 × 500 = 1,500 dust come,
    // after which the row reads "0/3 left".
    for (int i = 0; i < 3; ++i)
        BuyFirst();
    EXPECT_EQ(Held(Gold), gold - 3 * 4000);
    EXPECT_EQ(Held(LvUpMet), dust + 3 * 500);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"0/3 left", "Sold out"}));
    EXPECT_FALSE(Scene::Root().FindBelow("Wares")->Find("Content/Origin/PurchaseBtn")->Get<Button>()->IsUsable());
    // The button can no longer be pressed, so the request is sent past the screen to see that the
    // server refuses sold-out goods by itself.
    GameServer::BuyPackmanGoodsReq(5001);
    Settle();
    EXPECT_EQ(TakeRefusal(), ToInt(BMError::Error_CloseGoods));
    CloseRewards();

    const std::int64_t diamonds = Held(TotalCash);
    Press("ResetBtn");
    Press("Yes");
    EXPECT_EQ(Held(TotalCash), diamonds - 30);
    EXPECT_THAT(ShownTexts(), Not(AnyOf(Contains("Sold out"), Contains("4,000")))) << "who pays sees other goods";
    ExpectStoreMatchesAccount();

    EXPECT_THAT(ShownTexts(), Contains("11,000"));
    // Nine hours replace the goods without payment: the diamonds stay at the level left by the one
    // paid reset of 30.
    Advance(TimeSpan::FromHours(9));
    CloseRewards();
    EXPECT_THAT(ShownTexts(), Not(Contains("11,000"))) << "the next merchant has come by himself";
    EXPECT_EQ(Held(TotalCash), diamonds - 30);

    // Changes the server's record only, so both sides are restarted for the client to fetch it.
    // The raw list keeps the closed goods while the list for the screen drops them, hence one
    // fewer.
    OnServer([] { Server::Own<BRPackman>()->vecGoods.front()->ShopOpenEnable = 0; });
    RestartBoth();
    Visit("ShopUI");
    const auto& wares = BMUserInfo::GetPackman()->vecGoods;
    EXPECT_EQ(BMUserInfo::GetPackmanGoodList().size(), wares.size() - 1);
}

TEST_F(Merchant, ShowsAPurchaseWhoseReplyIsLostAfterTheNextLogin)
{
    Visit("ShopUI");
    Press("Content/Origin/PurchaseBtn");
    BuyWithLostReply();
    // The limit is 3, so "2/3 left" shows that the purchase was booked although its reply never
    // came.
    EXPECT_THAT(ShownTexts(), Contains("2/3 left"));

    Press("Content/Origin/PurchaseBtn");
    servers.CutLinks();
    Pass(10);
    Press("BuyBtn"); // the question has outlived the row that asked it
    CloseRewards();
    EXPECT_THAT(ShownTexts(), Contains("1/3 left"));

    Visit("WorldShopBtn");
    Press("Tab5");
    SimulatedInput::Tap(Scene::Root().GetBelow<ShopFormScrollView>()->item.front()->purchaseBtn->Object());
    Settle();
    BuyWithLostReply();
    // The world shop goes through the same loss: one of five is gone, and the goodwill earned by
    // it is counted too.
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"4/5 left", "60/200"}));
    ExpectStoreMatchesAccount();
}

TEST_F(Merchant, NewGoodsWhoseReplyIsLostAreSeenBeforeOthersCanBePaidFor)
{
    Visit("ShopUI");
    Press("ResetBtn");
    servers.DelayReplies(1000);
    Press("Yes");
    // The gate looks at each call by name and always returns nullopt. Its one effect is to bring
    // the delay back once the client asks for the merchant again, which holds the new goods on
    // their way.
    servers.gate = [this](const Server::CallInfo& call) -> std::optional<std::int32_t> {
        if (call.name == std::string_view("GetPackmanInfoReq"))
            servers.DelayReplies(1000);
        return std::nullopt;
    };
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    // While that answer is outstanding the first press opens no question. Setting the delay to 0
    // and settling lets it in, so the second press opens exactly one.
    for (const int questions : {0, 1}) {
        Press("ResetBtn");
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), questions);
        servers.DelayReplies(0);
        Settle();
    }
}

TEST_F(Merchant, RisesToHisTopLevelForDustAndGold)
{
    Visit("ShopUI");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"From rank 10", "2,000", "40,000"}));
    // He starts below level 2, and each round buys one level. The level is read from the client's
    // store after the popup's own button has been pressed, and the wait comes before the next
    // round looks for LevelUpBtn again.
    for (const std::int32_t level : {2, 3}) {
        Press("LevelUpBtn");
        EXPECT_THAT(ShownTexts(), Contains(fmt::format("Merchant level {}", level)));
        Press("LevelUp");
        EXPECT_EQ(BMUserInfo::GetPackman()->Level, level);
        Pass(3);
    }
    EXPECT_FALSE(IsShown("LevelUpBtn") || IsShown("UserRankText"));
    ExpectStoreMatchesAccount();
}

TEST_F(Merchant, ThePoorAreShownWhereToGetWhatTheyLack)
{
    // Empties gold and both kinds of cash, so neither the reset nor the level-up can be paid.
    Arrange([] {
        for (const auto type : {Gold, EventCash, Cash})
            Server::Holding(type)->Value1 = 0;
    });
    Visit("ShopUI");
    // Throws away the requests of the visit, so the check at the end sees only what the two
    // attempts sent.
    TakeRequests();
    Press("ResetBtn");
    EXPECT_GT(BMPopupBox::GetCountActivePopupbox(), 0);
    CloseRewards();
    Press("LevelUpBtn");
    Press("LevelUp");
    // More than one, because the level-up popup may itself still be open; the hint must come on
    // top of it.
    EXPECT_GT(BMPopupBox::GetCountActivePopupbox(), 1);
    EXPECT_THAT(TakeRequests(), Not(AnyOf(Contains("ResetPackmanReq"), Contains("LevelUpPackmanReq"))));
}

TEST_F(Merchant, BothShopsTurnToTheRequestsAndBack)
{
    // Each row holds the door, the scene it opens and the scene after the back key. From the
    // requests, the world shop stays where it is, while the merchant's scene is left for the world
    // map.
    for (const auto& [door, scene, afterBackKey] :
         {std::tuple("WorldShopBtn", EWorldShop, EWorldShop), {"ShopUI", EWorldPackmanScenePrefab, EWorldScene}}) {
        Visit(door);
        ASSERT_EQ(BMScene::CurrentScene(), scene);
        std::vector<Face> faces;
        Owner watcher;
        Scene::Root().GetBelow<NPCShopScene>()->OnStateChange().Subscribe(&watcher, [&](Face face) { faces.push_back(face); });
        Press("SimpleUI");
        Press("Back");
        Press("SimpleUI");
        // Three presses give four faces, because the subscription delivers the current SHOP at
        // once. The three presses then add QUEST, SHOP and QUEST.
        EXPECT_THAT(faces, testing::ElementsAre(Face::SHOP, Face::QUEST, Face::SHOP, Face::QUEST)) << door;
        PressBack();
        EXPECT_EQ(BMScene::CurrentScene(), afterBackKey);
    }
}

TEST_F(Merchant, TheNextRequestDoesNotOpenAPanelThatWasClosed)
{
    Visit("ShopUI");
    Press("SimpleUI");
    Press("Back");
    GameServer::GetRequestReq({3}); // what the panel sends after a reward, on a slow link
    Settle();
    EXPECT_TRUE(IsShown("ShopInfo"));
}

TEST_F(Merchant, AFailedClaimLeadsBackToTheShop)
{
    Visit("ShopUI");
    Press("SimpleUI");
    // The refusal has to be set up before the request goes out. The panel is open at that moment,
    // and the failed claim must close it.
    RefuseNext("GetRequestRewardReq");
    GameServer::GetRequestRewardReq(3);
    Settle();
    EXPECT_TRUE(IsShown("ShopInfo"));
}

TEST_F(Merchant, TheWorldShopGrowsFondOfItsCustomersUntilTheDayEnds)
{
    Visit("WorldShopBtn");
    Press("Tab5");
    const std::int64_t goodwill = Held(RelationPoint);
    SimulatedInput::Tap(Scene::Root().GetBelow<ShopFormScrollView>()->item.front()->purchaseBtn->Object());
    Settle();
    Press("BuyBtn");
    CloseRewards();
    EXPECT_EQ(Held(RelationPoint), goodwill + 10);
    // Progress is shown from the start of the current level, which lies at 100 points, and not
    // from zero. With 150 points before the purchase, 160 after it would read "60/200".
    EXPECT_THAT(ShownTexts(), Contains(fmt::format("{}/200", goodwill + 10 - 100)));
    ExpectStoreMatchesAccount();

    // At the top level nothing more is needed.
    BMUserInfo::GetResourceInfo(RelationPoint)->Value1 = 5000;
    // The points were written straight into the client's store, so the scene is built anew to read
    // them.
    BMScene::ReloadScene();
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("Goodwill 5"));

    // The end of the day closes the shop under the customer; confirming the notice leads to the
    // menu.
    Advance(TimeSpan::FromDays(1));
    Pass(2);
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(Merchant, TheTowersShopSellsForASeason)
{
    Go(EOrdealDungeonStageSelect);
    Press("Tower-1");
    Pass(3);
    Press("StoreBtn");
    ASSERT_EQ(BMScene::CurrentScene(), EORdealTowerShop);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"You have reached floor 6", "More goods from floor 8"}));
    const std::int64_t gold = Held(Gold);
    BuyFirst();
    BuyFirst();
    // Two purchases at 2,000 each use up the limit of two.
    EXPECT_EQ(Held(Gold), gold - 2 * 2000);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"0/2 left", "Sold out"}));
    ExpectStoreMatchesAccount();

    // Fourteen days carry the clock past the end of the season, and the notice leads back to the
    // tower instead of the menu.
    Advance(TimeSpan::FromDays(14));
    Pass(1);
    Press("Confirm");
    EXPECT_EQ(BMScene::CurrentScene(), EOrdealDungeonStageSelect);
}

} // namespace
