/*
 * Plays the guild's buffs through their rows and popups: starting one, raising its level, letting
 * it run out, and being refused. The fixture opens the guild from the hub and turns to the buffs,
 * so each test starts at the list. Payment comes out of the guild's Donation, and tests compare it
 * with what it was before. Changes made on the server alone, delayed replies and cut links set the
 * client's record apart from the server's, to see that the two come together again.
 */
#include "base/enums/modes/contents_type.h"
#include "base/records/all.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "server/notices.h"
#include "support/mode_test.h"

using BMUserInfo::GetBuyGuildBuff;
using BMUserInfo::GetGuildTopLevelBuff;
using testing::Contains;
using testing::Not;

namespace {

constexpr std::int32_t Whetstones = 9001, Rations = 9002; // the guild has the first, and doesn't have the second

class GuildBuffs : public ModeTest {
protected:
    GuildBuffs()
    {
        Go(SceneType::EMenu);
        Press("GuildButton");
        Press("GuildBuffToggle");
    }

    // The row of a kind, by its place in the table.
    static std::string Row(std::int32_t kind)
    {
        // The row is found at the index its kind has in the table and is then renamed, so that a
        // path such as Kind9001/BuyBtn means one row only. It relies on rows and table having the
        // same order. A kind that isn't in the table gives the index past its end, where at()
        // throws.
        const auto kinds = BMGuild::guildBuffInfo();
        const auto place = std::ranges::find(kinds, kind, [](const auto& entry) { return entry->passiveID; }) - kinds.begin();
        const auto rows = Scene::Root().FindBelow("GuildBuffObj")->FindBelow("Content")->Children();
        rows.at(static_cast<std::size_t>(place))->name = fmt::format("Kind{}", kind);
        return fmt::format("Kind{}", kind);
    }

    // Whichever button of the row opens the popup, the one that pays is called BuyBtn. The notice
    // that follows is waited out, or it would lie over the next press. After a refusal there is
    // none and the wait ends at once.
    void Order(std::int32_t kind, const std::string& button)
    {
        Press(Row(kind) + "/" + button);
        Press("BuyBtn");
        PlayUntil([] { return !IsOpen("PopupboxPush"_popup); });
    }

    static std::int64_t Funds() { return BMUserInfo::State().GuildInfo->Donation; }
};

TEST_F(GuildBuffs, OneThatBeganWhileThePlayerWasAwayFightsAlong)
{
    Go(SceneType::EMenu);
    OnServer([] {
        // Set on the server without a notice, so the client can learn of it only by logging in
        // anew.
        FindBy(Server::OwnGuild()->vecBuff, &BRGuildBuff::PassiveID, Whetstones)->DurationTime = Server::Now().AddHours(1);
    });
    Session().LogInAnew();
    Settle();
    EXPECT_TRUE(GetBuyGuildBuff(Whetstones));
}

TEST_F(GuildBuffs, AManagerStartsAndRaisesThemOutOfTheTreasury)
{
    BMUserInfo::SetContents(ContentsType::Dungeon, 1);
    EXPECT_THAT(BMGuild::GetBuyBuff(), Not(Contains(Whetstones)));
    const auto funds = Funds();
    Order(Whetstones, "BuyBtn");
    EXPECT_EQ(Funds(), funds - 100);
    EXPECT_TRUE(GetBuyGuildBuff(Whetstones));
    EXPECT_THAT(BMGuild::GetBuyBuff(), Contains(Whetstones));
    EXPECT_THAT(ShownTexts(), Contains("11h 59m"));
    ExpectStoreMatchesAccount();

    Order(Whetstones, "EnhanceBtn");
    // The start cost 100 and the raise 400, which makes 500 together.
    EXPECT_EQ(Funds(), funds - 500);
    EXPECT_EQ(GetGuildTopLevelBuff(Whetstones)->BuffUID, 12);
    EXPECT_TRUE(GetBuyGuildBuff(Whetstones)) << "it goes on";
    EXPECT_FALSE(Scene::Root().FindBelow(Row(Whetstones))->FindBelow("EnhanceBtn")->IsShown()) << "at the last level";

    // What the guild doesn't own can't be started, and the popup says so. Raising it gives the
    // first level, 21, but doesn't set it running.
    Press(Row(Rations) + "/BuyBtn");
    EXPECT_TRUE(IsShown("NotOwnedText"));
    PressBack();
    Order(Rations, "EnhanceBtn");
    EXPECT_EQ(GetGuildTopLevelBuff(Rations)->BuffUID, 21);
    EXPECT_FALSE(GetBuyGuildBuff(Rations));
    ExpectStoreMatchesAccount();

    // Just under twelve hours were left after the start, so thirteen outlast them.
    Advance(TimeSpan::FromHours(13));
    EXPECT_FALSE(GetBuyGuildBuff(Whetstones));
}

TEST_F(GuildBuffs, NoLevelIsPaidForAtAPriceThatWasNotShown)
{
    Press(Row(Rations) + "/EnhanceBtn");
    ASSERT_TRUE(IsOpen("PopupboxGuildBuffEnhance"_popup));
    OnServer([] {
        const auto guild = Server::OwnGuild();
        // Another manager's raise to the first level. The open popup offers that same level, so it
        // has to close when the notice arrives.
        guild->vecBuff.push_back(Ref<BRGuildBuff>::Of({.BuffUID = 21, .PassiveID = Rations}));
        Server::Tell(Server::AccountID()).GuildInfoUpdateNot(Server::PublicRecord(*guild));
    });
    Pass(0.5);
    EXPECT_FALSE(IsOpen("PopupboxGuildBuffEnhance"_popup)) << "another manager has raised it";

    const auto funds = Funds();
    const std::string raise = Row(Whetstones) + "/EnhanceBtn";
    Press(raise);
    // The reply takes two seconds. The first tap pays, the second tries the row half a second
    // later, and the check comes after one second, with the old level still on the row.
    servers.DelayReplies(2);
    for (const auto& name : {std::string("BuyBtn"), raise}) {
        EXPECT_TRUE(SimulatedInput::TapNamed(name));
        Pass(0.5);
    }
    EXPECT_FALSE(IsOpen("PopupboxGuildBuffEnhance"_popup)) << "the row still shows the level before";
    servers.DelayReplies(0);
    Settle();
    // Just one raise of 400 has been paid for.
    EXPECT_EQ(Funds(), funds - 400);
    PlayUntil([] { return !IsOpen("PopupboxPush"_popup); });

    // A reply that is lost may have been paid for. The guild's record comes with the new login.
    Press(Row(Rations) + "/EnhanceBtn");
    servers.DelayReplies(1000);
    EXPECT_TRUE(SimulatedInput::TapNamed("BuyBtn"));
    // Long enough for the request to reach the server, while its reply is held back until the link
    // is cut. The delay is lifted before the new login, which would otherwise wait as well.
    Pass(0.1);
    servers.CutLinks();
    servers.DelayReplies(0);
    Pass(10);
    Settle();
    EXPECT_EQ(GetGuildTopLevelBuff(Rations)->BuffUID, 22);
    ExpectStoreMatchesAccount();
}

TEST_F(GuildBuffs, OthersAndAnEmptyTreasuryBuyNone)
{
    BMUserInfo::State().GuildMember->MemberState = ToInt(BRGuildMember::EMEMBER_STATE::GUILD_MEMBER);
    Press(Row(Whetstones) + "/BuyBtn");
    EXPECT_FALSE(Scene::Root().FindBelow("PopupboxBuyGuildbuff")->FindBelow("BuyBtn")->Get<Button>()->IsUsable());
    Press("Close");

    BMUserInfo::State().GuildMember->MemberState = ToInt(BRGuildMember::EMEMBER_STATE::GUILD_MASTER);
    // One less than the price of 100. The client isn't told, so it still lets the order go out and
    // the server has to refuse it.
    OnServer([] { Server::OwnGuild()->Donation = 99; });
    Order(Whetstones, "BuyBtn");
    EXPECT_NE(TakeRefusal(), 0);
    EXPECT_FALSE(GetBuyGuildBuff(Whetstones));
    OnServer([] { EXPECT_EQ(Server::OwnGuild()->Donation, 99); });
}

} // namespace
