#include "framework/scenes/bm_scene.h"

#include "base/settings.h"
#include "content/assets/asset.h"
#include "content/patch/background_download.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "engine/platform/application.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/scene_args/stage.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/br_scene_loading.h"
#include "framework/story/bm_tutorial.h"
#include "support/screens_test.h"

using enum SceneType;
using testing::Contains;
using testing::HasSubstr;

namespace {

// Counts how often it is taken out of its pack.
struct Counted {
    static Ref<Counted> Read(Pack&, std::string_view) { return Ref<Counted>::Of({++reads}); }

    static inline int reads = 0;
    int number;
};

} // namespace

template<> inline constexpr AssetKind KindOfAsset<Counted> = AssetKind::Template;

namespace {

class SceneManager : public ScreensTest {
protected:
    // The screens that going back leads through, up to the menu.
    std::string WayBack()
    {
        Trace way;
        while (BMScene::CurrentScene() != EMenu) {
            BMScene::PreScene();
            Arrive();
            way(BMScene::CurrentScene());
        }
        return way.Take();
    }
};

TEST_F(SceneManager, TheWayBackLeavesOutBattlesReloadsAndUnstackedScreens)
{
    Go(EUnitList);
    Go(ETagArenaPlay);
    BMScene::SetIngameScene();
    Go(EUnitDetail);
    BMScene::ReloadScene();
    Arrive();
    Go(EInventory);
    Go(ECommander, false);
    EXPECT_EQ(Scene::Name(), "CommanderPrefab");
    EXPECT_EQ(WayBack(), "EUnitDetail EUnitList EMenu");

    Go(EInventory);
    EXPECT_EQ(WayBack(), "EMenu") << "the menu forgets the way by which it was reached";

    Go(EUnitList);
    Go(ETagArenaPlay);
    BMScene::SetIngameScene();
    Go(EUnitList);
    EXPECT_EQ(WayBack(), "EMenu") << "it doesn't begin with the screen on show";
}

TEST_F(SceneManager, ARunningChangeIgnoresFurtherOnesAndKeepsTheWayBack)
{
    Go(EUnitList);
    BMScene::OnLoadStart().Subscribe(&lifetime, [this](SceneType scene) { trace(fmt::format("start:{}", scene)); });
    BMScene::OnLoadScene().Subscribe(&lifetime, [this](SceneType scene) { trace(fmt::format("loaded:{}", scene)); });
    BMScene::Sequence().AppendInterval(0.01).AppendCallback(trace.Noting("old tween"));

    BMScene::LoadScene(EUnitDetail);
    BMScene::LoadScene(EInventory);
    BMScene::PreScene();
    EXPECT_FALSE(BMScene::Sequence());
    Arrive();
    EXPECT_EQ(trace.Take(), "start:EUnitDetail loaded:EUnitDetail");
    EXPECT_EQ(WayBack(), "EUnitList EMenu");
}

TEST_F(SceneManager, RefusesTheCurrentSceneNamelessOnesAndCheatsOnTheLiveService)
{
    TakeWarnings();
    for (const SceneType scene : {EMenu, EWorldArenaReplayScene, ERoguelikeMission, ENone, Max, ECheat}) {
        BMScene::LoadScene(scene);
        EXPECT_FALSE(BMScene::isMoveScene()) << EnumName(scene);
        EXPECT_EQ(BMScene::CurrentScene(), EMenu);
    }
    EXPECT_THAT(TakeWarnings(), Contains("Deplicate Scene"));
}

TEST_F(SceneManager, AFailedChangeLeavesThePlayerWhereHeWasAndTellsHim)
{
    Go(EUnitList);
    Go(EUnitDetail);
    BMUserInfo::SetContents(ContentsType::WorldRaid, 2);
    BMScene::KeepSelection();
    BMScene::OnLoadScene().Subscribe(&lifetime, [this](SceneType scene) { trace(scene); });

    // The first has no pack; the pack of the second lacks it.
    for (const SceneType scene : {EGuildList, EUnitDetailSkin}) {
        Ask("old");
        Frames();
        BMUserInfo::SetContents(ContentsType::DimensionGap, 5);
        Go(scene);
        EXPECT_EQ(BMUserInfo::State().SelectDungeon, 2) << "what the screen that stays works on";
        EXPECT_THAT(TakeErrors(), Contains(HasSubstr(BMScene::GetSceneName(scene))));
        EXPECT_EQ(BMScene::CurrentScene(), EUnitDetail);
        EXPECT_THAT(Stack(), testing::Not(HasSubstr("old")));
        Tap("Confirm");
        EXPECT_EQ(Stack(), "");
    }
    EXPECT_EQ(trace.Take(), "EUnitDetail EUnitDetail") << "what hides during a change must hear its end";
    EXPECT_EQ(WayBack(), "EUnitList EMenu");
}

TEST_F(SceneManager, AStagesScreenFindsItsStageSelectedAlsoOnTheWayBack)
{
    BMScene::LoadScene(Ref<SAStage>::Make(EUnitList, ContentsType::WorldRaid, 2));
    Arrive();
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 2);

    Go(EUnitDetail);
    BMUserInfo::SetContents(ContentsType::DimensionGap, 5);
    BMScene::PreScene();
    BMScene::OwnArg<SAInventory>()->tab = ETAP_TYPE::ACCESSORY; // the screen that is being left still notes where it stands
    Arrive();
    EXPECT_EQ(BMUserInfo::State().SelectDungeon, 2);
}

TEST_F(SceneManager, AScreenOpensOnlyWithAllPacksThatItNeeds)
{
    ServePack("pictures", "DEFAULT");
    ServeManifest(R"({"packs": [{"name": "scenes/inventory", "dependencies": ["pictures"]}]})");
    BMAssetBundle::Unload(Settings::Current().platform);
    ASSERT_EQ(Patch(), "complete");

    server->Inject("/Android/pictures", ContentServer::Fault::NotFound);
    Go(EInventory);
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("the pack pictures is missing")));
    Tap("Confirm");

    server->ClearFaults();
    Go(EInventory);
    EXPECT_EQ(BMScene::CurrentScene(), EInventory);
}

TEST_F(SceneManager, WhereNothingElseLeadsOutAFailedChangeIsTriedAgainAndThenTheMenu)
{
    Go(EUnitList);
    BMScene::SetIngameScene();
    for (const bool isFirst : {true, false}) {
        isFirst ? Go(EGuildList) : Tap("Confirm");
        Arrive();
        EXPECT_THAT(TakeErrors(), Contains(HasSubstr(BMScene::GetSceneName(EGuildList))));
        EXPECT_TRUE(BMScene::ingameScene());
    }
    Tap("Confirm");
    Arrive();
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
}

TEST_F(SceneManager, AScreenThatIsLoadedAnewIsNoWayBack)
{
    Go(EUnitList);
    BMScene::LoadScene(EUnitList, {.refresh = true});
    Arrive();
    EXPECT_EQ(WayBack(), "EMenu");
}

TEST_F(SceneManager, ATutorialSceneStandsInForTheCurrentOneAndDoesNotEndALaterChange)
{
    BMScene::OnTutorialLoadScene().Subscribe(
        &lifetime, [this](std::int32_t id) { trace(fmt::format("tutorial:{} changing:{}", id, BMScene::isMoveScene())); });
    BMScene::OnLoadScene().First().Subscribe(&lifetime, [this](SceneType scene) {
        trace(fmt::format("{}:{}", scene, Scene::Name()));
        BMScene::LoadScene(EInventory);
    });
    BMScene::LoadTutorialScene(7, 0);
    Arrive();
    EXPECT_EQ(trace.Take(), "EMenu:TutorialScenePrefab7_0 tutorial:7 changing:true");
    EXPECT_TRUE(BMScene::CheckTutorialSceneFile(7));
    EXPECT_FALSE(BMScene::CheckTutorialSceneFile(8));
}

TEST_F(SceneManager, EachChangeLetsUnusedAssetsGoAlsoToATutorial)
{
    const auto take = [] {
        return BMAsset::LoadAsObservable<Counted>("popupbox", "PopupboxYesNo", /*lifeCount=*/1).Value()->number;
    };
    const int first = take();
    EXPECT_EQ(take(), first);
    BMScene::LoadTutorialScene(7, 0);
    Arrive();
    const int second = take();
    EXPECT_NE(second, first);
    Go(EUnitList);
    EXPECT_NE(take(), second);
}

TEST_F(SceneManager, ATutorialThatCanNotBeShownLeadsToTheMainMenu)
{
    BMScene::LoadTutorialScene(7, 0);
    Arrive();
    BMTutorial::playTutorialID() = 7;
    BMScene::LoadTutorialScene(7, 1);
    Arrive();
    EXPECT_EQ(Scene::Name(), "MenuScenePrefab");
    EXPECT_FALSE(BMTutorial::IsPlaying());
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("TutorialScenePrefab7_1")));
}

TEST_F(SceneManager, ATutorialSceneCanMoveOnToTheScreenForWhichItStoodIn)
{
    BMScene::LoadTutorialScene(7, 0);
    Arrive();
    Go(EMenu, false);
    EXPECT_EQ(Scene::Name(), "MenuScenePrefab");
}

TEST_F(SceneManager, TheOldSceneTakesNoTouchesWhileTheNextLoads)
{
    BMScene::LoadScene(EUnitList);
    EXPECT_TRUE(BRSceneLoading::Instance()->block->IsShown());
    Arrive();
    EXPECT_FALSE(BRSceneLoading::Instance()->block->IsShown());
}

TEST_F(SceneManager, TheBlockOfAChangeSurvivesTheFadeOutOfTheOneBefore)
{
    const auto loading = BRSceneLoading::Instance();
    BMPatcher::DownloadBackgroundAssetBundles();
    ASSERT_TRUE(BMPatcher::backgroundAssetBundle().IsDownloading());
    BMScene::LoadScene(EUnitList);
    EXPECT_TRUE(loading->block->IsShown());
    EXPECT_TRUE(loading->noticeText->IsShown());

    const Running fadeOut = RunAlways(loading->FadeOut());
    RunAlways(loading->FadeIn());
    Frames();
    EXPECT_FALSE(fadeOut.IsRunning());
    EXPECT_TRUE(loading->block->IsShown());

    Arrive();
    Pass(0.3);
    EXPECT_FALSE(loading->block->IsShown());
    EXPECT_FALSE(loading->noticeText->IsShown());
}

TEST_F(SceneManager, TheFirstScenesFollowTheEdition)
{
    EXPECT_EQ(BMScene::GetSceneName(EAuth), "AuthSceneKR");
    Settings::Current().identifier = "com.bromworks.avglobal";
    EXPECT_EQ(BMScene::GetSceneName(EAuth), "AuthScene");
    EXPECT_EQ(BMScene::GetSceneAssetBundleName(EAwakenTree), "");
    EXPECT_TRUE(BMScene::IsPackedScene(ENone));
}

using BackKey = ScreensTest;

TEST_F(BackKey, ClosesTheQuickMenuThenPopupsThenGoesBackThenAsksWhetherToQuit)
{
    Go(EUnitList);
    Ask("a");
    Ask("b");
    BMUserInfo::State().flotingMenuOpen = true;
    BMUserInfo::State()._flotingMenuOpen.Subscribe(&lifetime, [this](bool isOpen) {
        BMUserInfo::State().flotingMenuOpen = isOpen;
        trace("menu");
    });
    for (int press = 0; press < 4; ++press)
        PressBack();
    EXPECT_EQ(trace.Take(), "menu b:dismissed a:dismissed");
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);

    for (const bool isAsking : {true, false, true}) {
        PressBack();
        EXPECT_EQ(BMPopupBox::CheckContainPopupbox("PopupBoxCloseGame"_popup), isAsking);
    }
    EXPECT_FALSE(Application::IsQuitting());
    Tap("Yes");
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(BackKey, DoesNothingBehindAWaitPopupOrInASceneThatATutorialOpened)
{
    Go(EUnitList);
    const auto wait = Ask("wait", "PopupboxNetWait"_popup);
    Frames();
    PressBack();
    EXPECT_EQ(Stack(), "blur dim wait");
    BMPopupBox::ClosePopupBox(wait);

    BMTutorial::playTutorialID() = 7;
    BMScene::LoadTutorialScene(7, 0);
    Arrive();
    BMTutorial::playTutorialID() = BMTutorial::NoTutorial;
    PressBack();
    EXPECT_EQ(BMScene::CurrentScene(), EUnitList);
}

TEST_F(BackKey, AScreenMayIgnoreItCloseItsOwnPanelAndLeaveItsOwnWay)
{
    struct Room : BaseScene {
        bool IgnoresBackKey() const override { return isBusy; }
        bool CloseOwnPanel() override { return std::exchange(hasPanel, false); }
        void GoBack() override { ++leaves; }

        bool isBusy = true, hasPanel = true;
        int leaves = 0;
    };
    BMTutorial::playTutorialID() = 7;
    BMScene::LoadTutorialScene(7, 0);
    Arrive();
    const auto room = Build("{}")->Add<Room>();
    room->SetBackPressKey({.duringTutorial = true});
    BMTutorial::playTutorialID() = BMTutorial::NoTutorial;
    Ask("a");

    PressBack();
    EXPECT_TRUE(room->hasPanel);
    room->isBusy = false;
    PressBack();
    EXPECT_EQ(trace.Take(), "a:dismissed");
    EXPECT_TRUE(room->hasPanel) << "a message lies above it";
    PressBack();
    EXPECT_FALSE(room->hasPanel);
    PressBack();
    EXPECT_EQ(room->leaves, 1);
}

TEST_F(BackKey, ATouchOutsideAPanelHidesItAndRestoresWhatItNames)
{
    const auto canvas = Build(R"({"Canvas": {},
        "+": {"at": "300,200",
            "+Tip": {"active": false},
            "+Panel": {"template": "Panel", "at": "200x100", "SetActiveFalseBackBtn": {"initObjects": ["../Tip"]}}}})");
    const auto panel = canvas->FindBelow("Panel");
    for (const Vec2 outside : {Vec2{3, 3}, Vec2{1277, 717}}) {
        panel->Show(true);
        Pass(0.4);
        SimulatedInput::Tap(SimulatedInput::CenterOf(panel));
        EXPECT_TRUE(panel->IsOn());
        SimulatedInput::Tap(outside);
        EXPECT_FALSE(panel->IsOn());
    }
    EXPECT_TRUE(canvas->FindBelow("Tip")->IsOn());
    EXPECT_FALSE(canvas->FindBelow("TouchCatcher")->IsOn());
}

} // namespace
