/*
 * Climbs the ordeal tower from choosing a group to battle, clear reward, camp and shop. Enter
 * opens a group's tower from the world map, and battles are played until a wave, popup or result
 * is reached. Both sides are asked what a floor cost and what it left behind, since tickets, daily
 * counts and floor states live in the client's store and the server's account alike. Several rules
 * are tried twice, once through the screen and once by a bare request, because the server has to
 * hold them alone. Some tests replace tables or records first to reach rare states.
 */
#include "base/record_lists.h"
#include "base/records/dungeons/br_ordeal_tower_play_count.h"
#include "base/records/shops/br_ordeal_tower_shop.h"
#include "battle/core/battle_mode.h"
#include "content/assets/asset.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/offers/merchants.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/modes/tower_climbs.h"
#include "data/rules/modes/towers.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/towers.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/ordeal_tower.h"
#include "screens/ordeal/ordeal_dungeon_stage_scroll_view.h"
#include "screens/ordeal/tower_scroll_view.h"
#include "support/mode_test.h"
#include "widgets/team/team_launch_scene.h"

using BMContents::GetOrdealFloorState;
using BMContents::OrdealFloorState;
using testing::Contains;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// The veteran stands on the sixth floor of all groups, and the reward of the fourth of group 0 waits.
constexpr std::int32_t NextFloor = 20006, UnclaimedFloor = 20104;
// A hero the veteran owns who may not fight in group 3; he serves as the stranger in that group's
// party.
constexpr std::int32_t HeroOfGroup0 = 1;

std::int64_t Tickets()
{
    return BMUserInfo::GetResourceValue(ResourceType::OrdealTowerTicket);
}

class OrdealTower : public ModeTest {
protected:
    // For buttons that set the tower or a view in motion; three seconds let the movement end
    // before anything is read.
    void PressAndWait(std::string_view button)
    {
        Press(button);
        Pass(3);
    }

    // Goes by way of the world map, so it works from any scene. The group becomes part of the
    // button's name: -1 gives "Tower-1" and 3 gives "Tower3".
    void Enter(std::int32_t group)
    {
        Go(SceneType::EWorldScene);
        Press("OrdealBtn");
        PressAndWait(fmt::format("Tower{}", group));
    }

    // Also confirms the message, so the popup is gone when the next step presses something.
    void ExpectError(BMError code)
    {
        EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(code)))) << EnumName(code);
        Press("Confirm");
    }

    // Expects the floor to be on show. Auto is switched on in the team screen, before the battle
    // begins.
    void StartOnAuto()
    {
        Press("StartBtn");
        Press("AutoOff");
        Press("GameStartBtn");
    }
};

TEST_F(OrdealTower, AFloorIsWonAndLeftOnlyWithItsReward)
{
    const std::int64_t tickets = Tickets();
    Enter(-1);
    StartOnAuto();
    // Asked again and again from the moment of the start, when neither the scene nor its battle
    // need exist yet, hence the two tests before the wave. Waves count from 0, so 1 is the one
    // shown as "Wave 2/2".
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentWave == 1; });
    Pass(4);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Floor 6", "Wave 2/2"}));
    PlayToResult();
    EXPECT_EQ(Tickets(), tickets - 1);
    // The victory alone doesn't open the next floor; its state stays at waiting until the reward
    // is taken.
    EXPECT_EQ(GetOrdealFloorState(NextFloor), OrdealFloorState::RewardWaiting);
    OnServer([] {
        // The server keeps the best climb for each account and group, and the key joins the two
        // with a slash.
        const auto best = Server::Find<Server::OrdealBest>(fmt::format("{}/-1", Server::AccountID()));
        EXPECT_EQ(best->floor, 6);
        EXPECT_GT(best->totalPower, 0);
    });
    CloseRewards();
    PressBack();
    Pass(3);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Floor 6", "Battles today 1/10"}));
    EXPECT_FALSE(IsShown("StartBtn"));
    // The camp refuses to pay while the clear reward of the floor is still waiting.
    Press("WaitRewardBtn");
    ExpectError(BMError::Error_GetWaitRewardAfterReceiveClearReward);

    // Order matters here: the reward is taken first, and only then does MoveBtn lead up to floor
    // 7.
    Press("ClearBtn");
    CloseRewards();
    PressAndWait("MoveBtn");
    EXPECT_THAT(ShownTexts(), Contains("Floor 7"));
    EXPECT_TRUE(IsShown("StartBtn"));
    ExpectStoreMatchesAccount();
    RestartBoth();
    // Read after a restart, so the climb to 20007 must have come from the server's account.
    EXPECT_EQ(BMContents::GetPlayableOrdealFloor(-1), NextFloor + 1);
}

TEST_F(OrdealTower, ADefeatWhoseReplyIsLostCostsOneTicketAndClearsNothing)
{
    // Begins with one battle already counted for group -1, so the defeat must raise the count to 2
    // instead of creating a first entry.
    Arrange([] { Server::State().OrdealTowerPlayCount = {Ref<BROrdealTowerPlayCount>::Of({-1, Server::Season(), 1})}; });
    const std::int64_t tickets = Tickets();
    Enter(-1);
    Press("StartBtn");
    Press("GameStartBtn");
    PlayToControl();
    Press("pauseBtn");
    PlayToPopup("PopupboxYesNo"_popup);
    servers.DelayReplies(1000);
    SimulatedInput::TapNamed("Yes");
    std::ptrdiff_t ends = 0;
    // Adds up the requests taken at each look and stops at the first one that ends the battle.
    // Cutting the links earlier would lose the request itself and not its reply.
    PlayUntil([&] { return (ends += TakeCountOf("EndOrdealTowerReq")) > 0; });
    servers.CutLinks();
    servers.DelayReplies(0);
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    EXPECT_EQ(Tickets(), tickets - 1);
    EXPECT_EQ(BMUserInfo::GetOrdealTowerPlayCount(-1), 2);
    // A defeat costs the ticket and the daily battle but leaves the floor as it was.
    EXPECT_EQ(GetOrdealFloorState(NextFloor), OrdealFloorState::NotCleared);
    ExpectStoreMatchesAccount();
}

TEST_F(OrdealTower, TheDailyLimitHoldsUntilTheDayEnds)
{
    // Five battles are already booked for group 3, whose limit is five a day, so the first start
    // is refused.
    Arrange([] { Server::State().OrdealTowerPlayCount = {Ref<BROrdealTowerPlayCount>::Of({3, Server::Season(), 5})}; });
    Enter(3);
    Press("StartBtn");
    ExpectError(BMError::Error_OrdealGroupPlayCountLimit);
    // The new day has to set the count back while the screen is open, without the player entering
    // again.
    Advance(TimeSpan::FromDays(1));
    EXPECT_THAT(ShownTexts(), Contains("Battles today 0/5"));
    Press("StartBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EOrdealDungeonTeamSetting);
}

TEST_F(OrdealTower, TheCampPaysOnThePlayersFloorForATicket)
{
    // Leaves a single ticket, which the camp uses up. The start at the end then finds none and
    // offers one.
    Arrange([] { Server::Holding(ResourceType::OrdealTowerTicket)->Value1 = 1; });
    const std::int64_t gold = BMUserInfo::GetResourceValue(ResourceType::Gold);
    Enter(-1);
    // One floor down is not the one the player is climbing, so the camp pays nothing there.
    PressAndWait("DownBtn");
    Press("WaitRewardBtn");
    ExpectError(BMError::Error_WaitRewardNotOngoingOrdealDungeon);
    PressAndWait("UpBtn");
    Press("WaitRewardBtn");
    Press("Yes");
    CloseRewards();
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::Gold), gold + 6000);

    TakeRequests();
    Press("StartBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EOrdealDungeonStageSelect);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1) << "the offer of a ticket";
    ExpectStoreMatchesAccount();
}

TEST_F(OrdealTower, GoingBackInMidClimbLeavesNothingOfThatTower)
{
    Enter(-1);
    const auto pager = Scene::Root().GetBelow<TowerScrollView>();
    pager->SkipMove(20);
    Pass(0.3);
    // Comes 0.3 seconds into the long move, so the pager is still travelling when the back key is
    // pressed.
    pager->SkipMove(1);
    EXPECT_TRUE(pager->IsOnItsWay());
    PressBack();
    PressAndWait("Tower0");
    // The other tower must open on its own floor 4, whose reward waits, and not on a page that the
    // broken-off move was heading for.
    EXPECT_EQ(pager->CurrentPage.Value(), 4);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Floor 4", "Zircon"}));
    EXPECT_TRUE(IsShown("ClearBtn"));

    PressBack();
    // Entering the scene afresh must start at the choice of groups, not in the tower visited last.
    Go(SceneType::EOrdealDungeonStageSelect);
    EXPECT_TRUE(IsShown("GroupSelect"));
}

TEST_F(OrdealTower, ASingleOpenTowerIsEnteredAndLeftAtOnce)
{
    // Replaces the table by a single floor of group 2. With one tower there is nothing to choose,
    // so OrdealBtn leads straight to the floor and the back key straight to the world map.
    SetTable(DungeonTables, "TowerDungeonInfo",
             R"([{"groupID": 2, "floor": 1, "dungeonID": 20301, "partyCount": 1, "unitTypeStr": 930026, "BuffTypeStr": 930026,
                  "monUnitID_1": 1001, "clearRewardGroup": -1}])");
    Go(SceneType::EWorldScene);
    PressAndWait("OrdealBtn");
    EXPECT_THAT(ShownTexts(), Contains("Floor 1"));
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EWorldScene);
}

TEST_F(OrdealTower, AHeroOfAnotherGroupGetsIntoNoBattle)
{
    const std::int64_t stranger = FindBy(BMUserInfo::GetUnitList(), &BRUnitInfo::ID, HeroOfGroup0)->UID;
    // Party names run one ahead of the groups: group 3 uses OrdealTower4, and group 2 uses
    // OrdealTower3.
    const auto slot = Ref<BRPartyInfo>::Of({ToInt(PartyType::OrdealTower4), ToInt(EUnitPosition::EFront_1), stranger});
    Arrange([slot] { BMUserInfo::AddParty(slot.Clone(), false); });
    Enter(3);
    Press("StartBtn");
    Press("GameStartBtn");
    ExpectError(BMError::Error_OrdealNotGroupUnit);
    // Sends the start without the team screen, to see that the server refuses the hero too.
    GameServer::StartOrdealTowerReq(BMUserInfo::State().SelectDungeon, {});
    Settle();
    EXPECT_EQ(TakeRefusal(), ToInt(BMError::Error_OrdealNotGroupUnit));
    Press("Confirm");

    const auto team = Scene::Root().GetBelow<TeamLaunchScene>();
    Press("Front1");
    // The screen has two ways to bring a hero in, by a tap on his profile and by a direct
    // replacement. Both must refuse him, and neither may leave him in the party.
    team->OnClickChangeUnit(stranger);
    Settle();
    ExpectError(BMError::Error_OrdealNotGroupUnit);
    team->ReplaceUnit(NoHeroUID, stranger);
    Settle();
    ExpectError(BMError::Error_OrdealNotGroupUnit);
    EXPECT_FALSE(team->CheckContainParty(stranger));
    EXPECT_THAT(team->miniProfileScrollView->blockList, Contains(stranger));
}

TEST_F(OrdealTower, TheFloorSetsThePartyAndItsBlocks)
{
    Enter(2);
    Press("StartBtn");
    Press("TeamViewBtn");
    EXPECT_THAT(ShownTexts(), Contains("Karven"));
    PressBack();
    PressBack(); // closes the view, but leaves no team screen
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0);
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EOrdealDungeonTeamSetting);
    Press("GameStartBtn");
    PlayToControl();
    EXPECT_EQ(BattleScene()->battle->mode->ControlChainMaxCount(UnitTeam::Team1p), 4);
    // The floor leaves this place of the party empty even after the battle has begun.
    EXPECT_FALSE(BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::OrdealTower3), ToInt(EUnitPosition::EFront_2)));
    ExpectStoreMatchesAccount();
}

TEST_F(OrdealTower, AFoeOfTheFloorTellsItsSkills)
{
    Enter(3);
    PressAndWait("MonsterInfo");
    Press("Slot1/Unit");
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Death Knight", "Sunder", "Steadiness"}));
    PressBack();
    Press("Slot4/Unit");
    // Slot 4 follows slot 1 in the same popup, so a skill of the first foe still on show would be
    // a leftover.
    EXPECT_THAT(ShownTexts(), Not(Contains("Steadiness")));
}

TEST_F(OrdealTower, TheShopHasTheGoodsOfTheFloorsClimbedAndItsSeasonIsCountedDown)
{
    Enter(-1);
    const auto season = BMUserInfo::GetOrdealTowerShop();
    EXPECT_EQ(season->vecGoodsInfo.size(), 6u);
    // Ends the season at the moment it began, so it is over by any clock. The short wait lets the
    // countdown notice the change.
    season->tmOpenSeasonEnd = season->tmOpenSeasonStart;
    Pass(0.1);
    EXPECT_TRUE(IsShown("CloseTimer") && !IsShown("OpenObj"));
    // An opening that already lies in the past leaves nothing to count down to, so the shop shows
    // as open without a timer.
    season->tmNextSeasonOpen = season->tmOpenSeasonStart;
    Pass(0.1);
    EXPECT_TRUE(IsShown("OpenObj") && !IsShown("OpenTimer") && !IsShown("CloseObj"));

    TakeRequests();
    // Each visit must ask the server anew. The visit may end in the shop or not, so the back key
    // is pressed only if the shop's scene came up.
    for (int visit = 0; visit < 2; ++visit) {
        Press("StoreBtn");
        EXPECT_THAT(TakeRequests(), Contains("GetOrdealTowerShopInfoReq"));
        BMPopupBox::CloseAllPopupBox();
        Settle();
        if (BMScene::CurrentScene() == SceneType::EORdealTowerShop)
            PressBack();
    }
    // The dates were altered in the client's record alone, so this holds only if the visits
    // brought the server's record back.
    ExpectStoreMatchesAccount();
}

TEST_F(OrdealTower, AFloorOfTheListPaysItsRewardOnce)
{
    Go(SceneType::EOrdealDungeonStageSelect);
    const auto canvas = Scene::Root().FindBelow("GroupSelect");
    Link<OrdealDungeonStageScrollView> list;
    BMAsset::LoadIngameObjectAsObservable("scenes/ordeal", "FloorList")
        .Subscribe(&Owner::Program(),
                   [&](const Ref<Template>& floors) { list = floors->Instantiate(canvas)->Get<OrdealDungeonStageScrollView>(); });
    // The list arrives through a subscription, and the link is empty until loading has settled.
    Settle();
    list->SetItemList(BMContents::GetOrdealDungeonStageList(0));
    Settle();
    // Floors count from 1 and items from 0, so the reward of floor 4 belongs to item 3.
    const auto rewardOf = [&](int floor) { return list->item[floor - 1]->reward; };
    // Three neighbouring floors show three states: the reward of 3 can't be pressed, that of 5
    // isn't shown, and that of 4 can be taken.
    EXPECT_FALSE(rewardOf(3)->IsUsable());
    EXPECT_FALSE(rewardOf(5)->Object()->IsOn());
    SimulatedInput::Tap(rewardOf(4)->Object());
    Settle();
    EXPECT_EQ(GetOrdealFloorState(UnclaimedFloor), OrdealFloorState::RewardTaken);
    EXPECT_FALSE(rewardOf(4)->IsUsable());

    // Asks a second time past the button, which is now unusable. Any refusal will do; what counts
    // is that the server doesn't pay again.
    GameServer::GetOrdealTowerClearRewardReq(UnclaimedFloor);
    Settle();
    EXPECT_NE(TakeRefusal(), 0);
}

} // namespace
