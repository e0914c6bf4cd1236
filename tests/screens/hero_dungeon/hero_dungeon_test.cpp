/*
 * Plays the dungeons of single heroes through the real screens and a sample server, by button
 * presses, and checks messages, tickets and stored account alike. The fixture's helpers enter
 * either at a stage's page or straight at the team scene, and they read what the client shows at
 * that moment, so a scene must be open before its list, team or party is asked for. Each test
 * starts from the veteran's wins, and several expectations rest on which stages that account has
 * won and when. Dungeon numbers join hero and stage: 10143 is stage 3 of hero 14.
 */
#include "base/enums/modes/party_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "battle/units/base_play_unit.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/scene/template.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dungeons.h"
#include "sample/server/core/handler.h"
#include "screens/hero_dungeon/hero_dungeon_select_scroll_view.h"
#include "screens/hero_dungeon/hero_dungeon_stage_item.h"
#include "support/mode_test.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/team_launch_scene.h"

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

constexpr std::int32_t Aldric = 1, Maelis = 14;

// The veteran has won Aldric's first stage, and two each of Maelis and Nerida; the first of Maelis today.
class HeroDungeon : public ModeTest {
protected:
    static std::int64_t Tickets() { return BMUserInfo::GetResourceValue(ResourceType::HeroDungeonTicket); }
    static Link<HeroDungeonSelectScrollView> List() { return Scene::Root().GetBelow<HeroDungeonSelectScrollView>(); }
    static Link<TeamLaunchScene> Team() { return Scene::Root().GetBelow<TeamLaunchScene>(); }

    // Gives hero IDs in slot order and skips empty slots, so a gap shows only as a missing ID and
    // not as a placeholder.
    static std::vector<std::int32_t> Party()
    {
        std::vector<std::int32_t> ids;
        for (const auto& slot : Team()->Slots())
            if (const auto hero = Team()->HeroOf(*slot))
                ids.push_back(hero->ID);
        return ids;
    }

    // Leaves only that stage's page open.
    void OpenPage(std::int32_t hero, std::int32_t stage)
    {
        // Passing through the menu leaves a dungeon that is still open, so a loop can call this
        // for one hero after another.
        Go(SceneType::EMenu);
        Go(Ref<SAHeroDungeon>::Make(hero));
        // Stage numbers start at 1, so stage 0 matches no page and leaves them all closed.
        for (const auto& page : List()->item)
            page->SetFold(page->stageInfoSc->Stage_index == stage);
        Settle();
    }

    // Enters the team scene without touching the stage's page, so whatever that page would check
    // or refuse plays no part.
    void OpenTeam(std::int32_t dungeonID)
    {
        Go(Ref<SAStage>::Make(SceneType::EHeroDungeonTeamSetting, ContentsType::Hero, dungeonID));
    }

    void ExpectMessage(const std::string& text)
    {
        // A substring is enough, so the case tables can hold just the telling words. The back key
        // then clears the message, which would otherwise lie over the next press.
        EXPECT_THAT(ShownTexts(), Contains(testing::HasSubstr(text)));
        PressBack();
    }

    // Set while the fixture is constructed, after the base class but before SetUp and the test
    // body, so the account must be loaded by the base's constructor.
    const std::int64_t ticketsBefore = Tickets();
};

TEST_F(HeroDungeon, AStageIsWonByPressesAndTheWayBackLeadsThroughItsChapter)
{
    Go(SceneType::EMenu);
    Go(SceneType::EWorldScene);
    // Each press needs the screen that the one before it opened, so the order is the path a player
    // takes from the world map to the battle.
    for (const auto* button : {"HeroDungeonBtn", "Chapter0", "Content/Origin", "PlayBtn", "AutoOff", "GameStartBtn"})
        Press(button);
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Victory"));
    EXPECT_EQ(Tickets(), ticketsBefore - 1);
    ExpectStoreMatchesAccount();

    PressBack();
    ASSERT_EQ(BMScene::CurrentScene(), SceneType::EHeroDungeon);
    // Index 2 is the third stage. The battle just won was stage 2, so the way back opens the page
    // that follows it.
    EXPECT_TRUE(List()->item[2]->IsFold());
    Press("ShopBtn");
    EXPECT_THAT(ShownTexts(), Contains("Aldric’s Piece"));
    PressBack();
    // The first press of the back key leaves the shop, the second leaves the chapter for the
    // choice of heroes.
    PressBack();
    EXPECT_TRUE(IsOpen("PopupBoxSelectHeroDungeon"_popup));

    // After the restart, today's win can only come from what was stored.
    RestartBoth();
    EXPECT_TRUE(BMUserInfo::CheckClearHeroDungeonToday(10012));
}

TEST_F(HeroDungeon, AStageThatCannotBePlayedTellsWhy)
{
    // Each row breaks a different rule: Aldric has not won stage 2, which comes before stage 3;
    // hero 3 has no win that could be skipped; Maelis has already won her first stage today.
    const struct {
        std::int32_t hero, stage;
        const char *button, *message;
    } cases[] = {{Aldric, 3, "PlayBtn", "condition isn’t met"},
                 {3, 1, "SkipBtn", "Win this battle yourself"},
                 {Maelis, 1, "PlayBtn", "Come back tomorrow"}};
    for (const auto& [hero, stage, button, message] : cases) {
        OpenPage(hero, stage);
        Press(button);
        ExpectMessage(message);
        // Pages are counted from 0 and stages from 1. A refused skip must not leave its switch on.
        EXPECT_FALSE(List()->item[stage - 1]->skipBtn->IsOn());
    }
}

TEST_F(HeroDungeon, ASkipClearsOnceADayAndARefusedOneCanBeTriedAgain)
{
    OpenPage(Aldric, 1);
    // This stage was won on an earlier day, so the button offers a skip in place of a battle.
    Press("PlayBtn");
    RefuseNext("HeroDungeonEndReq");
    Press("OkBtn");
    // Closes the refusal alone. The skip popup has to stay beneath it, as the next press uses its
    // button again.
    PressBack();
    ASSERT_EQ(BMScene::CurrentScene(), SceneType::EHeroDungeon);
    Press("OkBtn");
    EXPECT_FALSE(IsOpen("PopupboxHeroDungeonSkip"_popup));
    EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup));
    EXPECT_THAT(ShownTexts(), Contains("Today 0/1"));
    // Two requests went out, but the refused one must not cost a ticket.
    EXPECT_EQ(Tickets(), ticketsBefore - 1);
    ExpectStoreMatchesAccount();

    // The server holds the limits itself.
    for (const auto& [stage, error] :
         {std::pair(10011, BMError::Error_ClearedDungeon), {10012, BMError::Error_HeroDungeonNotYetClear}}) {
        // Sent without the screen, whose buttons would stop both. 10011 was cleared a moment ago
        // and 10012 has never been won, so each request meets its own error.
        GameServer::HeroDungeonEndReq(stage, 3, false, "");
        Settle();
        EXPECT_EQ(TakeRefusal(), ToInt(error));
    }
    Advance(TimeSpan::FromDays(1));
    EXPECT_FALSE(BMUserInfo::CheckClearHeroDungeonToday(10011));
}

TEST_F(HeroDungeon, ASkipWithoutATicketOffersOne)
{
    // Takes the exact balance, so a ticket held at the end must have been bought.
    Arrange([] { Server::Pay(ResourceType::HeroDungeonTicket, -1, Tickets()); });
    OpenPage(Aldric, 1);
    Press("PlayBtn");
    EXPECT_FALSE(IsOpen("PopupboxHeroDungeonSkip"_popup));
    Press("Yes");
    Press("BuyBtn");
    EXPECT_GT(Tickets(), 0);
}

TEST_F(HeroDungeon, AfterANightAsleepTheDaysPlayIsOnOfferAgain)
{
    OpenPage(Maelis, 1);
    EXPECT_THAT(ShownTexts(), Contains("Today 0/1"));
    // The day passes on the servers alone. The reconnection has to bring the news to the client
    // and redraw the page, which is never reopened here.
    servers.Run([] { Server::Advance(TimeSpan::FromDays(1)); });
    Session().ConnectCenterServer();
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("Today 1/1"));
}

TEST_F(HeroDungeon, AnOpenedPageIsBroughtIntoView)
{
    OpenPage(Aldric, 1);
    Press("TitleObj");
    EXPECT_GT(List()->scrollRect->ContentPosition().y, 0);
    // Compares the same corner of page and list, so the opened page ends level with the list's
    // edge, to within one unit.
    EXPECT_NEAR(List()->item[1]->Object()->transform.WorldCorners()[0].y, List()->Object()->transform.WorldCorners()[0].y, 1);
    List()->FitPageInView(1);
    EXPECT_NEAR(List()->scrollRect->ContentPosition().y, 0, 1);
}

TEST_F(HeroDungeon, TheCardShowsItsConditionsAndLeadsToTheTeam)
{
    // With stage 0 all the list's own pages are closed, so their buttons don't compete with those
    // of the card.
    OpenPage(Aldric, 0);
    const auto card = Template::Parse(R"({"template": "scenes/herodungeon:HeroDungeonStageItem"})", "card")
                          ->Instantiate(List()->Object()->Parent())
                          ->Get<HeroDungeonStageItem>();
    // The data has to be in place before Init, which fills the card from it.
    card->stageInfoSc = BMContents::GetDungeonData(10012);
    card->Init();
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("This tale’s hero must be level 10 and have 2 stars"));
    Press("StartBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EHeroDungeonTeamSetting);
}

TEST_F(HeroDungeon, TheTalesHeroTakesTheFirstPlaceAndStays)
{
    OpenTeam(10143);
    EXPECT_THAT(Party(), ElementsAre(Maelis, Aldric, 10, 2));
    // Pressing a filled place would normally empty it; the hero of the tale is the exception.
    Press("Front1");
    EXPECT_THAT(Party(), Contains(Maelis));
}

TEST_F(HeroDungeon, APartyWithAGapStaysAndItsHeroCanStillBePlaced)
{
    // The saved party has to exist before the team scene opens and reads it. The scene must show
    // it as saved and not slip Maelis into it.
    BMUserInfo::AddParty(Ref<BRPartyInfo>::Of({ToInt(PartyType::HeroDungeon3), ToInt(EUnitPosition::EBack_2)}), false);
    OpenTeam(10143);
    EXPECT_THAT(Party(), Not(Contains(Maelis)));
    Press("GameStartBtn");
    ExpectMessage("team needs");
    // The client itself turns the incomplete team away, so no request may leave it.
    EXPECT_EQ(TakeCountOf("HeroDungeonStartReq"), 0);

    // The first tap places her. The second must not take her out again, as it would with an
    // ordinary hero.
    for (int tap = 0; tap < 2; ++tap) {
        Team()->OnChangeUnit(BMUserInfo::GetUnitInfoFromID(Maelis)->UID);
        EXPECT_THAT(Party(), Contains(Maelis));
    }
}

TEST_F(HeroDungeon, OnlyTheBonusesOfHeroesInThePartyCountAndGivingUpCostsNothing)
{
    OpenTeam(10143);
    EXPECT_EQ(Named("UnitBonusBuffRoot")->GetAllBelow<UnitProfile>().size(), 2u);
    Press("UnitBonusBuff");
    EXPECT_THAT(ShownTexts(), Contains("All allies: HP +5%."));
    Press("UnitBonusBuff");
    EXPECT_THAT(ShownTexts(), Not(Contains("All allies: HP +5%.")));

    Press("GameStartBtn");
    PlayToControl();
    // Passives 9001 and 9002 belong to the two bonus heroes in the party, 9003 to one who is
    // absent. An exact count also catches a bonus given twice, and enemies must have none.
    for (const auto& unit : BattleScene()->battle->unitList)
        for (const auto& [passive, isEarned] : {std::pair(9001, true), {9002, true}, {9003, false}})
            EXPECT_EQ(std::ranges::count(unit->bonusPassive, passive), isEarned && unit->IsAlly() ? 1 : 0) << passive;
    GiveUp();
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    EXPECT_FALSE(IsShown("RetryBtn"));
    // Only a win is paid for, so a battle given up leaves the balance as it was.
    EXPECT_EQ(Tickets(), ticketsBefore);
    ExpectStoreMatchesAccount();
}

TEST_F(HeroDungeon, AnEndWhoseReplyIsLostIsPaidOnceEvenOverMidnight)
{
    OpenTeam(10591);
    Press("AutoOff");
    Press("GameStartBtn");
    // Held back before the battle ends, so the server handles the end request while the client
    // hears nothing of it.
    servers.DelayReplies(1000);
    std::ptrdiff_t ends = 0;
    // TakeCountOf empties its count with every call, so the sum is kept here and stays above zero
    // once the request is seen.
    PlayUntil([&] { return (ends += TakeCountOf("HeroDungeonEndReq")) > 0; });
    OnServer([] { Server::Advance(TimeSpan::FromDays(1)); });
    // The cut loses the held reply. Lifting the delay afterwards lets the new connection be
    // answered, and the client has to settle the same battle again.
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    // One win stood before this battle, so 2 means it was counted once; a second payment would
    // make 3. It belongs to the day before midnight, so the new day is still free.
    EXPECT_EQ(BMUserInfo::GetCollectionValue(CollectionType::HeroDungeonClearCount, 10591), 2);
    EXPECT_FALSE(BMUserInfo::CheckClearHeroDungeonToday(10591));
}

} // namespace
