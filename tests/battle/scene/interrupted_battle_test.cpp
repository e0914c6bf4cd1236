/*
 * Checks what becomes of a dungeon battle when something breaks into it: a pause, a change of
 * scene, a trip to the background, cut links or a new login. Each test plays a scene built from
 * the battle template up to the moment the player gets control, then interferes and looks at
 * popups, clock speed and the number of reports. Frames and server replies alternate in one loop,
 * so the battle and the servers advance together.
 */
#include "base/settings.h"
#include "battle/core/control_step.h"
#include "data/player/selection.h"
#include "data/rules/battles/battle_parameters.h"
#include "engine/scene/lifecycle.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "tests/battle/scene/battle_scene_test.h"
#include "tests/support/game_test.h"

namespace {

// The veteran's own party in a battle, with the scene manager and the sample servers around it.
class InterruptedBattleTest : public GameTest {
protected:
    // The default is dungeon 2 because dungeon 1 is treated differently: a return from the
    // background opens no question there.
    void OpenToControl(std::int32_t dungeon = 2)
    {
        BMUserInfo::SetContents(ContentsType::Dungeon, dungeon);
        BMAsset::LoadAssetBundleAsObservable("common", DownloadPriorityType::IMMEDIATE);
        scene = Build(R"({"template": "common:BattleScene", "WatchedBattleScene": {}})")->Get<WatchedBattleScene>();
        PlayUntil([this] { return scene->battle && scene->battle->isControlOpen; });
    }

    void PlayUntil(const std::function<bool()>& condition)
    {
        for (int frame = 0; frame < 1000 && !condition(); ++frame) {
            Frame::Step(0.1);
            servers.AwaitReplies();
        }
        // The wait gives up after 1000 frames of 0.1, which is 100 seconds of frame time. A failed
        // assertion leaves only this helper, so the calling test runs on with its condition unmet.
        ASSERT_TRUE(condition());
    }

    void Pause()
    {
        Press("pauseBtn");
        PlayUntil([] { return IsOpen("PopupboxYesNo"_popup); });
        Settle();
    }

    Link<WatchedBattleScene> scene;
};

TEST_F(InterruptedBattleTest, AChangeOfSceneEndsEitherPauseAndTheNextSceneRunsAtNormalSpeed)
{
    for (const bool isProfile : {false, true}) {
        OpenToControl();
        if (isProfile)
            SimulatedInput::Tap(UnitFigure::Of(scene->battle->unitScriptList[0])->Object()->GetBelow<UnitTargetUI>()->Object());
        else
            Pause();
        Settle();
        ASSERT_TRUE(Clock::IsPaused());
        BMScene::LoadScene(SceneType::EMenu, {.stack = false, .refresh = true});
        Settle();
        EXPECT_FALSE(scene);
        EXPECT_EQ(Clock::TimeScale(), 1) << "profile: " << isProfile;
        // The loaded menu has to go before the second round, or the next battle would be built
        // beside it.
        for (const auto& object : Scene::Root().Children())
            if (object->GetBelow<BaseScene>())
                object->Destroy();
    }
}

TEST_F(InterruptedBattleTest, APieceThatIsLookedAtIsPauseEnoughInTheBackground)
{
    OpenToControl();
    SimulatedInput::Tap(UnitFigure::Of(scene->battle->unitScriptList[0])->Object()->GetBelow<UnitTargetUI>()->Object());
    Settle();
    Lifecycle::TellPaused(true);
    // A single step back must end both the profile and its pause. A question opened on top by the
    // background would still be there afterwards.
    PressBack();
    EXPECT_FALSE(Clock::IsPaused());
    EXPECT_FALSE(IsOpen("PopupboxYesNo"_popup));
}

TEST_F(InterruptedBattleTest, WhoReturnsFromTheBackgroundIsAskedUnlessItIsTheFirstBattle)
{
    for (const std::int32_t dungeon : {2, 1}) {
        OpenToControl(dungeon);
        Lifecycle::TellPaused(true);
        Lifecycle::TellPaused(false);
        Pass(1);
        Settle();
        EXPECT_EQ(IsOpen("PopupboxYesNo"_popup), dungeon == 2);
        EXPECT_FALSE(IsOpen("PopupboxConfirm"_popup));
        PressBack();
        // Without this the battle of dungeon 2 would still stand while the one of dungeon 1 is
        // built.
        scene->Object()->Destroy();
    }
}

TEST_F(InterruptedBattleTest, ACutLinkAndANewLoginDuringAPauseLeaveTheBattleToGoOnToItsEnd)
{
    OpenToControl();
    UpdateAuto(*scene->battle, true);
    // Waiting for a unit's turn puts the pause into the middle of a fight that is already running.
    PlayUntil([this] { return bool(scene->battle->currentUnitTurn); });
    Pause();
    int logins = 0;
    GameServer::OnLogin().Subscribe(&lifetime, [&] { ++logins; });
    servers.CutLinks();
    Pass(2);
    Refresh();
    EXPECT_EQ(logins, 0) << "the session is taken up again";
    // Cut links alone lead to no login, but restarted servers do. The battle must stay paused
    // through it until the popup is answered with No.
    servers.Stop();
    servers.Start();
    PlayUntil([&] { return logins > 0; });
    Settle();
    ASSERT_TRUE(scene);
    EXPECT_TRUE(Clock::IsPaused());
    Press("No");
    EXPECT_EQ(Clock::TimeScale(), BMContents::GetNormaSpeed());
    PlayUntil([this] { return scene->reports > 0; });
    EXPECT_EQ(std::pair(scene->reports, scene->battle->dungeonClear), std::pair(1, DungeonClear::Won));
}

TEST_F(InterruptedBattleTest, OnlyATesterWinsAtOnceAndHisSkillSwitchesAreSaved)
{
    OpenToControl();
    Press("btnSkillOnOff");
    ASSERT_TRUE(SimulatedInput::Tap(Scene::Root().FindBelow("Bars")->FindBelow("Chain2")));
    Press("BtnSaveSkillSet");
    EXPECT_EQ(scene->battle->unitScriptList.front()->skillOnOff, 1 << ToInt(SkillSlot::Chain2));
    // The live setting comes first because reports add up: it must leave the count at 0 before the
    // other setting raises it to 1.
    for (const bool isLive : {true, false}) {
        Settings::Current().bromserverInfo.isReal = isLive;
        scene->WinTest();
        EXPECT_EQ(scene->reports, isLive ? 0 : 1);
    }
    Settle();
    EXPECT_THAT(TakeRequests(), testing::Contains("ChangePartyReq"));
    ExpectStoreMatchesAccount();
}

} // namespace
