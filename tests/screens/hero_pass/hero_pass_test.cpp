#include "data/player/offers/hero_pass.h"

#include "account/auth.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/resources.h"
#include "data/player/server_time.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/platform/services/stand_in.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/toggle.h"
#include "framework/actions/purchasing.h"
#include "framework/popups/popup_box_arg.h"
#include "net/protocol/game/session.h"
#include "sample/server/core/handler.h"
#include "screens/hero_pass/pass_mission_list.h"
#include "screens/hero_pass/pass_track.h"
#include "support/piece_test.h"
#include "widgets/shop/shop_form_scroll_view.h"

using testing::Contains;
using testing::ElementsAre;
using enum ResourceType;

namespace {

constexpr std::int32_t Summit = 1, Grove = 2;

class HeroPass : public PieceTest {
protected:
    void SetUp() override
    {
        BMAuth::Unsaved().bAdultAuth = true;
        // The outcome is fixed before purchasing starts, so the purchases below succeed without a
        // real shop.
        StandIn::For(Service::Store).outcome = ServiceOutcome::Success;
        BMPurchasing::InitIAP();
        Go(SceneType::EMenu);
    }

    void OpenFromHub(std::string_view door)
    {
        // Lets a test go from one pass to the other without closing the first by hand.
        BMPopupBox::CloseAllPopupBox();
        Settle();
        // The door is part of the path because the button's own name is shared: "Pass" becomes
        // "Pass/IconBtn" and "Pass2" becomes "Pass2/IconBtn".
        Press(fmt::format("{}/IconBtn", door));
        Pass(0.6);
    }

    // The reward popup, after it has begun to listen.
    void Collect()
    {
        Settle();
        Press("Collect");
    }

    void ReachNextSeason()
    {
        // Goes one minute past the end: with ten days left it advances ten days and a minute. The
        // request afterwards fetches the events anew, so that the client knows the season that has
        // begun.
        Advance(BMEvent::GetHeroPass2EndTime(FirstHeroPass) - BMUserInfo::GetTime() + TimeSpan::FromMinutes(1));
        GameServer::CheckEventInfoReq();
        Settle();
    }

    // The last level taken on the free line and on the premium line, in that order. Zero means
    // that nothing has been taken.
    static std::pair<std::int32_t, std::int32_t> Claimed(std::int32_t passType)
    {
        const auto pass = BMUserInfo::GetHeroPass2Info(passType);
        return {pass->RecvNormalReward, pass->RecvSpecialReward};
    }

    static Link<PassLevel> Level(std::int32_t index)
    {
        // Levels count from 1 and the track's items from 0, so Level(1) is item 0.
        return Shown<PassTrack>()->item.at(index - 1)->Object()->Get<PassLevel>();
    }
};

TEST_F(HeroPass, LevelsAreClaimedInOrderAndThePremiumLineOpensWithItsTicket)
{
    Pass(2);
    EXPECT_TRUE(IsShown("AlarmMission"));
    OpenFromHub("Pass");
    // Only the next level in order carries a button. Two are already taken, so it is on level 3.
    EXPECT_FALSE(Level(4)->receiveNormalBtn->IsShown()) << "reached, but not the next";
    EXPECT_FALSE(Level(1)->receiveSpecialBtn1->IsShown());

    const auto diamonds = Held(EventCash);
    // The refusal must leave the button usable: the same touch is repeated and pays its 50
    // diamonds once.
    RefuseNext("HeroPassEventPointRewardReq");
    Touch(Level(3)->receiveNormalBtn);
    ExpectMessage();
    Touch(Level(3)->receiveNormalBtn);
    Collect();
    EXPECT_EQ(Claimed(FirstHeroPass), std::pair(3, 0));
    EXPECT_EQ(Held(EventCash), diamonds + 50);

    Press("HeroLockBuyPass");
    Press("HelpBtn");
    EXPECT_TRUE(IsOpen("PopupBoxHeroPassBuyInfo"_popup));
    PressBack();
    // The first article is the premium ticket; the last one, used in another test, sells points.
    Touch(Shown<ShopFormScrollView>()->item.front()->purchaseBtn);
    Press("OkBtn");
    Settle();
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(31705)));
    Pass(4);
    Collect();
    EXPECT_FALSE(IsShown("ShopAlarm"));

    Press("HeroPassToggle");
    EXPECT_FALSE(IsShown("LockObj"));
    // The ticket also opens levels whose free reward was taken long ago, so the premium line
    // starts at level 1.
    Touch(Level(1)->receiveSpecialBtn2);
    Collect();
    Press("AllGetBtn");
    Collect();
    EXPECT_EQ(Claimed(FirstHeroPass), std::pair(7, 7));
    EXPECT_FALSE(IsShown("HeroPassRewardAlarm"));
    // Empties the record, so the check below sees only what the next press sends. With nothing
    // left to claim it must send nothing.
    TakeRequests();
    Press("AllGetBtn");
    ExpectMessage();
    EXPECT_THAT(TakeRequests(), ElementsAre());
    ExpectStoreMatchesAccount();
}

TEST_F(HeroPass, PointsAreSoldUntilTheLastLevelIsReached)
{
    const auto last = BMResource::GetHeroPass2MaxClearPoint(BMUserInfo::GetHeroPass2Season(FirstHeroPass), FirstHeroPass);
    // One point short of the last level the sale is still open; at exactly that number it closes.
    for (const std::int32_t points : {last - 1, last}) {
        // The points change on the server only, so a new login is needed before the client can
        // show them.
        OnServer([points] { Server::Holding(HeroPassEventPoint)->Value1 = points; });
        Session().LogInAnew();
        Settle();
        OpenFromHub("Pass");
        Press("HeroLockBuyPass");
        EXPECT_EQ(Shown<ShopFormScrollView>()->item.back()->purchaseBtn->IsUsable(), points < last);
    }
}

TEST_F(HeroPass, MissionsAreClaimedOrBoughtOffOnceAndCountWhatThePlayerDoes)
{
    OpenFromHub("Pass");
    Press("DayMissionToggle");
    // A copy of the list, so an index keeps meaning the same row even if a claim changes the order
    // on screen.
    const auto rows = Shown<PassMissionList>()->item;
    const auto diamonds = BMUserInfo::GetResourceValue(TotalCash);
    Touch(rows.at(0)->receiveBtn);
    Collect();
    EXPECT_TRUE(rows.at(0)->completeObj->IsShown());
    EXPECT_FALSE(IsShown("DayMissionAlarm"));

    servers.DelayReplies(1);
    for (int press = 0; press < 2; ++press) {
        // The second press comes after 0.4 while the reply is held back for 1, so the first
        // purchase is still unanswered.
        rows.at(2)->itemReceiveBtn->Press();
        Pass(0.4);
    }
    servers.DelayReplies(0);
    Pass(1);
    Collect();
    // No refusal means that the second press was held back by the client. The server did not have
    // to turn it down.
    EXPECT_EQ(TakeRefusal(), 0);
    EXPECT_EQ(BMUserInfo::GetResourceValue(TotalCash), diamonds - 20);
    EXPECT_THAT(ShownTexts(), Contains("840"));

    constexpr std::int32_t SpendGold = 8002;
    // The gold is spent on the server, which counts it towards the mission; the client learns of
    // it through the refresh.
    OnServer([] { Server::Pay(Gold, -1, 5000); });
    Refresh();
    EXPECT_TRUE(BMMission::CheckClearMission(SpendGold));
    // Both the progress and the mark of a claimed reward belong to one day and fall away with it.
    Advance(TimeSpan::FromDays(1));
    EXPECT_FALSE(BMMission::CheckClearMission(SpendGold));
    EXPECT_FALSE(BMUserInfo::GetMission(8001)->IsReceived);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroPass, ANewSeasonBeginsAtNothingAndOpensWeekByWeek)
{
    ReachNextSeason();
    EXPECT_EQ(Claimed(FirstHeroPass), std::pair(0, 0));
    EXPECT_EQ(Held(HeroPassEventPoint), 0);

    OpenFromHub("Pass");
    Press("WeekMissionToggle");
    Press("Week2");
    // The second week is still closed, so the press earns a message and the choice must stay on
    // the first.
    ExpectMessage();
    EXPECT_TRUE(Scene::Root().FindBelow("Week1")->Get<Toggle>()->IsOn());
    EXPECT_FALSE(Scene::Root().FindBelow("Week2")->Get<Toggle>()->IsOn());
    EXPECT_EQ(Shown<PassMissionList>()->item.size(), 4u);

    Advance(TimeSpan::FromDays(7));
    EXPECT_EQ(BMResource::GetHeroPassMissionWeekGroup(), 2);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroPass, APassThatEndsWhileItIsOpenSellsNothingMore)
{
    OpenFromHub("Pass");
    Press("ShopToggle");
    const DateTime now = BMUserInfo::GetTime(), end = BMEvent::GetHeroPass2EndTime(FirstHeroPass);
    // Moves the client's clock alone, to the very moment of the end, which already counts as over.
    BMUserInfo::SetCurrentTime(end);
    // Slightly more than a second, to give the open popup time to notice.
    Pass(1.1);
    EXPECT_FALSE(Shown<ShopFormScrollView>());

    // The clock goes back so that the second pass can be opened while it still sells.
    BMUserInfo::SetCurrentTime(now);
    OpenFromHub("Pass2");
    EXPECT_TRUE(Shown<ShopFormScrollViewItem>());
    BMUserInfo::SetCurrentTime(end);
    Pass(1.1);
    EXPECT_FALSE(Shown<ShopFormScrollViewItem>());
    EXPECT_FALSE(Level(5)->Object()->FindBelow("PointBuyBtn")->IsShown());
}

TEST_F(HeroPass, AReconnectionAfterItsEndTurnsTheOpenPassToTheNextSeason)
{
    OpenFromHub("Pass");
    EXPECT_TRUE(Level(3)->receiveNormalBtn->IsShown());
    // The end is read from the client's data and captured, since the distance to it is measured by
    // the server's own clock. The client hears of the new season only through the login that
    // follows.
    servers.Run(
        [end = BMEvent::GetHeroPass2EndTime(FirstHeroPass)] { Server::Advance(end - Server::Now() + TimeSpan::FromMinutes(1)); });
    Session().LogInAnew();
    Settle();
    // The popup must stay open and turn to the new season, with a countdown that runs again
    // instead of resting at zero.
    EXPECT_TRUE(IsOpen("PopupBoxHeroPass"_popup));
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("0d 00:00:00")));
}

TEST_F(HeroPass, TheSecondPassFollowsClaimedMissionsAndBoughtPoints)
{
    OpenFromHub("Pass2");
    EXPECT_EQ(Shown<PassTrack>()->scrollRect->ContentPosition().x, -110);
    Press("MissionsTab");
    Press("Line1/Second");
    Collect();
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"930", "400/750 points"}));
    Press("RewardsTab");

    // 170 points are lacking: four lots of 50.
    const auto diamonds = BMUserInfo::GetResourceValue(TotalCash);
    // Every level has a button of this name, so it is looked up beneath level 7.
    Touch(Level(7)->Object()->FindBelow("PointBuyBtn")->Get<Button>());
    Press("PopupBoxBuyHeroPass2Point/BuyBtn");
    Collect();
    // Three lots would bring 930 to 1080, still 20 short of the 1100 needed. The fourth makes
    // 1130, and the four cost 40 each.
    EXPECT_EQ(Held(HeroPassEventPoint, Summit), 1130);
    EXPECT_EQ(BMUserInfo::GetResourceValue(TotalCash), diamonds - 160);
    EXPECT_TRUE(Level(8)->Object()->FindBelow("PointBuyBtn")->IsShown());

    Press("PremiumBtn");
    Press("OkBtn");
    Collect();
    Press("AllReceiveBtn");
    Collect();
    EXPECT_EQ(Claimed(Summit), std::pair(7, 7));
    EXPECT_FALSE(Shown<ShopFormScrollViewItem>());

    // The last tab holds the other pass, whose claims are counted apart from those of Summit.
    Scene::Root().FindBelow("TabLayout")->Children().back()->Get<Toggle>()->Press();
    Settle();
    Touch(Level(1)->receiveNormalBtn);
    Collect();
    EXPECT_EQ(Claimed(Grove), std::pair(1, 0));
    Press("HelpUI");
    EXPECT_TRUE(IsOpen("PopupBoxHelpContentHeroPass2"_popup));

    RestartBoth();
    EXPECT_EQ(Claimed(Summit), std::pair(7, 7));
    ExpectStoreMatchesAccount();
}

} // namespace
