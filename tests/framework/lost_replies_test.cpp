/*
 * Plays through requests that the server carries out while their reply is lost, and checks after
 * the new login that the screen shows the new state. Each test brings the game to the point just
 * before the request, some by changing the player's records on the server first.
 * PressAndLoseTheReply then sends the request and cuts the link, and the test looks at which
 * popups, buttons or texts are left.
 */
#include "base/enums/modes/contents_type.h"
#include "base/records/dungeons/br_dimension_gap_info.h"
#include "base/records/dungeons/br_heart_heater_info.h"
#include "base/records/dungeons/br_heart_heater_route.h"
#include "data/player/battles/heart_heater.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/hero_dungeon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "sample/server/examples/examples.h"
#include "screens/alien/alien_boss_scroll_view_item.h"
#include "support/game_test.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::Not;

namespace {

// The server has acted, but its reply went down with the link. After the new login nothing may be offered a second time.
class LostReplies : public GameTest {
protected:
    // The order matters: the reply is held back first, half a second lets the server act on the
    // request, and only then are the links cut.
    void PressAndLoseTheReply(std::string_view name)
    {
        servers.DelayReplies(1000);
        ASSERT_TRUE(SimulatedInput::TapNamed(name));
        Pass(0.5);
        servers.CutLinks();
        // Back to prompt replies before time goes on, or the answers to the new login would be
        // held back as well.
        servers.DelayReplies(0);
        Pass(10);
        Settle();
        EXPECT_EQ(TakeRefusal(), 0);
    }

    void EnterExpedition()
    {
        Go(SceneType::EWorldScene);
        Press("RoguelikeBtn");
    }
};

TEST_F(LostReplies, TheExpeditionKnowsThatItHasBegun)
{
    // Emptied on the server before the screen is entered, so that the expedition has yet to begin.
    OnServer([] { *Server::Own<BRHeartHeaterInfo>() = {}; });
    EnterExpedition();
    PressAndLoseTheReply("SelectStoryGroupBtn");
    EXPECT_TRUE(IsShown("JoinBtn"));
}

TEST_F(LostReplies, ASpringThatHasGrantedItsWishCloses)
{
    std::int32_t spring = -1;
    OnServer([&] {
        auto& run = *Server::Own<BRHeartHeaterInfo>();
        const auto isSpring = [](const auto& point) { return point->PointType == ToInt(HeartHeaterMapType::Recurrection); };
        // Puts the player on the first spring of the route and keeps its number for the button's
        // name. The result of the search is used unchecked, so the sample's route must contain a
        // spring.
        spring = run.pointIndex = (*std::ranges::find_if(run.vecPointRoute, isSpring))->PointIndex;
    });
    EnterExpedition();
    Press("JoinBtn");
    Pass(1);
    Press(fmt::format("Point{}", spring));
    Press("ConfirmHealBtn");
    PressAndLoseTheReply("Yes");
    EXPECT_FALSE(IsOpen("PopupBoxHeartHeaterResurrection"_popup));
}

TEST_F(LostReplies, TheGapGoesOnWithTheGroupThatWasChosen)
{
    OnServer([] { *Server::Own<BRDimensionGapInfo>() = {}; });
    Go(SceneType::EMenu);
    Doors doors;
    doors.ToDimensionGap();
    Settle();
    // Picks the last group in the list, and the game must go on to the stages without asking for a
    // group again.
    SimulatedInput::Tap(Scene::Root().FindBelow("PopupboxDimensionGapGroupSelect")->FindBelow("Content")->Children().back());
    Settle();
    Press("OkBtn");
    PressAndLoseTheReply("Yes");
    EXPECT_FALSE(IsOpen("PopupboxDimensionGapGroupSelect"_popup));
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDimentionGapStageSelect);
}

TEST_F(LostReplies, AnAlienBossIsClaimedOnce)
{
    Go(SceneType::EDungeonList);
    Press("AilienBossBtn");
    // Makes sure the boss waits to be claimed; otherwise the check at the end would pass without
    // proving anything.
    ASSERT_THAT(ShownTexts(), Contains("Defeated"));
    Scene::Root().GetBelow<AlienBossScrollViewItem>()->Object()->Get<Button>()->Press();
    Settle();
    PressAndLoseTheReply("RewardBtn");
    EXPECT_THAT(ShownTexts(), Not(Contains("Defeated")));
}

TEST_F(LostReplies, ASkipIsNotOfferedAgain)
{
    Go(SceneType::EMenu);
    for (const auto& [popup, button] :
         {std::pair("PopupboxHeroDungeonSkip"_popup, "OkBtn"), {"PopupBoxGuildRaidAutoPlay"_popup, "SkipBtn"}}) {
        // Each popup opens with the argument of its first example, so both need at least one.
        BMPopupBox::ShowPopupBoxAs(popup, Examples::Of(popup).front().argument());
        Settle();
        PressAndLoseTheReply(button);
        EXPECT_FALSE(IsOpen(popup)) << button;
        // Clears away rewards that may be showing before the next popup opens.
        CloseRewards();
    }
}

} // namespace
