/*
 * Drives the floating quick menu and the chat button against a sample server, and checks when they
 * show, where the routes lead and which badges they carry. The fixture goes through the hub to the
 * dungeon list, so each test starts there. Controls are pressed by object name, and the outcome is
 * read from what is shown, from the current scene and from the state in BMUserInfo. The client's
 * clock and the server's are moved by hand, because what happens on a new day depends on both.
 */
#include "account/auth.h"
#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/input/simulated_input.h"
#include "engine/ui/screen.h"
#include "framework/actions/day_refresh.h"
#include "framework/actions/instant_summon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/core/handler.h"
#include "sample/server/sample_screens.h"
#include "screens/floating/floating_menu_ui.h"
#include "support/game_test.h"

using testing::Contains, testing::HasSubstr, testing::IsEmpty, testing::IsSupersetOf, testing::Not, testing::SizeIs;
using enum SceneType;

namespace {

class QuickMenu : public GameTest {
protected:
    QuickMenu()
    {
        Go(EMenu);
        Go(EDungeonList);
    }

    // Looks the menu up from the root at each call, so that no test keeps a link to it over a
    // scene change or a restart.
    static Link<FloatingMenuUI> Menu() { return Scene::Root().GetBelow<FloatingMenuUI>(); }

    void PassMinutes(int minutes)
    {
        // Two steps of 30.5 seconds make 61, so three minutes become six steps and 183 seconds, a
        // little more than was asked for. Replies are awaited after each step, so that what one
        // step requests is answered before the next begins.
        for (int step = 0; step < minutes * 2; ++step) {
            Frame::Step(30.5);
            servers.AwaitReplies();
        }
        Settle();
    }

    // On both sides, and the client isn't told.
    void PassADay()
    {
        servers.Run([] { Server::Advance(TimeSpan::FromDays(1)); });
        BMUserInfo::SetCurrentTime(BMUserInfo::GetTime().AddHours(24));
        // Drops the requests noted so far, so that a later TakeRequests gives only those sent
        // after the jump.
        TakeRequests();
    }
};

TEST_F(QuickMenu, ShowsWhereTableProgressAndOptionAllow)
{
    EXPECT_TRUE(IsShown("OpenQuickMenu"));
    Press("OpenQuickMenu");
    // The option is switched off while the panel is open, which is the case where the open flag
    // could stay set behind a hidden menu.
    BMAuth::SetFlotingMenuOff(true, false);
    EXPECT_FALSE(Menu()->IsShown());
    EXPECT_FALSE(BMUserInfo::State().flotingMenuOpen) << "or it would swallow the back key";
    EXPECT_TRUE(IsShown("OpenChat"));
    BMAuth::SetFlotingMenuOff(false, false);
    EXPECT_TRUE(IsShown("OpenQuickMenu"));

    // There is no Settle before the next check, so it looks while the scene is still loading. Once
    // loaded, the hub must hide the menu and still hold just one.
    BMScene::LoadScene(EMenu);
    EXPECT_FALSE(IsShown("OpenChat")) << "while a scene loads";
    Settle();
    EXPECT_FALSE(Menu()->IsShown());
    EXPECT_THAT(Scene::Root().GetAllBelow<FloatingMenuUI>(), SizeIs(1));

    // It is the same scene as before with a new account, so here the player's progress hides both
    // buttons.
    SignIn(PlayerKind::New);
    Go(EDungeonList);
    EXPECT_FALSE(IsShown("OpenQuickMenu") || IsShown("OpenChat"));
}

TEST_F(QuickMenu, TheBackKeyClosesItAndItsRoutesLeadOn)
{
    Press("OpenQuickMenu");
    PressBack();
    EXPECT_FALSE(IsShown("Routes"));
    EXPECT_EQ(BMScene::CurrentScene(), EDungeonList);

    Press("OpenQuickMenu");
    // A refused route must not stay pending. The query sent afterwards doesn't come from the menu,
    // and its good reply must leave the scene alone; the next press of the route leads on.
    RefuseNext("JoinDimensionGachaReq");
    Press("ToSummons");
    BMPopupBox::CloseFrontPopupBox();
    SendSummonsQuery();
    Settle();
    EXPECT_EQ(BMScene::CurrentScene(), EDungeonList) << "another's reply opens nothing";
    Press("ToSummons");
    EXPECT_EQ(BMScene::CurrentScene(), EDimensionGacha);

    Press("OpenQuickMenu");
    Press("ToHub");
    EXPECT_EQ(BMScene::CurrentScene(), EMenu);
    ExpectStoreMatchesAccount();
}

TEST_F(QuickMenu, LeadsOutOfNoBattleThatIsBeingPaid)
{
    BMUserInfo::SetContents(1);
    Go(EDungeonTeamSetting);
    RefuseNext("DungeonStartReq");
    Press("GameStartBtn");
    BMPopupBox::CloseFrontPopupBox();
    EXPECT_TRUE(IsShown("OpenQuickMenu"));

    Pass(45); // the next look for a new day comes while the start is under way
    PassADay();
    // The reply is due after 19 seconds and the test looks after 18. With the 45 before, 63
    // seconds have passed, so the look for a new day falls into the wait.
    servers.DelayReplies(19);
    EXPECT_TRUE(SimulatedInput::TapNamed("GameStartBtn"));
    EXPECT_FALSE(IsShown("OpenQuickMenu"));
    Pass(18);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << "its message would lead to the hub";
}

TEST_F(QuickMenu, IsDraggedWithinTheScreenAndStaysThere)
{
    // The drop is almost in the corner, yet the button comes to rest at 32, 32. A drag must not
    // count as a press either, so the routes stay closed.
    SimulatedInput::Drag(SimulatedInput::CenterOf(Menu()->Object()), {1, 1});
    Settle();
    EXPECT_FALSE(IsShown("Routes"));
    RestartBoth();
    Go(EDungeonList);
    EXPECT_EQ(Menu()->Object()->transform.AnchoredPosition(), (Vec2{32, 32}));

    Press("OpenQuickMenu");
    // With the button at 32, the panel's left edge comes to 32 + 42 = 74.
    EXPECT_EQ(Screen::Bounds(Menu()->menuObj->transform).Min(), (Vec2{32 + 42, -Menu()->menuObjHeightPadding}));
}

TEST_F(QuickMenu, ItsButtonRepeatsTheBadgesOfThePanel)
{
    const auto idle = BMUserInfo::State().UserDungoenAutoPlayInfo;
    idle->RewardPeriodHours = 8;
    // The period is 8 hours: 9 hours since the last reward are past it, 7 are not. With a
    // DungeonID of -1 even 9 hours raise no alarm.
    for (const auto& [dungeon, hoursAgo, isFull] : {std::tuple{1, 9, true}, {1, 7, false}, {-1, 9, false}}) {
        idle->DungeonID = dungeon;
        idle->LastRewardDate = BMUserInfo::GetTime().AddHours(-hoursAgo);
        Frame::Step(301);
        const auto menu = Menu();
        EXPECT_EQ(menu->dungeonAlarm->IsOn(), isFull);
        EXPECT_EQ(menu->floatingNewAlarm->IsOn(), menu->gachaNewAlarm->IsOn());
        // The alert on the button is on as soon as one of three badges in the panel is. Those of
        // the shop and the summons depend on the account, so they are read and not presumed.
        EXPECT_EQ(menu->floatingAlartAlarm->IsOn(), isFull || menu->shopAlarm->IsOn() || menu->gachaAlarm->IsOn());
    }
}

TEST_F(QuickMenu, ANewDayLeadsToTheHubWhichFetchesIt)
{
    // With tickets missing, the map's refill timer fetches the day first.
    for (const int tickets : {0, 100}) {
        Go(EDungeonList);
        OnServer([&] { Server::Grant({ResourceType::TotalDungeonTicket, -1, -1, tickets}); });
        Refresh();
        PassADay();
        PassMinutes(3);
        // Exactly one message may be open, however many places have noticed the new day. Closing
        // it leads to the hub.
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
        PressBack();
        EXPECT_EQ(BMScene::CurrentScene(), EMenu);
        EXPECT_FALSE(DayRefresh::IsDue());
    }

    // The shop tells it itself.
    Go(EStore);
    PassADay();
    PassMinutes(3);
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
    PressBack();
    ASSERT_EQ(BMScene::CurrentScene(), EMenu);

    PassADay();
    ASSERT_TRUE(DayRefresh::IsDue());
    // In the hub no message has to be closed first: 61 seconds are enough for the day to be
    // fetched.
    PassMinutes(1);
    EXPECT_THAT(TakeRequests(), IsSupersetOf({"CheckServerInfoReq", "CheckEventInfoReq"}));
    EXPECT_FALSE(DayRefresh::IsDue());
    ExpectStoreMatchesAccount();
}

// What scrolls can be moved into the open, and what is half as wide as the screen is a backdrop.
TEST_F(QuickMenu, NeitherItNorTheChatCoversAControlOfAnyScene)
{
    auto names = SampleScreens::SceneNames();
    std::erase_if(names, [](const auto& name) { return SampleScreens::IsStartUp(name) || SampleScreens::IsSignIn(name); });
    for (const std::string& name : names) {
        SampleScreens::Open(name);
        Settle();
        // The shapes are 16:9, 4:3 and 21:9, since controls move with the edges they are anchored
        // to.
        for (const auto& [width, height] : {std::pair{1280, 720}, {1280, 960}, {1680, 720}}) {
            Window::SetSize(width, height);
            Frames(2);
            for (const auto& button : {Scene::Root().FindBelow("OpenQuickMenu"), Scene::Root().FindBelow("OpenChat")}) {
                if (!button->IsShown())
                    continue;
                for (const auto& control : Scene::Root().GetAllBelow<Control>(SceneObject::Search::ShownOnly)) {
                    const auto object = control->Object();
                    const Rect bounds = Screen::Bounds(object->transform);
                    // The button is itself a control and would overlap itself. At a width of 1280,
                    // a control of 639 counts and one of 640 is taken for a backdrop.
                    const bool counts = object != button && !object->GetAbove<ScrollArea>() && bounds.width < float(width) / 2;
                    EXPECT_FALSE(counts && bounds.Overlaps(Screen::Bounds(button->transform)))
                        << fmt::format("{} --size {}x{}: {} covers {}", name, width, height, button->name, object->Path());
                }
            }
        }
    }
}

TEST_F(QuickMenu, ALateReplyOpensNoScreenInALesson)
{
    Go(SceneType::EUnitList);
    // The store's reply is two seconds away when the lesson is loaded, and four seconds let it
    // arrive inside the lesson.
    servers.DelayReplies(2);
    BMUserInfo::GoToStore();
    BMScene::LoadTutorialScene(12, 0);
    Pass(4);
    EXPECT_TRUE(BMScene::inTutorialScene());
}

} // namespace
