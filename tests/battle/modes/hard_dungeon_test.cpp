/*
 * Plays hard dungeon stages through the client's own screens and checks what a win, a repeated
 * series and a surrender leave behind. The fixture notes the ticket balance before each test, and
 * the tests measure against it. Progress is made by pressing named buttons and then waiting for a
 * result or a popup, so the order of presses has to follow the screens.
 */
#include "data/player/player_state.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/progression.h"
#include "framework/popups/popup_box_arg.h"
#include "sample/server/core/handler.h"
#include "support/mode_test.h"
#include "widgets/small/count_chooser.h"
#include "widgets/team/team_select_info_dependency.h"

using testing::Contains;

namespace {

// The veteran has won the first hard stage.
class HardDungeon : public ModeTest {
protected:
    static std::int64_t Tickets() { return BMUserInfo::GetResourceValue(ResourceType::HardDungeonTicket); }

    void OpenStage(std::int32_t dungeonID)
    {
        BMUserInfo::SetContents(dungeonID);
        Go(SceneType::EHardDungeonTeamSetting);
    }

    // Read while the fixture is built, before the test body can spend or take away tickets.
    const std::int64_t ticketsBefore = Tickets();
};

TEST_F(HardDungeon, FiveHeroesWinANewStageForNothingAndGoOnToTheNext)
{
    Go(SceneType::EMenu);
    for (const auto* button :
         {"DungeonButton", "DungeonDifficultNormal", "DungeonDifficultHardButton", "SelectDungeonBtn", "AutoOff"})
        Press(button);
    ASSERT_EQ(BMUserInfo::State().SelectDungeon, 5002);
    // The change of unit puts hero 59 into the team, and five living allies are expected once the
    // battle runs.
    Scene::Root().GetBelow<TeamSelectInfoDependency>()->OnChangeUnit(BMUserInfo::GetUnitInfoFromID(59)->UID);
    Press("GameStartBtn");
    // Scene, battle and first turn come up one after another, so each is checked before the next
    // is read.
    PlayUntil([] { return BattleScene() && BattleScene()->battle && BattleScene()->battle->currentTurn > 0; });
    EXPECT_EQ(BattleScene()->battle->GetLiveUnit(TeamType::Ally).size(), 5u);
    PlayToResult();
    EXPECT_TRUE(BMContents::CheckDungeonClear(5002));
    EXPECT_GT(BMUserInfo::GetCollectionValue(CollectionType::HardDungeonStarCount, 5002), 0);
    EXPECT_EQ(Tickets(), ticketsBefore);
    ExpectStoreMatchesAccount();

    Press("Ways/NextDungeonBtn");
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 5003);
}

TEST_F(HardDungeon, ASeriesTakesATicketForEachBattleAndWithoutOneTheyAreOffered)
{
    // Leaves exactly two tickets: from 10 it takes 8. The two battles of the series then bring the
    // balance to 0.
    Arrange([this] { Server::Pay(ResourceType::HardDungeonTicket, -1, ticketsBefore - 2); });
    OpenStage(5001);
    Press("RepeatBtn");
    // A failure ends the loop too, so a count that stops rising after a failed press does not keep
    // it turning.
    while (Scene::Root().GetBelow<CountChooser>()->count.Value() < 2 && !HasFailure())
        Press("PlusBtn");
    Press("OkBtn");
    PlayToPopup("PopupboxDungeonRepeatResult"_popup);
    EXPECT_EQ(TakeCountOf("HardDungeonEndReq"), 2);
    EXPECT_EQ(Tickets(), 0);
    ExpectStoreMatchesAccount();

    PressBack();
    Press("RetryBtn");
    Press("GameStartBtn");
    EXPECT_EQ(TakeRefusal(), -468);
    EXPECT_TRUE(IsOpen("PopupboxYesNo"_popup));
}

TEST_F(HardDungeon, GivingUpClearsNothing)
{
    OpenStage(5002);
    Press("GameStartBtn");
    GiveUp();
    PlayToResult();
    EXPECT_THAT(ShownTexts(), Contains("Defeat"));
    EXPECT_FALSE(BMContents::CheckDungeonClear(5002));
}

} // namespace
