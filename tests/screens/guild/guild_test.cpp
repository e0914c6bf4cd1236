/*
 * Walks through the guild hall as a member would: donations, missions, the shop, support between
 * members, and the ways to the raid and the war. The fixture enters from the hub and checks that
 * the hall has opened. Most steps press a button by name, close the popups that come of it and
 * compare resources and the guild's record with their values before. Server jobs play what others
 * do to the player, such as taking his rank or expelling him, and refusals or cut links check that
 * the screen finds its way back.
 */
#include "base/record_lists.h"
#include "base/records/guild/br_guild_shop_goods_script.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/guild_hall.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "server/notices.h"
#include "support/game_test.h"

using testing::Contains;
using testing::HasSubstr;
using enum ResourceType;
using enum SceneType;

namespace {

class GuildHall : public GameTest {
protected:
    GuildHall()
    {
        Go(EMenu);
        Press("GuildButton");
        EXPECT_EQ(BMScene::CurrentScene(), EGuildMain);
    }

    // Read from the store at each call, so that a test sees the record as it is after the last
    // reply.
    static const BRGuild& Guild() { return *BMUserInfo::State().GuildInfo; }

    // In the order of the screen, with those that can't be pressed.
    static std::vector<Link<Button>> ShownButtons(std::string_view name)
    {
        // Several rows have buttons of the same name, so a name alone doesn't tell which one is
        // meant.
        auto buttons = Scene::Root().GetAllBelow<Button>(SceneObject::Search::ShownOnly);
        std::erase_if(buttons, [&](const auto& button) { return button->Object()->name != name; });
        return buttons;
    }

    void PressAndClose(std::string_view name)
    {
        Press(name);
        // A second lets the reply come and open its notices, so that they are closed with the rest
        // and don't cover the next button.
        Pass(1);
        BMPopupBox::CloseAllPopupBox();
        Settle();
    }
};

TEST_F(GuildHall, DonationsFeedTheGuildThreeTimesADay)
{
    const std::int64_t dust = Held(LvUpMet), funds = Guild().Donation;
    const std::int32_t exp = Guild().Contribution, cost = 500;
    for (int i = 0; i < 3; ++i) {
        Press("GuildDonationBtn");
        PressAndClose("DonationBtn");
    }
    // Three donations take 3 * 500 = 1500 and add 60 to the guild's Contribution.
    EXPECT_EQ(Held(LvUpMet), dust - 3 * cost);
    EXPECT_GT(Guild().Donation, funds);
    EXPECT_EQ(Guild().Contribution, exp + 60);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("3/3")));

    // The fourth press must not open the donation popup. What it opens instead is closed without a
    // look at its text.
    Press("GuildDonationBtn");
    EXPECT_FALSE(IsOpen("PopupBoxGuildDonation"_popup));
    BMPopupBox::CloseAllPopupBox();
    ExpectStoreMatchesAccount();

    OnServer([] {
        const auto guild = Server::OwnGuild();
        // The count has to outlast the membership: taken out and let in again as a plain member,
        // the player still has 3. The client isn't told of either step, so the restart brings it
        // the new record.
        Server::RemoveMember(guild, Server::AccountID());
        const auto again = Server::AddMember(guild, Server::AccountID(), Server::GuildRank::GUILD_MEMBER);
        EXPECT_EQ(BMUserInfo::GetGuildDonationCount(*again), 3) << "leaving gives no second day";
    });
    RestartBoth();
    ExpectStoreMatchesAccount();
    Advance(TimeSpan::FromDays(1));
    // Goes round by the hub so that the hall is opened anew and its count is written for the new
    // day.
    Go(EMenu);
    Press("GuildButton");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("0/3"))) << "yesterday's donations don't count today";
}

TEST_F(GuildHall, MissionsAreClaimedAndOpenOnTheDailyOnes)
{
    Press("GuildMissionToggle");
    const std::int64_t coins = Held(GuildCoin);
    PressAndClose("ReceiveBtn");
    EXPECT_GT(Held(GuildCoin), coins);
    EXPECT_THAT(ShownTexts(), Contains("1/4"));

    // The weekly page is left open while the player turns to the hall, so the missions have to go
    // back to the daily ones by themselves.
    Press("WeeklyMissionToggle");
    Press("GuildAgitToggle");
    Press("GuildMissionToggle");
    EXPECT_TRUE(Scene::Root().FindBelow("DailyMissionToggle")->Get<Toggle>()->IsOn());
    ExpectStoreMatchesAccount();
}

TEST_F(GuildHall, TheShopSellsUpToItsLimitsAndGrowsWithItsLevel)
{
    Press("GuildShopToggle");
    const std::int64_t coins = Held(GuildCoin), dust = Held(LvUpMet);
    for (int i = 0; i < 2; ++i) {
        Press("BuyBtn");
        PressAndClose("Buttons/Yes");
    }
    Press("BuyBtn");
    // The third purchase meets two lost links. The first is cut while the question is open, and
    // the answer must still buy after the new login. The second is cut after the answer, with the
    // reply held back; the purchase must then count once, which makes 3 * 40 = 120 coins for 3 *
    // 500 = 1500 dust.
    servers.CutLinks();
    Pass(10); // the question outlives the row that asked it
    servers.DelayReplies(1000);
    Press("Buttons/Yes");
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    EXPECT_EQ(Held(GuildCoin), coins - 3 * 40);
    EXPECT_EQ(Held(LvUpMet), dust + 3 * 500);
    // Three were bought, which is the limit, so the first row stays in view but can't be pressed.
    EXPECT_FALSE(ShownButtons("BuyBtn").front()->IsUsable());

    const auto later = FindBy(BMUserInfo::GetGuildShopList(3), &BRGuildShopGoodsScript::OpenGuildshopLevel, 3);
    // Sent directly, because it is the server's own check of the shop's level that is meant here.
    GameServer::BuyGuildShopGoodsReq(later->GoodsUID);
    Settle();
    EXPECT_NE(TakeRefusal(), 0) << "goods of a higher level";
    BMPopupBox::CloseAllPopupBox();
    Settle();

    const auto offered = [] { return BMUserInfo::GetGuildShopList(Guild().ShopLevel).size(); };
    const std::size_t goods = offered();
    constexpr std::int64_t Price = 6000;
    // Both sides are set to exactly the price, since no notice carries the change over. The raise
    // must then leave 0, neither refusing the exact sum nor going below it.
    BMUserInfo::State().GuildInfo->Donation = Price;
    OnServer([] { Server::OwnGuild()->Donation = Price; });
    Press("GuildShopLevelUpBtn");
    PressAndClose("LevelUp");
    EXPECT_EQ(Guild().ShopLevel, 3);
    EXPECT_EQ(Guild().Donation, 0);
    EXPECT_GT(offered(), goods);
    Press("GuildShopLevelUpBtn");
    EXPECT_FALSE(IsOpen("PopupBoxGuildShopLevelUp"_popup)) << "that was the last level";
    PressAndClose("Confirm");
    Press("GuildAgitToggle");
    // The label in the hall has to follow what was spent in the shop. It is compared in the
    // grouped form it is written in, where 6000 would read 6,000.
    EXPECT_EQ(Named("GuildResourceCount")->Get<Label>()->Text(), Format("{0:N0}", Guild().Donation));
    ExpectStoreMatchesAccount();
}

TEST_F(GuildHall, MembersSupportEachOther)
{
    Press("GuildMissionToggle");
    // Claims the finished mission first, so that the alarm is off and can only come on again
    // through the support given below.
    PressAndClose("ReceiveBtn");
    EXPECT_FALSE(IsShown("GuildMissionAlarm"));
    // The first request for the board is refused, so its rows can come only from a later one that
    // the board sends by itself.
    RefuseNext("GetGuildResourceRequestListReq");
    Press("GuildResourceTradeToggle");
    BMPopupBox::CloseAllPopupBox();
    BMUserInfo::State().GuildInfo->vecMember.clear(); // as if all had joined since the screen was opened
    Pass(31);                                         // a refusal doesn't keep the board from asking again

    const std::int64_t coins = Held(GuildCoin);
    for (int i = 0; i < 3; ++i) {
        const auto buttons = ShownButtons("SupportBtn");
        // A request that has been answered may stay on the board with a button that can't be
        // pressed, so each round takes the first usable one. The projection turns the link into
        // the Button that IsUsable is called on.
        const auto open = std::ranges::find_if(buttons, &Button::IsUsable, [](const auto& button) -> Button& { return *button; });
        ASSERT_NE(open, buttons.end());
        EXPECT_TRUE(SimulatedInput::Tap((*open)->Object()));
        Settle();
        PressAndClose("SendBtn");
    }
    EXPECT_GT(Held(GuildCoin), coins);
    // The mission's coins were taken before the count began, so both sides hold only what the
    // support brought.
    EXPECT_EQ(Held(GuildExchangeCoinLimit), Held(GuildCoin) - coins);
    EXPECT_EQ(BMUserInfo::GetGuildSupportCount(), 3);
    EXPECT_TRUE(IsShown("GuildMissionAlarm")) << "that was a mission";

    const std::size_t mails = BMUserInfo::State().PostInfo.size();
    Press("RequireBtn");
    Press("Cell");
    // The path is needed because the board has a RequireBtn of its own.
    PressAndClose("PopupboxRequireGuildSupportItem/RequireBtn");
    EXPECT_FALSE(SimulatedInput::TapNamed("RequireBtn")) << "one request a day";
    // The gift is in the server's mail already, and the client sees it after a refresh.
    Refresh();
    EXPECT_EQ(BMUserInfo::State().PostInfo.size(), mails + 1) << "a neighbour gives at once";
    ExpectStoreMatchesAccount();
}

TEST_F(GuildHall, WhoLosesHisRankLosesItsRightsAndWhoIsExpelledReturnsToTheHub)
{
    OnServer([] {
        using namespace Server;
        OwnMembership()->MemberState = ToInt(GuildRank::GUILD_MEMBER);
        // The notice alone has to take the settings button away, without the hall being opened
        // again.
        Tell(AccountID()).GuildMemberInfoUpdateNot(OwnMembership());
    });
    Pass(1);
    EXPECT_FALSE(IsShown("GuildSettingBtn"));

    OnServer([] {
        using namespace Server;
        const auto left = RemoveMember(OwnGuild(), AccountID());
        // The press below follows straight after the notice, so the refusal and the news of the
        // expulsion come close together. Closing whatever popups they bring must leave the player
        // in the hub.
        Tell(AccountID()).GuildMemberInfoDelNot(left);
    });
    Press("GuildShopToggle"); // is refused by now
    Pass(1);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(8955)));
    BMPopupBox::CloseAllPopupBox();
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(GuildHall, ARaidOrWarThatTheServerRefusesOrALostLinkTakesLeadsBackToTheHall)
{
    // Looks at the page and at the toggle, because one could go back without the other.
    const auto expectHall = [] {
        EXPECT_TRUE(IsShown("GuildMainObj"));
        EXPECT_TRUE(Scene::Root().FindBelow("GuildAgitToggle")->Get<Toggle>()->IsOn());
    };
    for (const auto& [toggle, request] :
         {std::pair{"GuildRaidToggle", "CheckGuildRaidInfoReq"}, std::pair{"GuildWarsToggle", "CheckGuildWarsInfoReq"}}) {
        RefuseNext(request);
        Press(toggle);
        BMPopupBox::CloseAllPopupBox();
        Settle();
        expectHall();

        // The second way to fail: the request gets no answer before the link is cut. Replies are
        // quick again before Settle, so that the new login isn't held up too.
        servers.DelayReplies(1000);
        EXPECT_TRUE(SimulatedInput::TapNamed(toggle));
        Pass(0.1);
        servers.CutLinks();
        servers.DelayReplies(0);
        Settle();
        expectHall();
    }
}

} // namespace
