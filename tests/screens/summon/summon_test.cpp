/*
 * Plays the summon screen from the menu to the dealt cards, against a sample server whose replies
 * can be held back, refused or cut off. A test usually enters, picks a cube, confirms, sits
 * through the opening and then checks cards, balances or requests. Openings and replies take game
 * time, so the seconds that a test passes decide whether its next press falls before or after
 * them. Enter empties the list of requests, so the lists expected later hold just what was sent
 * since.
 */
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/summons.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/units.h"
#include "data/rules/summons/summons.h"
#include "engine/platform/services/stand_in.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/admob.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/heroes.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/summons.h"
#include "sample/server/core/handler.h"
#include "sample/server/examples/examples.h"
#include "sample/server/game/summon_odds.h"
#include "screens/summon/gacha_npc_ui.h"
#include "tests/support/game_test.h"

namespace {

using enum ResourceType;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// The number is also part of a button's name: Cube2 is the festival, Cube3 the wishing cube. The
// base cube has a button of its own, BtnBaseCube.
constexpr std::int32_t BaseCube = 1;
constexpr std::int32_t Festival = 2;
constexpr std::int32_t Wishing = 3;
constexpr double LongestOpening = 6.3;
constexpr double CardsDealt = 4.3;

class Summon : public GameTest {
protected:
    void Enter()
    {
        Go(SceneType::EMenu);
        ClosePopups();
        Press("SummonBtn");
        // A failed ASSERT ends just this helper; the test that called it goes on.
        ASSERT_EQ(BMScene::CurrentScene(), SceneType::EDimensionGacha);
        TakeRequests();
    }

    // New heroes step forward one after the other.
    void ClosePopups()
    {
        // Back would leave the scene once no popup is open, so the count is asked before each
        // press. The limit of twelve ends the loop when a popup does not close.
        for (int left = 12; left > 0 && BMPopupBox::GetCountActivePopupbox() > 0; --left)
            PressBack();
    }

    void SitThroughOpening()
    {
        Pass(LongestOpening);
        ClosePopups();
        Pass(CardsDealt);
    }

    static std::size_t CardsShown()
    {
        // The projection gives an object's name if it has a child called Face, and an empty name
        // otherwise, so other objects that are called Card are not counted.
        return std::ranges::count(Scene::Root().Tree(SceneObject::Search::ShownOnly), "Card",
                                  [](SceneObject* object) { return object->Find("Face") ? object->name : ""; });
    }
};

TEST_F(Summon, TheBaseCubeOpensForFreeThenForItsWaitAndAtItsLimitForAWholeOne)
{
    // Three summons are on the day's count already. The three joins below raise it to 4, 5 and 6,
    // and the sixth is past the limit of 5, so it goes through another popup.
    Arrange([] { BMUserInfo::GetGachaLimitInfo(BaseCube)->SummonsCount = 3; });
    Enter();
    const auto diamonds = Held(TotalCash);
    Press("BtnBaseCube");
    Press("GachaSummonBtn");
    SitThroughOpening();
    EXPECT_EQ(CardsShown(), 3u);
    EXPECT_EQ(Held(TotalCash), diamonds);

    PressBack();
    Press("GachaSummonBtn");
    EXPECT_EQ(CardsShown(), 3u) << "a waiting cube shows what it gave";
    Press("GachaTimeReduceBtn");
    Press("CountDownBtn");
    Press("CountUpBtn");
    // The second OkBtn falls into the two seconds before the reply. It must not pay again: 80
    // diamonds are gone afterwards, not 160, and the list of requests holds one reduction.
    servers.DelayReplies(2);
    Press("OkBtn");
    Press("OkBtn");
    Pass(2);
    Settle();
    ClosePopups();
    EXPECT_EQ(Held(TotalCash), diamonds - 80);

    Press("GachaSummonBtn");
    SitThroughOpening();
    Press("GachaTimeReduceBtn");
    ASSERT_TRUE(IsOpen("PopupboxDimensionTimeOverGacha"_popup));
    Press("OkBtn");
    SitThroughOpening();
    EXPECT_EQ(CardsShown(), 3u);
    EXPECT_EQ(Held(TotalCash), diamonds - 160);
    EXPECT_EQ(BMUserInfo::GetSummonsToday(BaseCube), 6);
    EXPECT_THAT(TakeRequests(), ElementsAre("JoinDimensionGachaReq", "DimensionGachaReduceMinuteReq", "JoinDimensionGachaReq",
                                            "JoinDimensionGachaReq"));
    ExpectStoreMatchesAccount();

    PressBack();
    EXPECT_THAT(ShownTexts(), Contains("Today 6/5"));
    Advance(TimeSpan::FromDays(1));
    EXPECT_THAT(ShownTexts(), Contains("Today 0/5"));
}

TEST_F(Summon, TenCostTicketsThenDiamondsAndNothingLeadsAwayWhileTheCubeOpens)
{
    Enter();
    const auto tickets = Held(GachaEventTicket);
    const auto diamonds = Held(TotalCash);
    Press("EquipmentTab");
    Press("HeroesTab");
    Press("Cube2");
    Press("GachaCubeResetBtn10");
    Press("Yes");
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDimensionGacha);
    EXPECT_FALSE(IsShown("TabUI") || IsShown("OpenQuickMenu"));
    SitThroughOpening();
    EXPECT_TRUE(IsShown("OpenQuickMenu"));
    EXPECT_EQ(CardsShown(), 10u);
    EXPECT_EQ(Held(GachaEventTicket), tickets - 10);

    // Without tickets the single summon falls back to diamonds. The balance is changed on the
    // server, so Refresh has to bring it to the client before the press.
    OnServer([] { Server::Holding(GachaEventTicket)->Value1 = 0; });
    Refresh();
    Press("GachaCubeResetBtn1_10");
    Press("Yes");
    servers.CutLinks();
    SitThroughOpening();
    EXPECT_EQ(CardsShown(), 3u);
    EXPECT_EQ(Held(TotalCash), diamonds - 150);
    Press("GachaSummon/Strip/Done");
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);
    ExpectStoreMatchesAccount();
    RestartBoth();
    EXPECT_EQ(BMUserInfo::GetSummonsToday(Festival), 11);
}

TEST_F(Summon, ALateReplyAllowsNoSecondPurchaseAndBringsItsTabBack)
{
    Enter();
    Press("Cube2");
    Press("GachaCubeResetBtn10");
    // Three taps with 0.6 seconds after each make 1.8, and 2.5 more make 4.3. So the taps all come
    // before the reply at 4 seconds, and the tab is checked after it.
    servers.DelayReplies(4);
    for (const auto name : {"Yes", "GachaCubeResetBtn10", "EquipmentTab"}) {
        EXPECT_TRUE(SimulatedInput::TapNamed(name)) << name;
        Pass(0.6);
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << name;
    }
    Pass(2.5);
    EXPECT_TRUE(IsShown("TabHero"));
    SitThroughOpening();
    EXPECT_EQ(CardsShown(), 10u);
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, WhatALostReplyHasBroughtIsThereAfterTheNextLogin)
{
    // The request goes out under a delay of 1000 seconds and the link is cut before the reply can
    // come: the server has done its part and the client knows nothing of it. With the delay back
    // at 0, the next login can bring the result within the ten seconds.
    const auto loseReplyTo = [this](std::string_view yes) {
        servers.DelayReplies(1000);
        Press(yes);
        servers.CutLinks();
        servers.DelayReplies(0);
        Pass(10);
    };
    Enter();
    Press("BtnBaseCube");
    loseReplyTo("GachaSummonBtn");
    EXPECT_THAT(ShownTexts(), Contains(testing::StartsWith("Free cube in 07:59:")));

    Press("Cube2");
    Press("GachaCubeResetBtn10");
    Press("Yes");
    SitThroughOpening();
    Press("GachaCubeResetBtn1_10");
    loseReplyTo("Yes");
    EXPECT_EQ(CardsShown(), 3u);
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, OnlyThePlainOpeningCanBeSkippedAndEachEndsOnce)
{
    using enum GachaNPCUI::ESTATE;
    Enter();
    Press("BtnBaseCube");
    const auto keeper = Scene::Root().GetBelow<GachaNPCUI>();
    int ends = 0;
    keeper->OnComplete().Subscribe(&lifetime, [&] { ++ends; });
    // Skip is called twice to show that the plain opening still ends once. The two special ones
    // ignore it: no end after 6 seconds, one after 7.
    for (const auto opening : {GACHA_NORMAL, GACHA_SPECIAL, GACHA_SPECIAL_SPECIAL}) {
        ends = 0;
        keeper->SetState(opening);
        keeper->Skip();
        keeper->Skip();
        Pass(6);
        EXPECT_EQ(ends, opening == GACHA_NORMAL ? 1 : 0);
        Pass(1);
        EXPECT_EQ(ends, 1);
        EXPECT_FALSE(keeper->blockObj->IsOn());
    }
}

TEST_F(Summon, AnothersJoinAndARefusedDrawOpenNothing)
{
    Enter();
    SendSummonsQuery();
    Settle();
    EXPECT_TRUE(IsShown("TabUI"));
    // The refusal's code has a value that could pass for a rareness, so an opening would start if
    // the code were read as a result.
    RefuseNext("SelectGachaInstantSummonReq", 2);
    Press("GachaSummonBtn");
    EXPECT_TRUE(IsShown("TabUI")) << "the code 2 is no rareness";
}

TEST_F(Summon, WhoLeavesDuringAnOpeningKeepsItsGiftsUntilTheWaitRunsOutBeforeHisEyes)
{
    Enter();
    Press("BtnBaseCube");
    Press("GachaSummonBtn");
    // Enter goes back to the menu while the cube still opens. Afterwards the three cards are there
    // without another opening, as the gifts came with the join.
    Enter();
    ExpectStoreMatchesAccount();
    Press("BtnBaseCube");
    Press("GachaSummonBtn");
    EXPECT_EQ(CardsShown(), 3u);

    Advance(TimeSpan::FromHours(8));
    Settle();
    EXPECT_THAT(ShownTexts(), Contains("This summon has come to its end."));
    ClosePopups();
    EXPECT_EQ(CardsShown(), 0u);
}

TEST_F(Summon, TheFestivalsFreeTenAreFreeOnceAndACubeWhoseEventEndsSellsNothing)
{
    Enter();
    Press("Cube3");
    Press("GachaSummonBtn");
    Press("Content/Origin");
    Press("SelectBtn");
    Press("GachaResetBtn");
    // The clock jumps on the server while the confirmation is open: the client still offers a cube
    // whose event is over there, and the purchase must be refused.
    OnServer([] { Server::Advance(TimeSpan::FromDays(6)); });
    const auto tickets = Held(GachaEventTicket);
    Press("Yes");
    EXPECT_NE(TakeRefusal(), 0);
    ClosePopups();

    Advance(TimeSpan::FromDays(11));
    Enter();
    Press("Cube2");
    Press("GachaCubeResetBtn10");
    // The first ten cost nothing and the second ten cost 10 tickets. The refused purchase above
    // must have cost none either, or the first comparison would fail.
    for (const int paid : {0, 10}) {
        Press("Yes");
        SitThroughOpening();
        EXPECT_EQ(Held(GachaEventTicket), tickets - paid);
        Press("GachaCubeResetBtn10_10");
    }
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, ASelectSummonIsDrawnAgainAndTakenOnce)
{
    Enter();
    const auto heroes = BMUserInfo::GetUnitList().size();
    Press("GachaSummonBtn");
    SitThroughOpening();
    EXPECT_EQ(CardsShown(), 5u);
    EXPECT_FALSE(IsShown("ShopTab"));
    Press("SelectGachaSummon");
    // For one second the client has asked for a new draw and does not know it yet, so neither
    // keeping nor drawing again may open a popup.
    servers.DelayReplies(1);
    Press("Yes");
    for (const auto name : {"SelectGachaReward", "SelectGachaSummon"}) {
        Press(name);
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << "he would keep, or give up, companions whom he has never seen";
    }
    Pass(1);
    SitThroughOpening();
    EXPECT_EQ(BMUserInfo::GetUnitList().size(), heroes);

    Session().LogInAnew();
    Settle();
    EXPECT_EQ(CardsShown(), 5u) << "a lost link costs him no draw";
    Press("SelectGachaReward");
    servers.DelayReplies(2);
    Press("OkBtn");
    PressBack();
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << "nothing to give up any more";
    Pass(2);
    Settle();
    ClosePopups();
    EXPECT_FALSE(IsShown("Cube101"));
    EXPECT_TRUE(IsShown("ShopTab"));
    EXPECT_TRUE(Scene::Root().FindBelow(fmt::format("Cube{}", Wishing))->Get<Toggle>()->IsOn());
    GameServer::SelectGachaRewardReq(101);
    Settle();
    EXPECT_NE(TakeRefusal(), 0);
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, TheWishingCubeAsksForItsHeroAndGivesHisPieces)
{
    Enter();
    Press("Cube3");
    Press("GachaSummonBtn");
    Press("Content/Origin");
    RefuseNext("SelectGachaChoiceCubeSummonHeroReq");
    Press("SelectBtn");
    PressBack();
    Press("SelectBtn");
    const std::int32_t hero = BMUserInfo::GetChoiceCubeSummonUnitID(Wishing);
    ASSERT_NE(hero, -1);

    const auto pieces = Held(UnitPieces, hero);
    Press("GachaSummonBtn");
    SitThroughOpening();
    EXPECT_EQ(Held(UnitPieces, hero), pieces + 5);
    EXPECT_THAT(ShownTexts(), Contains("Summons left: 39/40"));
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, FullRelayPointsBuyTheChosenHero)
{
    Enter();
    const auto tickets = Held(GachaEventTicket);
    const auto summons = BMUserInfo::GetCollectionTypeAllValue(CollectionType::GachaOpenCount);
    Press("Cube2");
    Press("Terms/Gauge/HeroSelectBtn");
    Press("UnitLayout/Origin");
    Press("SelectBtn");
    Press("Yes");
    ClosePopups();
    EXPECT_TRUE(BMUserInfo::CheckUnitFromID(16) || BMUserInfo::CheckUnitFromID(59));
    EXPECT_EQ(Held(GachaEventTicket), tickets - 1);
    EXPECT_EQ(BMUserInfo::GetCollectionTypeAllValue(CollectionType::GachaOpenCount), summons + 1);
    EXPECT_THAT(ShownTexts(), Contains("0/100"));
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, TheServerDrawsByTheOddsThatTheNoticeShows)
{
    OnServer([] {
        // While the count is at zero, each draw must bring a hero whom the account lacks. Drawing
        // does not raise the count by itself, so all fifty are first draws; Count then ends that
        // state for the statistics below.
        for (int i = 0; i < 50; ++i)
            EXPECT_FALSE(BMUserInfo::CheckUnitFromID(Server::DrawSummon(false, false)->Type2)) << "the first brings somebody new";
        Server::Count(CollectionType::GachaOpenCount, BaseCube);
    });

    constexpr int Draws = 4000;
    for (const auto [isEvent, isPaid] : {std::pair(false, false), {false, true}, {true, false}, {true, true}}) {
        std::map<std::pair<std::int32_t, std::int64_t>, int> drawn;
        OnServer([&] {
            for (int i = 0; i < Draws; ++i) {
                const auto result = Server::DrawSummon(isEvent, isPaid);
                // Heroes are counted by their ID with -1 as the amount, materials under the ID -1
                // by their amount, which is how a line of the notice is looked up below.
                ++drawn[{result->Type2, result->Type2 == -1 ? result->Value1 : -1}];
            }
        });

        std::vector<Rows<GachaRatioNotice>> free, paid;
        BMResource::GetGachaRatioNoticeRatio(free, paid, isEvent);
        const auto& column = isPaid ? paid : free;
        double total = 0;
        // Group 0 is the summary: its line group - 1 holds the sum of that group's ratios.
        for (std::size_t group = 1; group < column.size(); ++group) {
            double ofClass = 0;
            for (const auto& line : column[group]) {
                const double expected = Draws * line->Ratio / 100;
                // The spread of such a count is about its root, and 4.5 times that leaves room for
                // chance. At 0.55% 22 of 4000 draws are expected, give or take 4.5 * 4.69 = 21.1.
                // A line that was never drawn counts as 0, because the map adds the missing key.
                EXPECT_NEAR((drawn[{line->UnitID, line->PremiumUnitMaterialCount}]), expected, 4.5 * std::sqrt(expected));
                ofClass += line->Ratio;
            }
            EXPECT_NEAR(column.front().at(group - 1)->Ratio, ofClass, 0.001) << "the summary";
            total += ofClass;
        }
        EXPECT_NEAR(total, 100, 0.001);
    }

    Enter();
    Press("Cube2");
    Press("RatioBtn");
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"0.55%", "6.1%", "70%", "Avelune"}));
}

TEST_F(Summon, EquipmentIsPaidOnceOpenedCubeByCubeAndOfferedAgain)
{
    Enter();
    const auto diamonds = Held(TotalCash);
    Press("EquipmentTab");
    Press("Summon10Btn");
    Press("Yes");
    Pass(LongestOpening);
    Press("OpenBtn");
    Press("OpenAllBtn");
    Pass(2);
    Press("Buttons/Summon10Btn");
    EXPECT_EQ(Held(TotalCash), diamonds - 900);
    ExpectStoreMatchesAccount();

    OnServer([] { Server::Pay(TotalCash, -1, Held(TotalCash)); });
    // The first Yes confirms a summon that can no longer be paid, the second accepts the way to
    // the shop.
    Press("Yes");
    Press("Yes");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EStore) << "who can't pay is led to the shop";
}

TEST_F(Summon, AWayToAShopThatIsCancelledLeadsNowhere)
{
    Enter();
    BMPopupBox::ShowPopupBox(Examples::Of("PopupboxMoveShopScene"_popup).front().argument());
    Settle();
    servers.DelayReplies(2);
    // The popup is closed after 0.5 seconds and the reply comes at 2. By 3.5 seconds it has
    // arrived, and it must not change the scene any more.
    Named("OkBtn")->Get<Button>()->Press();
    Pass(0.5);
    BMPopupBox::CloseFrontPopupBox();
    Pass(3);
    Settle();
    EXPECT_THAT(TakeRequests(), ElementsAre("GetLimitedShopInfoReq"));
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDimensionGacha);
}

TEST_F(Summon, WhoeverLeavesBeforeTheReplyIsToldWhatHeHasWon)
{
    for (const auto& [tab, summon] : {std::pair("Cube2", "GachaCubeResetBtn10"), {"EquipmentTab", "Summon10Btn"}}) {
        Enter();
        Press(tab);
        Press(summon);
        servers.DelayReplies(3);
        Press("Yes");
        Go(SceneType::EUnitList);
        Pass(3);
        EXPECT_TRUE(IsOpen("PopupboxGetReward"_popup)) << tab;
    }
}

TEST_F(Summon, AnAccessoryThatFindsNoRoomIsShownAndWaitsInTheMail)
{
    Arrange([] { Server::Holding(Accessory_Inven_Max)->Value1 = 0; });
    Enter();
    Press("EquipmentTab");
    Press("Summon10Btn");
    Press("Yes");
    Pass(LongestOpening);
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetString(8740)));
    Pass(3);
    Press("OpenAllBtn");
    Pass(3);
    ExpectStoreMatchesAccount();
}

TEST_F(Summon, AWatchedVideoIsWorthADrawEvenAfterARefusal)
{
    constexpr auto Video = AdvertisingType::AdvertisingType_Gacha;
    StandIn::For(Service::RewardedAds).outcome = ServiceOutcome::Success;
    BMAdmob::Start();
    Enter();
    Press("EquipmentTab");
    ASSERT_TRUE(PassUntil([] { return BMAdmob::IsLoaded(Video); }));
    const auto pressVideo = [this] {
        Press("BtnAd");
        Settle();
        Settle();
    };
    pressVideo();
    ASSERT_TRUE(PassUntil([] { return BMAdmob::IsRewardAcceptable(Video) && !IsShown("TouchBlocker"); }));

    // The refusal must leave the reward in place, so that the next press can claim it. After that
    // one draw the label reads 2/3: the refused claim has used nothing up.
    RefuseNext("AdvertisingRewardReq");
    pressVideo();
    ClosePopups();
    pressVideo();
    Pass(LongestOpening);
    EXPECT_FALSE(BMAdmob::IsRewardAcceptable(Video));
    Press("CloseBtn2");
    EXPECT_THAT(ShownTexts(), Contains("2/3"));
    ExpectStoreMatchesAccount();

    // But not two, if nobody hears of the first.
    for (const bool isLost : {false, true}) {
        pressVideo();
        ASSERT_TRUE(PassUntil([] { return BMAdmob::IsRewardAcceptable(Video); }));
        // The first press watches, the second claims. Leaving within the three seconds must use
        // the reward up whether the reply still comes or the link is cut, or one video could be
        // claimed twice.
        servers.DelayReplies(3);
        pressVideo();
        if (isLost)
            servers.CutLinks();
        Go(SceneType::EMenu);
        Pass(10);
        EXPECT_FALSE(BMAdmob::IsRewardAcceptable(Video)) << isLost;
        Enter();
        Press("EquipmentTab");
    }
}

TEST_F(Summon, APremiumHeroIsMadeOnceFromItsMaterials)
{
    Arrange([] { Server::Holding(PremiumUnitCommonMaterial)->Value1 = 400; });
    Enter();
    Press("ShopTab");
    Press("PremiumBtn");
    Press("Content/Origin");
    TakeRequests();
    // The three presses all come before the reply at 4 seconds, the last after about 2.2, and only
    // one request may go out: 400 - 100 = 300 is the price of a single hero.
    servers.DelayReplies(4);
    Press("SummonBtn");
    Press("SummonBtn");
    Pass(2.2);
    Press("SummonBtn");
    Pass(2);
    Settle();
    ClosePopups();
    EXPECT_THAT(TakeRequests(), ElementsAre("CreatePremiumUnitReq"));
    EXPECT_EQ(Held(PremiumUnitCommonMaterial), 100);
    EXPECT_THAT(ShownTexts(), Contains(testing::HasSubstr("is with you already, and comes as")));

    Press("SummonBtn");
    Pass(2);
    EXPECT_THAT(TakeRequests(), IsEmpty());
    ExpectStoreMatchesAccount();

    ClosePopups();
    PressBack();
    EXPECT_FALSE(IsShown("SelectObj"));
    PressBack();
    EXPECT_TRUE(IsShown("PremiumBtn")) << "the way back is the shop's tab";
}

TEST_F(Summon, APremiumHeroIsTheOneWhoWasAskedForThoughThePlayerLooksOn)
{
    Arrange([] { Server::Holding(PremiumUnitCommonMaterial)->Value1 = 400; });
    Enter();
    Press("ShopTab");
    Press("PremiumBtn");
    const auto lookAt = [](std::string_view name) {
        const auto labels = Scene::Root().GetAllBelow<Label>(SceneObject::Search::ShownOnly);
        const auto title = std::ranges::find(labels, name, [](const auto& label) { return label->Text(); });
        return title != labels.end() && SimulatedInput::Tap((*title)->Object()->GetAbove<Button>()->Object());
    };
    EXPECT_TRUE(lookAt("Durgan")); // whom alone the veteran lacks
    Pass(0.5);
    Press("SummonBtn");
    PressBack();
    EXPECT_TRUE(lookAt("Nerida"));
    Pass(3);
    // Nerida is on screen when the answer comes. The words show that Durgan was made, the one hero
    // who is new to this player.
    EXPECT_THAT(ShownTexts(), Contains("A new hero!"));
}

TEST_F(Summon, BusyHeroesComeLastAndTheFirstFreeOneIsReported)
{
    Go(SceneType::EMenu);
    ClosePopups();
    const auto heroes = BMUserInfo::GetUnitList();
    const auto choice = Ref<PBUnitSelect>::Make();
    choice->descID = 1287;
    // The busy ones are heroes 0 and 2. Hero 0 is listed and drops behind hero 1, so the first
    // card is hero 1; hero 2 is not in unitList at all.
    choice->unitList = {heroes[0], heroes[1]};
    choice->filterUnit = {heroes[0], heroes[2]};
    std::vector<std::int64_t> picked;
    choice->OnSelectUnit.Subscribe(&lifetime, [&](const Ref<BRUnitInfo>& hero) { picked.push_back(hero->UID); });
    BMPopupBox::ShowPopupBox(choice);
    Settle();
    Press("ScrollView/Content/Card");
    EXPECT_THAT(picked, ElementsAre(heroes[1]->UID));
}

} // namespace
