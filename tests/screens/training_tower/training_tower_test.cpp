/*
 * Climbs, loses and skips training towers through the buttons of the screen, then compares the
 * texts shown with the account and the server's store. The fixture's helpers form a chain: Enter
 * opens a tower, WinStageAtOnce ends a battle, PlayToNextStage waits for the one after it, and
 * PlayToResultWithoutReply finishes a climb over a broken link. Progress moves only at check
 * points: tower 1 starts at 3 and next goes to 6. The last tests check rewards, bonuses and
 * events, partly by direct requests.
 */
#include "base/enums/modes/party_type.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "base/settings.h"
#include "battle/core/unit_loading.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/modes/tower_climbs.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/popup_box_arg.h"
#include "net/protocol/game/towers.h"
#include "sample/server/core/handler.h"
#include "support/mode_test.h"
#include "support/running_events.h"

using BMContents::GetTrainingTowerProgress;
using testing::Contains;

namespace {

// The veteran's climb of the first tower is saved at its third stage.
constexpr std::int32_t Fourth = 15104, Fifth = 15105;
const auto StageWon = "PopupboxTrainingTowerCheckPointEndAnimation"_popup;

std::int64_t Tickets(std::int32_t group)
{
    return BMUserInfo::GetResourceValue(ResourceType::TrainingTowerTicket, group);
}

class TrainingTower : public ModeTest {
protected:
    void Enter(std::int32_t group)
    {
        Go(SceneType::EWorldScene);
        Press("TrainingTowerBtn");
        Press(fmt::format("Tower{}", group));
        Press("StartBtn");
    }

    // Returns while the popup of the won stage is still open, so the caller has to go on with
    // PlayToNextStage or play to the result.
    void WinStageAtOnce()
    {
        PlayToControl();
        Settings::Current().bromserverInfo.isReal = false;
        BattleScene()->WinTest();
        PlayUntil([] { return IsOpen(StageWon); });
    }

    // The link breaks after the server has counted the climb.
    void PlayToResultWithoutReply()
    {
        // The delay has to be set before the climb ends, or the reply could arrive before the
        // links are cut. It is lifted again so that requests made after the break are not held up
        // as well.
        servers.DelayReplies(1000);
        std::ptrdiff_t ends = 0;
        PlayUntil([&] { return (ends += TakeCountOf("TrainingTowerEndReq")) > 0; });
        servers.CutLinks();
        servers.DelayReplies(0);
        PlayToResult();
        EXPECT_THAT(ShownTexts(), testing::Not(Contains("Defeat")));
    }

    void PlayToNextStage()
    {
        // former turns empty when its scene is destroyed. Without this wait, PlayToControl could
        // be satisfied by the battle that has just been won.
        PlayUntil([former = BattleScene()] { return !former; });
        PlayToControl();
    }
};

TEST_F(TrainingTower, AClimbIsReportedOnceAtItsCheckPointAndSaved)
{
    const std::int64_t gold = BMUserInfo::GetResourceValue(ResourceType::Gold);
    Enter(1);
    Press("AutoOff");
    Press("GameStartBtn");
    PlayUntil([] { return IsOpen("PopupboxTrainingTowerCheckPointStartAnimation"_popup); });
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Stage 6"));
    // Stages 4, 5 and 6 are fought, yet one end request covers them all, and gold grows by 2400 +
    // 3000 + 10800 = 16200.
    EXPECT_EQ(TakeCountOf("TrainingTowerEndReq"), 1);
    EXPECT_EQ(Tickets(1), 2);
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::Gold), gold + 2400 + 3000 + 10800);
    EXPECT_TRUE(BMUserInfo::State().unitLocalSaveData.empty());
    PressBack();
    EXPECT_THAT(ShownTexts(), Contains("Stages climbed: 6"));
    ExpectStoreMatchesAccount();
    RestartBoth();
    EXPECT_EQ(GetTrainingTowerProgress(1), 6);
}

TEST_F(TrainingTower, WoundsDeathsAndSkillSwitchesAreCarriedOnAndADefeatPaysOnlyWhatWasWon)
{
    Enter(1);
    Press("GameStartBtn");
    PlayToControl();
    const UnitList heroes = BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p);
    const std::int32_t wounded = heroes[1]->unitInfo->ID;
    // Three things have to reach the next stage: a death, a wound that leaves 1 HP, and a skill
    // switched off. The switch is set in the party record whose slot matches the hero's position.
    heroes[0]->currentHP = 0;
    heroes[1]->currentHP = 1;
    const auto switches = FindBy(BattleScene()->battle->userParty, &BRPartyInfo::SlotIndex, ToInt(heroes[1]->position));
    switches->SetSkillOff(SkillSlot::Chain2, true);
    SetSkillOnOff(*BattleScene()->battle);
    servers.DelayReplies(1000);
    WinStageAtOnce();
    PlayToNextStage();
    servers.DelayReplies(0);
    const UnitList left = BattleScene()->battle->GetTeamUnits(UnitTeam::Team1p);
    // The dead hero is not fielded again, so the wounded one moves from index 1 to 0. ASSERT ends
    // the test on a wrong count, because the lines below index into the list.
    ASSERT_EQ(left.size(), heroes.size() - 1);
    EXPECT_EQ(left[0]->unitInfo->ID, wounded);
    EXPECT_EQ(left[0]->currentHP, 1);
    EXPECT_EQ(left[0]->skillOnOff, switches->SkillOnOff);

    // Stage 4 is won and stage 5 lost. Stage 4 counts as cleared, but progress stays at 3, since
    // the check point at 6 was not reached.
    GiveUp();
    PlayToResultWithoutReply();
    EXPECT_THAT(ShownTexts(), Contains("Stage 4"));
    EXPECT_TRUE(BMContents::CheckDungeonClear(Fourth));
    EXPECT_FALSE(BMContents::CheckDungeonClear(Fifth));
    EXPECT_EQ(GetTrainingTowerProgress(1), 3);
    ExpectStoreMatchesAccount();
}

TEST_F(TrainingTower, ACutLinkSkipsNoStageAndPaysTheClimbOnce)
{
    Enter(1);
    Press("GameStartBtn");
    WinStageAtOnce();
    servers.CutLinks();
    PlayToNextStage();
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, Fifth);
    WinStageAtOnce();
    PlayToNextStage();

    WinStageAtOnce();
    PlayToResultWithoutReply();
    EXPECT_EQ(Tickets(1), 2);
    EXPECT_EQ(GetTrainingTowerProgress(1), 6);
    ExpectStoreMatchesAccount();
}

TEST_F(TrainingTower, ALossOnTheFirstStageOfATowerIsAnsweredAndNoStageBeyondACheckPointIsBelieved)
{
    Enter(4);
    Press("GameStartBtn");
    PlayToControl();
    GiveUp();
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    EXPECT_EQ(Tickets(4), 2);
    PressBack();

    // These requests bypass the screen. The end request names a stage while tower 4 still stands
    // at 0, so it must be refused and move nothing.
    GameServer::TrainingTowerStartReq(4, {}, ToInt(PartyType::TrainingTower5));
    GameServer::TrainingTowerEndReq(4, 15404, false, ToInt(PartyType::TrainingTower5), "");
    Settle();
    EXPECT_NE(TakeRefusal(), 0);
    EXPECT_EQ(GetTrainingTowerProgress(4), 0);
}

TEST_F(TrainingTower, SkippingNeedsACheckPointAndTurnsTheLastTicketIntoAnOffer)
{
    Arrange([] { Server::Holding(ResourceType::TrainingTowerTicket, 1)->Value1 = 1; });
    Enter(4);
    Press("SkipToogle");
    EXPECT_THAT(ShownTexts(), Contains(BMString::GetErrorString(ToInt(BMError::Error_TraningTowerNotSaveCheckPoint))));
    EXPECT_FALSE(Scene::Root().FindBelow("SkipToogle")->Get<Toggle>()->IsOn());

    // Read after the failed attempt on tower 4, so that the difference belongs to the skip in
    // tower 1 alone.
    const std::int64_t gold = BMUserInfo::GetResourceValue(ResourceType::Gold);
    Enter(1);
    Press("SkipToogle");
    Press("GameStartBtn");
    Press("OkBtn");
    EXPECT_FALSE(IsOpen("PopupboxTrainingTowerSkip"_popup));
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::Gold), gold + 5400);
    Pass(2);
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("NoStartBtn");
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    ExpectStoreMatchesAccount();

    Advance(TimeSpan::FromDays(1));
    EXPECT_TRUE(Scene::Root().FindBelow("GameStartBtn")->IsOn());
}

TEST_F(TrainingTower, AClimbedTowerOnlyPaysAndARefusalClosesItsPopup)
{
    // At 12 stages the start button leads to the skip popup, although the toggle was not touched.
    Arrange([] { Server::Holding(ResourceType::TrainingTowerStage, 2)->Value1 = 12; });
    Enter(2);
    Press("GameStartBtn");
    RefuseNext("GetTrainingTowerCheckPointRewardReq");
    Press("OkBtn");
    EXPECT_FALSE(IsOpen("PopupboxTrainingTowerSkip"_popup));
    Press("Confirm");
    PressBack();
    EXPECT_THAT(ShownTexts(), Contains("Stages climbed: 12"));
}

TEST_F(TrainingTower, TheServerPaysTheBonusThatATowerShows)
{
    const std::int64_t dust = BMUserInfo::GetResourceValue(ResourceType::LvUpMet);
    Go(SceneType::ETrainingTowerDungeon);
    EXPECT_THAT(ShownTexts(), Contains("+50%"));
    GameServer::GetTrainingTowerCheckPointRewardReq(2, 1);
    Settle();
    // The 50% shown comes on top of the base: half of 1080 is 540, together 1620.
    EXPECT_EQ(BMUserInfo::GetResourceValue(ResourceType::LvUpMet), dust + 1080 + 540);
}

TEST_F(TrainingTower, EventsChooseTheFirstTowerAndItsBonus)
{
    // Percentages are cut down, not rounded: 0.155 is 15.5% and gives 15. As a float, 0.53 lies
    // just below its decimal value, so careless cutting would give 52.
    RunEvent(102, "3", "0.155");
    EXPECT_EQ(BMContents::GetTrainingTowerBonus(3), 15);
    RunEvent(102, "4", "0.53");
    EXPECT_EQ(BMContents::GetTrainingTowerBonus(4), 53);
    EXPECT_EQ(BMContents::GetFirstTrainingTowerGroup(), 1);
    RunEvent(104, "3", "none");
    EXPECT_EQ(BMContents::GetTrainingTowerBonus(3), 0);
    EXPECT_EQ(BMContents::GetFirstTrainingTowerGroup(), 3);
    // The player's own choice of a tower goes before the one that the event names.
    BRLocalData::Instance().SelectTrainingTower = 2;
    EXPECT_EQ(BMContents::GetFirstTrainingTowerGroup(), 2);
}

} // namespace
