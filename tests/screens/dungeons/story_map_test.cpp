/*
 * Checks how a player moves about the dungeon map and which stars, rewards and locks it shows. The
 * fixture opens the map at a dungeon and reads back the selection, the landscape, the chests and
 * the reward cells, while progress is arranged on the server beforehand. The tests step between
 * stages, chapters, seasons and difficulties, come back from other screens, and claim chests both
 * through the buttons and by direct requests. Several repeat a check after a restart, a refusal or
 * an outage, since the state must hold there too.
 */
#include "base/records/dungeons/br_dungeon_open_enable.h"
#include "data/player/battles/dungeons.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scene_args/dungeons.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/dungeons.h"
#include "sample/server/core/handler.h"
#include "screens/dungeons/star_floor_reward_box.h"
#include "support/game_test.h"
#include "support/running_events.h"
#include "widgets/cells/resource_reward.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using enum StarFloorReward::GetState;

namespace {

// The veteran has cleared the first two chapters, which end with dungeon 10.
class StoryMap : public GameTest {
protected:
    static std::int32_t Selected() { return BMUserInfo::State().SelectDungeon; }

    // The scene is loaded afresh even when the map is already open, so that it reads the new
    // dungeon and any progress arranged since.
    void OpenAt(std::int32_t dungeonID)
    {
        BMUserInfo::SetContents(dungeonID);
        BMScene::LoadScene(Ref<SAStoryMap>::Make(), {.stack = false, .refresh = true});
        Settle();
    }

    void Clear(std::vector<std::int32_t> dungeonIDs)
    {
        Arrange([&] {
            for (const std::int32_t id : dungeonIDs)
                Server::CountUpTo(CollectionType::DungeonClearCount, id, 1);
        });
    }

    // Closes the chapters of one mode from the given one on, by way of a running event.
    static void LockFloorsFrom(ContentsType mode, std::int32_t floor)
    {
        RunEvent(8002, std::to_string(ToInt(mode)), "0", std::to_string(floor));
    }

    // Only chests in sight are listed, in the order of the scene's objects, which the tests take
    // as first to last.
    static std::vector<StarFloorReward::GetState> Chests()
    {
        std::vector<StarFloorReward::GetState> states;
        for (const auto& chest : Scene::Root().GetAllBelow<StarFloorReward>(SceneObject::Search::ShownOnly))
            states.push_back(chest->starState);
        return states;
    }

    static std::vector<std::int32_t> RewardTypes()
    {
        std::vector<std::int32_t> types;
        for (const auto& cell : Named("RewardRoot")->GetAllBelow<ResourceReward>())
            types.push_back(cell->brResourceInfo->Type1);
        return types;
    }

    // Joins the names of all landscapes present: one left over from an earlier step lengthens the
    // text, and none gives an empty one.
    static std::string Landscapes()
    {
        std::string names;
        for (const auto& map : Named("Landscape")->Children())
            names += map->name;
        return names;
    }
};

TEST_F(StoryMap, LeadsFromTheHubPastAChestToTheTeamAndBack)
{
    Go(SceneType::EMenu);
    Press("DungeonButton");
    EXPECT_EQ(Selected(), 11);
    EXPECT_FALSE(IsShown("PrevDungeon1"));
    EXPECT_TRUE(Named("NextDungeon1")->FindBelow("CloseMark")->IsShown());
    EXPECT_EQ(Landscapes(), "map3");

    Press("PrevDungeonBtn");
    EXPECT_EQ(Landscapes(), "map6");
    EXPECT_THAT(ShownTexts(), Contains("13/15"));
    // The chests ask for 5, 10 and 15 stars, so 13 stars earn the first two and not the third.
    EXPECT_THAT(Chests(), ElementsAre(GetAble, GetAble, NoGet));

    const auto gold = BMUserInfo::GetResourceValue(ResourceType::Gold);
    Press("StarFloorReward1");
    PressBack();
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::Gold), gold + 5000);
    EXPECT_THAT(Chests(), ElementsAre(Geted, GetAble, NoGet));
    // An unearned chest answers a press with what it asks for instead of a claim.
    Press("StarFloorReward3");
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("15 stars")));
    PressBack();

    Press("SelectDungeonBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonTeamSetting);
    PressBack();
    EXPECT_EQ(Selected(), 10);
    Press("DungeonDifficultNormal");
    // The first press of Back closes the open list and leaves the map where it is.
    PressBack();
    EXPECT_FALSE(IsShown("DifficultList"));
    Press("WorldMapBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EMenu);

    // After the restart the collected chest can only come from what the server has stored.
    RestartBoth();
    OpenAt(10);
    EXPECT_THAT(Chests(), ElementsAre(Geted, GetAble, NoGet));
    ExpectStoreMatchesAccount();
}

TEST_F(StoryMap, StandsWhereItWasAfterScreensWithStagesOfTheirOwn)
{
    OpenAt(4);
    Press("NextDungeonBtn");
    // Both visits change the current contents, once to another dungeon of the same mode and once
    // to another mode. The map must return to 5, where the step from 4 had left it.
    for (const auto& [content, dungeon] : {std::pair(ContentsType::Dungeon, 1), {ContentsType::BossDungeon, 25001}}) {
        Go(SceneType::EUnitList);
        BMUserInfo::SetContents(content, dungeon);
        PressBack();
        EXPECT_EQ(Selected(), 5);
    }
}

TEST_F(StoryMap, TheStepButtonsOfferOnlyWhatCanBeReached)
{
    Clear({5001, 5002, 5003, 5500, 7001});
    // The badge marks a step to a dungeon not yet cleared: from 2 the next is cleared and has
    // none, from 10 it is 11 and has one. Dungeon 11 offers no step because it is itself
    // uncleared, and 5500 offers none although it is cleared.
    const struct {
        std::int32_t dungeonID;
        bool back, on, badge;
    } cases[] = {{2, true, true, false},   {10, true, true, true},     {11, true, false, false}, {5001, false, true, false},
                 {5003, true, true, true}, {5500, true, false, false}, {7001, false, true, true}};
    for (const auto& [id, back, on, badge] : cases) {
        OpenAt(id);
        EXPECT_EQ(std::tuple(IsShown("PrevDungeonBtn"), IsShown("NextDungeonBtn"), IsShown("NextDungeonBtnAlrams")),
                  std::tuple(back, on, badge))
            << id;
    }
    // Dungeon 10 is cleared and ends the second chapter, so only the closed third chapter can take
    // the button away.
    LockFloorsFrom(ContentsType::Dungeon, 3);
    OpenAt(10);
    EXPECT_FALSE(IsShown("NextDungeonBtn"));
}

TEST_F(StoryMap, AFlagLeadsToItsStageUnlessAnotherMustBeClearedFirst)
{
    OpenAt(7);
    // The flags count from the dungeon selected: two ahead of 7 is 9, and one back from there is
    // 8.
    Press("NextDungeon2");
    EXPECT_EQ(Selected(), 9);
    Press("PrevDungeon1");
    EXPECT_EQ(Selected(), 8);

    OpenAt(11);
    // Dungeon 12 needs 11 cleared, so the flag explains this and the selection stays.
    Press("NextDungeon1");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    PressBack();
    EXPECT_EQ(Selected(), 11);
    Press("OptionViewBtn");
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList) << "the key has closed the chest's information";
}

TEST_F(StoryMap, TheOverviewLeadsToTheFirstStageWhereItIsNotSkipped)
{
    // Without this event, Go on the cleared first stage leads on to the second; with it, the first
    // stage itself is selected.
    RunEvent(6008, "2");
    OpenAt(3);
    BMPopupBox::ShowPopupBox("PopupboxLocalinformation"_popup);
    Pass(1);
    SimulatedInput::Tap(Named("Stages")->Find("Content")->Children().at(0));
    Press("Go");
    EXPECT_EQ(Selected(), 1);
}

TEST_F(StoryMap, TheRewardsAreThoseOfTheFirstClearUntilItIsMade)
{
    OpenAt(500);
    // The second entry, type 16, belongs to the first clear alone and is missing from the list
    // below. Clearing 500 also brings up the choice of season.
    EXPECT_THAT(RewardTypes(), ElementsAre(0, 16, 3, 13, 4));
    EXPECT_FALSE(IsShown("DungeonSeason0Toggle"));
    Clear({500});
    OpenAt(500);
    EXPECT_THAT(RewardTypes(), ElementsAre(0, 3, 13, 4));
    EXPECT_TRUE(IsShown("DungeonSeason0Toggle"));
}

TEST_F(StoryMap, TheSeasonIsChosenOrFollowsAStepAcrossItsEnd)
{
    BRLocalData::Instance().SelectDungeonSeason = 1; // as another account of this device left it
    // The season remembered on the device is not open to this account, so the map has to fall back
    // to a dungeon below 500.
    OpenAt(-1);
    EXPECT_GT(Selected(), 0);
    EXPECT_LT(Selected(), 500);

    Clear({11, 12, 13, 14, 500});
    Go(SceneType::EMenu);
    Press("DungeonButton");
    Pass(1.5);
    Press("Season1Btn");
    EXPECT_EQ(Selected(), 2001);
    Press("StoryRushIcon");
    Pass(1);
    // Dungeon 2001 is the first of three steps to 2003, so a third of the first 150 units is
    // filled.
    EXPECT_NEAR(Named("ProgressBar")->transform.Width(), 150 / 3.0, 0.1) << "a third of the way to 2003";
    PressBack();

    // The step back from 2001 crosses into the season before, and the switch to hard must follow
    // that season rather than the one chosen by button earlier.
    Press("PrevDungeonBtn");
    Press("DungeonDifficultNormal");
    Press("DungeonDifficultHardButton");
    EXPECT_EQ(Selected(), 5002) << "the hard dungeons of the season that is in sight";

    Press("DungeonDifficultHard");
    Press("DungeonSeason0Toggle");
    EXPECT_FALSE(IsShown("DifficultList"));
    Press("DungeonSeason1Button");
    EXPECT_EQ(Selected(), 2001);
    EXPECT_TRUE(IsShown("DungeonDifficultNormal"));
}

TEST_F(StoryMap, AHardDungeonNamesWhatMustBeClearedFirst)
{
    // The condition can be a normal dungeon, as 500 is for 5007, or another hard one, as 5002 is
    // for 5003.
    for (const auto& [hard, missing] : {std::pair(5007, 500), {5003, 5002}}) {
        OpenAt(hard);
        Press("SelectDungeonBtn");
        EXPECT_THAT(ShownTexts(), Contains(fmt::format("Clear {} first.", BMContents::DungeonName(missing))));
    }
}

TEST_F(StoryMap, ADifficultyWithNothingToPlayLeavesTheMapAsItWas)
{
    OpenAt(9);
    // Closing hard from its first chapter leaves no dungeon there to select.
    LockFloorsFrom(ContentsType::HardDungeon, 1);
    OpenAt(9);
    Press("DungeonDifficultNormal");
    Press("DungeonDifficultHardButton");
    // With nothing selected, these buttons must neither leave the map nor change its landscape.
    for (const char* button : {"PrevDungeonBtn", "NextDungeonBtn", "SelectDungeonBtn"})
        Press(button);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EDungeonList);
    EXPECT_EQ(Landscapes(), "map6");
    PressBack();
    Press("DungeonDifficultHard");
    Press("DungeonDifficultNormalButton");
    EXPECT_EQ(Selected(), 9);

    // Left like that, it opens on normal.
    Press("DungeonDifficultNormal");
    Press("DungeonDifficultHardButton");
    BMScene::ReloadScene();
    Settle();
    EXPECT_TRUE(IsShown("DungeonDifficultNormal"));
    EXPECT_NE(Landscapes(), "");

    OpenAt(9);
    // Here the switch to hard is turned down with a message, and dungeon 9 stays selected.
    RunEvent(6008, "55");
    Press("DungeonDifficultNormal");
    Press("DungeonDifficultHardButton");
    EXPECT_EQ(Selected(), 9);
    EXPECT_TRUE(BMPopupBox::CheckPopupBox("PopupboxPush"_popup));
}

TEST_F(StoryMap, AnAlienBossIsShownAgainOnlyRightAfterItsBattle)
{
    // Stands for a battle just fought. Only the first of the two openings may ask for the boss,
    // even though that request is refused, so the note must be cleared before the reply is known.
    BRLocalData::Instance().SelectPrevPlayAlienDungeonAccountID = 10001;
    RefuseNext("AlienDungeonOneInfoReq");
    OpenAt(9);
    OpenAt(9);
    EXPECT_EQ(std::ranges::count(TakeRequests(), "AlienDungeonOneInfoReq"), 1);
}

TEST_F(StoryMap, QuickStepsLeaveOnlyTheNewestLandscape)
{
    OpenAt(6);
    // The buttons are pressed with no time between them, so the landscape of the first step is
    // still being loaded when the second asks for another. The older load must not add its map
    // when it ends.
    Named("PrevDungeonBtn")->Get<Button>()->Press();
    Named("NextDungeonBtn")->Get<Button>()->Press();
    Settle();
    EXPECT_EQ(Landscapes(), "map2");
    EXPECT_FALSE(Named("map1"));
}

TEST_F(StoryMap, ADungeonThatOpensLaterKeepsTheButtonUntilThen)
{
    Arrange([] {
        // Dungeon 11 opens six seconds from now; the wait below lasts seven, and the button has to
        // return without the map being opened again.
        BMUserInfo::AddDungeonOpenEnable(Ref<BRDungeonOpenEnable>::Of({0, 11, Server::Now().AddSeconds(6), Server::Now()}));
    });
    OpenAt(11);
    // The last two values are negated, so that three times true means waiting and three times
    // false means playable.
    const auto isWaiting = [] {
        return std::tuple(IsShown("DungeonEnableTime"), !Named("SelectDungeonBtn")->Get<Button>()->IsUsable(),
                          !IsShown("StarInfoBtn"));
    };
    EXPECT_EQ(isWaiting(), std::tuple(true, true, true));
    Press("PrevDungeonBtn");
    EXPECT_EQ(isWaiting(), std::tuple(false, false, false));
    Press("NextDungeonBtn");
    EXPECT_EQ(isWaiting(), std::tuple(true, true, true));
    Pass(7);
    EXPECT_EQ(isWaiting(), std::tuple(false, false, false));
}

TEST_F(StoryMap, AChestIsPaidOnceInEachSeasonAndOnlyWhenEarned)
{
    Arrange([] {
        for (const std::int32_t id : {2001, 2002})
            Server::SetCounter(CollectionType::NormalDungeonStarCount, id, -1, 0b111);
    });
    const struct {
        std::int32_t mode, season, goal;
        // Season 0 has already collected its goal of 5, season 1 is paid once and then refused, 10
        // is not earned, and 7 is no chest's goal.
        bool isPaid;
    } claims[] = {{0, 0, 5, false}, {0, 1, 5, true}, {0, 1, 5, false}, {0, 1, 10, false}, {0, 0, 7, false}, {13, 0, 6, false}};
    for (const auto& [mode, season, goal, isPaid] : claims) {
        GameServer::GetDungeonStarRewardReq(mode, season, 1, goal);
        Settle();
        EXPECT_EQ(TakeRefusal() == 0, isPaid) << mode << ' ' << season << ' ' << goal;
    }
    // Each season has a bit of its own in the value: 1 for season 0 and 2 for season 1 make 3.
    EXPECT_EQ(BMUserInfo::GetCollectionValue(CollectionType::NormalDungeonFloorReward, 1, 5), 3);
    ExpectStoreMatchesAccount();
}

TEST_F(StoryMap, AClaimIsSentOnceAndMayBeRepeatedAfterARefusal)
{
    OpenAt(5);
    RefuseNext("GetDungeonStarRewardReq");
    Press("StarFloorReward2");
    PressBack();
    // The refusal must leave the second chest claimable; marking it as collected before the reply
    // would lose it for the player.
    EXPECT_THAT(Chests(), ElementsAre(Geted, GetAble, NoGet));

    TakeRequests();
    servers.DelayReplies(3);
    // The second tap follows 1.1 seconds after the first, well inside the delay of three, so it
    // meets a claim still unanswered and must not send another.
    for (int press = 0; press < 2; ++press) {
        Pass(1.1);
        EXPECT_TRUE(SimulatedInput::TapNamed("StarFloorReward2"));
    }
    Pass(4);
    EXPECT_EQ(std::ranges::count(TakeRequests(), "GetDungeonStarRewardReq"), 1);
    EXPECT_THAT(Chests(), ElementsAre(Geted, Geted, NoGet));
}

TEST_F(StoryMap, TheWaitForTicketsGoesOnAfterAnOutage)
{
    Arrange([] {
        Server::Pay(ResourceType::TotalDungeonTicket, -1, 10);
        // The date lies 340 seconds back, so a wait of 360 has 20 seconds left and runs out during
        // the 60 seconds of the outage.
        Server::Holding(ResourceType::TotalDungeonTicket)->RegDate = Server::Now().AddSeconds(20 - 360);
    });
    OpenAt(1);
    servers.SetReachable(false);
    servers.CutLinks();
    Pass(60);
    // The countdown has ended with no server to confirm a ticket, so the label reads as full; once
    // the connection is back, the wait must show again.
    EXPECT_THAT(ShownTexts(), Contains("Full"));
    servers.SetReachable(true);
    Pass(30);
    EXPECT_THAT(ShownTexts(), testing::Not(Contains("Full")));
}

} // namespace
