/*
 * Plays whole battles in a scene and checks that the way they are shown never changes how they
 * run. The scene's route either records the packets of a battle or replays given ones, and the
 * packets of a skipped battle serve as the measure for shown, fast and disturbed ones. Further
 * tests cover entering pieces, leaving and giving up, reports after a login and the glow of the
 * start button. A battle counts as over once the scene has reported it, and settings for auto and
 * speed are stored before the scene opens.
 */
#include "battle/core/control_step.h"
#include "battle/scene/bars/unit_info_ui.h"
#include "battle/steps/replay_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "data/player/player_state.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/heroes/game_speed.h"
#include "engine/scene/lifecycle.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/login.h"
#include "net/session/reply_publisher.h"
#include "tests/battle/scene/battle_scene_test.h"
#include "tests/support/battle_test.h"

#include <random>

COMPONENT(WatchedBattleScene)

std::unique_ptr<StepRoute> WatchedBattleScene::CreateRoute()
{
    // Copies the words of each packet and sets the second to 0, so that this word cannot make two
    // otherwise equal battles differ. It writes through a reference into the scene's own list, so
    // the scene must outlive the route.
    struct Recorder final : StepRoute {
        explicit Recorder(Packets& packets) : packets(packets) {}
        void SavePlayGamePacket(const PlayGamePacket& packet) override { packets.emplace_back(packet.data)[1] = 0; }
        Packets& packets;
    };
    // The choice is made when the route is created, so a replay has to be filled in before that.
    // Filled later, it would be ignored and the battle recorded instead.
    if (!replay.empty())
        return std::make_unique<ReplayRoute>(replay);
    return std::make_unique<Recorder>(packets);
}

namespace {

class PlayBaseSceneTest : public BattleSceneTest {
protected:
    // Waves, and a boss at their end.
    static inline const PlainBattle LongBattle{.dungeonID = 500, .heroes = {1, 2, 3, 4}, .level = 60, .seed = 7};

    static void Choose(bool isAuto, bool isFast)
    {
        BMUserInfo::SetContentsLocalDataAuto(ContentsType::Dungeon, isAuto);
        BMUserInfo::SetContentsLocalDataSpeed(ContentsType::Dungeon, isFast);
    }

    // `meddle` is called before each frame, with its number.
    WatchedBattleScene::Packets PlayToEnd(const std::function<void(int)>& meddle = [](int) {})
    {
        Open(LongBattle);
        Frames();
        // The frame counter lives in the mutable lambda and starts at 0 for each battle. Meddling
        // stops with the first report, so nothing is tapped once the battle is over.
        PlayUntil([&, frame = 0]() mutable {
            if (scene->reports == 0)
                meddle(frame++);
            return scene->reports > 0;
        });
        EXPECT_EQ(scene->reports, 1);
        return scene->packets;
    }

    WatchedBattleScene::Packets PlaySkipped()
    {
        BMUserInfo::State().SkipBattle = true;
        return PlayToEnd();
    }

    static bool IsOpen(EPopupboxType type) { return BMPopupBox::CheckContainPopupbox(type); }
};

TEST_F(PlayBaseSceneTest, ShownFastAndSkippedBattlesGiveTheSamePackets)
{
    const auto skipped = PlaySkipped();
    // A battle that ended in its first wave would leave the change of waves untested.
    ASSERT_GT(scene->battle->currentWave, 0);
    EXPECT_FALSE(scene->mapObject || scene->Object()->GetBelow<UnitFigure>());

    for (const bool isFast : {false, true}) {
        Choose(true, isFast);
        EXPECT_EQ(PlayToEnd(), skipped) << "fast: " << isFast;
        EXPECT_EQ(Clock::TimeScale(), isFast ? BMContents::GetHighSpeed() : BMContents::GetNormaSpeed());
    }
    // A bar cannot be emptier than empty, so a negative fill of a fallen unit is compared as 0.
    for (const auto& unit : scene->battle->unitScriptList)
        EXPECT_NEAR(scene->fieldUnits.BarOf(unit)->unitHpBar->FillAmount(), std::max(unit->GetFillAmountViewHP(), 0.0f), 0.001);
}

TEST_F(PlayBaseSceneTest, PiecesEnterFromTheirOwnSideOfTheField)
{
    Open();
    // The wait ends in the first frame that has a figure, while the hero is still more than 1 to
    // the left of its place.
    PlayUntil([this] { return scene->battle && UnitFigure::Of(scene->battle->GetUnit(EUnitPosition::EFront_1)); });
    const auto hero = UnitFigure::Of(scene->battle->GetUnit(EUnitPosition::EFront_1));
    EXPECT_LT(hero->Position().x, hero->BasePosition().x - 1);
    PlayUntil([this] { return scene->battle->isControlOpen; });
    for (const auto& unit : scene->battle->unitScriptList)
        EXPECT_NEAR(UnitFigure::Of(unit)->Position().x, UnitFigure::Of(unit)->BasePosition().x, 0.001);
}

TEST_F(PlayBaseSceneTest, ARecordIsShownToTheSameEnd)
{
    const auto record = PlaySkipped();
    const std::string end = Describe(*scene->battle);
    Choose(true, true);
    Open(LongBattle);
    // The replay is filled after opening but before further frames are played, so it is there when
    // the route is created.
    for (const auto& words : record)
        scene->replay.push_back({words});
    PlayUntil([this] { return scene->battle && scene->battle->currentTurn > 0; });
    Micros lastStep = 0, ended = 0;
    // Each closed step overwrites the time, so the value left at the end belongs to the last one.
    scene->battle->OnStepClosed.Subscribe(scene.Get(), [&] { lastStep = Clock::RealTime(); });
    scene->battle->OnEnd.Subscribe(scene.Get(), [&] { ended = Clock::RealTime(); });
    PlayUntil([this] { return scene->reports > 0; });
    EXPECT_GT(ToSeconds(ended - lastStep), 4.9) << "the end is held back, although the fight is decided";
    EXPECT_FALSE(scene->battle->IsRoomManager());
    EXPECT_TRUE(scene->mapObject);
    EXPECT_EQ(Describe(*scene->battle), end);
}

TEST_F(PlayBaseSceneTest, SkippingMayBeginInAnyFrame)
{
    const auto skipped = PlaySkipped();
    Choose(true, true);
    // Tries 13 battles, skipped from frame 0, 7, 14 and so on up to 84.
    for (int first = 0; first < 90; first += 7)
        EXPECT_EQ(PlayToEnd([&](int frame) { frame == first ? SkipRestOfBattle(*scene->battle) : void(); }), skipped) << first;
}

TEST_F(PlayBaseSceneTest, PausesSpeedAutoAndProfilesInAnyFrameChangeNoStep)
{
    const auto skipped = PlaySkipped();
    Choose(true, false);
    // The fixed seed makes the same meddling happen in every run, so a failure can be repeated.
    std::minstd_rand dice(3);
    int pausedFrames = 0;
    const auto meddled = PlayToEnd([&](int) {
        pausedFrames += Clock::IsPaused();
        // Six of 24 throws disturb the battle in their own way. The other 18 tap the auto button,
        // and a third of those also close the front popup, so that no pause holds the battle up
        // for good.
        switch (dice() % 24) {
        case 0: SimulatedInput::TapNamed("pauseBtn"); break;
        case 1: Lifecycle::TellPaused(true), Lifecycle::TellPaused(false); break;
        case 2: SimulatedInput::TapNamed("speedPlay1x") || SimulatedInput::TapNamed("speedPlay2x"); break;
        case 3: SimulatedInput::TapNamed("manualBtn"); break;
        case 4: TouchUnit(scene->battle->GetUnit(EUnitPosition::EFront_2)); break;
        case 5: SimulatedInput::PressKey(Key::Escape); break;
        default: SimulatedInput::TapNamed("autoBtn"), dice() % 3 == 0 ? BMPopupBox::CloseFrontPopupBox() : void();
        }
    });
    EXPECT_EQ(meddled, skipped);
    // Guards the test itself: equal packets would prove little if the meddling had hardly ever
    // paused the battle.
    EXPECT_GT(pausedFrames, 20);
    BMPopupBox::CloseAllPopupBox();
    // The speed button may have been tapped any number of times, so the clock is compared with the
    // speed now in force and not with a fixed one.
    EXPECT_EQ(Clock::TimeScale(), BMUnit::GetAniSpeed());
}

TEST_F(PlayBaseSceneTest, LeavingInAnyFrameEndsTheBattleAndSetsTimeBack)
{
    Choose(true, true);
    // Leaves after 1, 5, 9 and so on up to 69 frames. Those divisible by 3, from 9 onwards, are
    // left during a pause, so the clock has to return from a standstill as well as from high
    // speed.
    for (int last = 1; last < 70; last += 4) {
        Open(LongBattle);
        for (int frame = 0; frame < last; ++frame)
            Frame::Step(0.1);
        if (last % 3 == 0) {
            scene->controls->Puase();
            Pass(0.5);
            EXPECT_TRUE(Clock::IsPaused());
        }
        scene->Object()->Destroy();
        Pass(0.3);
        EXPECT_EQ(Clock::TimeScale(), 1) << last;
        BMPopupBox::CloseAllPopupBox();
    }
}

TEST_F(PlayBaseSceneTest, GivingUpStopsTheSeriesAndIsReportedAgainAfterALoginUntilItIsAnswered)
{
    BMUserInfo::State().dungeonRepeatPlayInfo->repeatCount = 5;
    OpenToControl();
    const auto logIn = [](std::int32_t code) { ReplyPublisher::Publish(GameServer::OnLogin, code); };
    logIn(0);
    Tap("pauseBtn");
    Tap("Yes");
    EXPECT_EQ(scene->battle->dungeonClear, DungeonClear::GivenUp);
    EXPECT_EQ(scene->battle->repeatStatus, ERepeatStatus::RepeatStop);
    EXPECT_EQ(Clock::TimeScale(), BMContents::GetNormaSpeed());
    EXPECT_FALSE(scene->controls->startTurn->IsShown());

    // Giving up has made the one report. Neither the login before it nor this failed one may add
    // another, while each successful login repeats the report until it is answered.
    logIn(-1);
    EXPECT_EQ(scene->reports, 1);
    logIn(0);
    EXPECT_EQ(scene->reports, 2);
    scene->Answer();
    logIn(0);
    EXPECT_EQ(scene->reports, 2);
}

TEST_F(PlayBaseSceneTest, TheStartButtonGlowsAfterTenSecondsUntilItIsPressed)
{
    OpenToControl();
    const auto glow = scene->controls->startTurnParticle;
    // The waits add up: nothing glows after 9 seconds, and the tenth brings the glow.
    Pass(9);
    EXPECT_FALSE(glow->IsShown());
    Pass(1);
    EXPECT_TRUE(glow->IsShown()) << "also if no block has been placed";
    Tap("BtnTurnAction");
    EXPECT_FALSE(glow->IsOn());
}

TEST_F(PlayBaseSceneTest, NeitherTheFirstBattleNorAWonOneCanBeGivenUp)
{
    OpenToControl({.dungeonID = 1, .level = 40});
    Tap("pauseBtn");
    EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
    EXPECT_FALSE(Clock::IsPaused());
    BMPopupBox::CloseAllPopupBox();

    Choose(true, false);
    Open({.dungeonID = 2, .level = 40});
    PlayUntil([this] { return scene->battle && scene->battle->hasEnded; });
    Tap("pauseBtn");
    EXPECT_FALSE(IsOpen("PopupboxYesNo"_popup));
    EXPECT_EQ(scene->reports, 0) << "the winners pose first";
    // The wait is shortened by the battle's speed: at a speed of 1.25 the five seconds would be
    // over after 4.
    Pass(5 / BMContents::GetNormaSpeed());
    EXPECT_EQ(scene->reports, 1);
    EXPECT_EQ(scene->battle->dungeonClear, DungeonClear::Won);
}

} // namespace
