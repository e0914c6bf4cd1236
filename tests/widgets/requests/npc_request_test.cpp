/*
 * The request panel is played through as a player would: heroes are chosen, sent, skipped or
 * collected by presses, and the account's requests, diamonds and resources are compared with what
 * the panel promised. OpenPanel has to run before anything is touched, FillSlots before a request
 * can be accepted, and Collect after a claim or a skip. Several tests finish by comparing the
 * store with the account.
 */
#include "data/player/offers/npc_requests.h"
#include "data/player/possessions/resources.h"
#include "sample/server/core/handler.h"
#include "support/piece_test.h"
#include "widgets/heroes/unit_profile_scroll_view.h"
#include "widgets/requests/npc_request_tab_button.h"
#include "widgets/requests/npc_request_ui.h"
#include "widgets/requests/request_unit_select.h"

using BMUserInfo::GetRequest;
using testing::Contains;
using enum BRRequestInfo::STATE;
using enum ResourceType;

namespace {

constexpr std::int32_t Keeper = 1, Shopkeeper = 2, Merchant = 3;

class NpcRequest : public PieceTest {
protected:
    using PieceTest::PieceTest;

    void OpenPanel()
    {
        Go(SceneType::EDimensionGacha);
        Press("SimpleUI");
        ASSERT_TRUE(Shown<NPCRequestUI>());
    }

    void Collect()
    {
        Settle();
        Press("Collect");
    }

    // The hero list is looked up anew for each slot, because touching the slot is what brings it
    // up. Its first card is taken every time, and the tests count on three heroes being chosen in
    // the end.
    void FillSlots()
    {
        for (const auto& slot : Shown<NPCRequestUI>()->heroSelect->GetAllBelow<RequestUnitSelect>()) {
            Touch(slot);
            Touch(Shown<UnitProfileScrollView>()->item.front());
        }
    }

    static std::int64_t Diamonds() { return BMUserInfo::GetResourceValue(TotalCash); }
};

TEST_F(NpcRequest, HeroesAreSentAndThePayIsCollectedWhenTheTimeIsUp)
{
    OpenPanel();
    // With empty slots the press has to end in a message. The same button accepts the request once
    // the slots are filled.
    Press("AcceptReuqestBtn");
    ExpectMessage();
    FillSlots();
    Press("AcceptReuqestBtn");
    EXPECT_EQ(GetRequest(Keeper)->GetRequestState(), INPROGRESS);
    EXPECT_EQ(GetRequest(Keeper)->vecUnitUID.size(), 3u);

    const auto& others = Shown<NPCRequestUI>()->tabVirad->imgAlarm;
    EXPECT_FALSE(others->IsOn());
    // Just over six hours is enough for the request accepted here and for the shopkeeper's, which
    // was already running; the alarm on his tab must therefore go from off to on.
    Advance(TimeSpan::FromMinutes(361));
    Pass(1);
    EXPECT_TRUE(others->IsOn()) << "the shopkeeper's heroes are back too";
    const auto dust = Held(LvUpMet);
    Press("CompleteRequestBtn");
    Collect();
    EXPECT_EQ(Held(LvUpMet), dust + 600);
    EXPECT_EQ(GetRequest(Keeper)->GetRequestState(), PREPARE) << "the next has been fetched";
    EXPECT_THAT(ShownTexts(), Contains("Keeper 1/3"));

    PressBack();
    EXPECT_FALSE(Shown<NPCRequestUI>());
    ExpectStoreMatchesAccount();
}

TEST_F(NpcRequest, ChosenHeroesStayChosenAfterANewLogin)
{
    OpenPanel();
    FillSlots();
    // Nothing has been accepted yet at this point, so the three heroes sent below can come only
    // from the choice made before the login.
    Session().LogInAnew();
    Settle();
    Press("AcceptReuqestBtn");
    EXPECT_EQ(GetRequest(Keeper)->vecUnitUID.size(), 3u);
}

TEST_F(NpcRequest, ADoubleTapOnAHeroPressesNothingBelowHim)
{
    OpenPanel();
    Touch(Shown<RequestUnitSelect>());
    const Vec2 hero = SimulatedInput::CenterOf(Shown<UnitProfileScrollView>()->item.front()->Object());
    // The taps are 0.15 seconds apart on one point that lies both on the hero and on a tab
    // beneath. If the second tap fell through once the hero was taken, SceneType would change.
    for (int tap = 0; tap < 2; ++tap) {
        SimulatedInput::Tap(hero + Vec2{0, 30}); // where the next tab lies
        Pass(0.15);
    }
    Settle();
    EXPECT_EQ(Shown<NPCRequestUI>()->SceneType, NPCRequestUI::ESceneType::DIMENSION_GACHA);
}

TEST_F(NpcRequest, SwappingAndSkippingCostWhatTheyShow)
{
    OpenPanel();
    const auto diamonds = Diamonds();
    const std::int32_t first = GetRequest(Keeper)->RequestID;
    Press("ChangeRequestBtn");
    Press("Yes");
    EXPECT_NE(GetRequest(Keeper)->RequestID, first);
    EXPECT_EQ(Diamonds(), diamonds - 10);

    Press("TabVirad");
    EXPECT_THAT(ShownTexts(), Contains("80")) << "74 minutes are left";
    Press("SkipRequestBtn");
    Press("Yes");
    Collect();
    // The swap cost 10 and the skip 80, which makes 90 since the panel was opened.
    EXPECT_EQ(Diamonds(), diamonds - 90);
    EXPECT_EQ(GetRequest(Shopkeeper)->GetRequestState(), PREPARE);
    ExpectStoreMatchesAccount();
}

TEST_F(NpcRequest, AQuestionIsAboutTheRequestThatItWasAskedFor)
{
    OpenPanel();
    FillSlots();
    Press("AcceptReuqestBtn");
    PressBack();
    Press("BtnBaseCube");
    const auto diamonds = Diamonds();
    // With the replies held back, the four presses are made before their answers have all come in.
    // The question is asked on the shopkeeper's tab, and the panel turns away from him before Yes
    // is pressed.
    servers.DelayReplies(4);
    for (const auto name : {"GachaSummonBtn", "SimpleUI", "TabVirad", "SkipRequestBtn"})
        Press(name);
    Pass(4); // the cube opens, and the panel turns to its keeper
    Press("Yes");
    Settle();
    // The price is the shopkeeper's 80, and the keeper's request must go on although his tab is
    // the one in front by then.
    EXPECT_EQ(Diamonds(), diamonds - 80);
    EXPECT_EQ(GetRequest(Keeper)->GetRequestState(), INPROGRESS);
}

TEST_F(NpcRequest, ARefusedClaimLeavesThePanelAndTheLastRequestEndsTheDay)
{
    // The merchant's count is set to 0 on the server, so no further request follows the one
    // claimed here.
    Arrange([] { Server::Holding(RequestCount, Merchant)->Value1 = 0; });
    OpenPanel();
    Press("TabFrog");
    RefuseNext("GetRequestRewardReq");
    Press("CompleteRequestBtn");
    ExpectMessage();
    // The refusal closes the panel, which is why it is opened again before the second attempt.
    EXPECT_FALSE(Shown<NPCRequestUI>());

    Press("SimpleUI");
    Press("TabFrog");
    Press("CompleteRequestBtn");
    Collect();
    EXPECT_TRUE(Shown<NPCRequestUI>()->allRequestCompleted->IsShown());
    // Going to another tab and back asks for the merchant's tab afresh; with nothing left there, a
    // message must answer.
    Press("TabZudor");
    Press("TabFrog");
    ExpectMessage();

    Advance(TimeSpan::FromDays(1));
    Settle();
    EXPECT_TRUE(GetRequest(Merchant)) << "the new day's comes by itself";
}

class NewPlayersRequest : public NpcRequest {
protected:
    NewPlayersRequest() : NpcRequest(PlayerKind::New) {}
};

TEST_F(NewPlayersRequest, TheDoorFetchesAllThreeRequestsOnce)
{
    OpenPanel();
    // One call has to bring the requests of all three, not one call for each.
    EXPECT_EQ(std::ranges::count(TakeRequests(), "GetRequestReq"), 1);
    EXPECT_TRUE(GetRequest(Keeper) && GetRequest(Shopkeeper) && GetRequest(Merchant));
    ExpectStoreMatchesAccount();
}

} // namespace
