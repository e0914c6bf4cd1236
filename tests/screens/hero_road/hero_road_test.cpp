/*
 * Checks the popup of milestones: rewards are given once, survive a lost reply and a restart, and
 * its ways lead on to other scenes. On an icon, clear means reached and complete means taken, and
 * the tests follow a milestone from one to the other. Presses go straight to the button without
 * waiting, so several can fall before the first reply. In a tutorial, events sent from outside
 * decide which press counts and when the claim is really made.
 */
#include "data/player/offers/missions.h"
#include "data/player/possessions/resources.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/tutorial_item.h"
#include "sample/server/core/handler.h"
#include "support/game_test.h"
#include "widgets/missions/mission_reward_icon_ui.h"

using testing::Contains, testing::Not;

namespace {

// A veteran, who has claimed the first five milestones and reached two more.
class HeroRoad : public GameTest {
protected:
    static constexpr std::int32_t FirstDue = 6, SecondDue = 7, Ahead = 8;

    // The default argument is made anew for each call, so no popup inherits the state of an
    // earlier one.
    void Open(const Ref<PBTutorialArg>& arg = Ref<PBTutorialArg>::Make("PopupBoxHeroRoad"_popup))
    {
        BMPopupBox::ShowPopupBox(arg);
        Settle();
    }

    static Link<MissionRewardIconUI> Milestone(std::int32_t id)
    {
        // Searches shown icons only and gives null if none has this ID, so the popup must be open
        // and settled first.
        for (const auto& icon : Scene::Root().GetAllBelow<MissionRewardIconUI>(SceneObject::Search::ShownOnly))
            if (icon->missionID == id)
                return icon;
        return nullptr;
    }

    // As a finger would that is faster than the servers.
    static void Touch(std::int32_t id) { Milestone(id)->receiveRewardBtn->Press(); }

    // A milestone of -1 stands for an event that awaits none in particular.
    static Ref<TutorialEvent> Event(TutorialEventType type, Link<TutorialItem> step, std::int32_t milestone = -1)
    {
        const auto event = Ref<TutorialEvent>::Make();
        event->tutorialEventType = type;
        event->heroRoadMissionID = milestone;
        event->eventItem = step;
        return event;
    }
};

} // namespace

TEST_F(HeroRoad, GivesEachMilestoneOnce)
{
    Go(SceneType::EMenu);
    BMPopupBox::CloseAllPopupBox();
    Settle();
    Press("HeroRoad/IconBtn");
    EXPECT_TRUE(Milestone(FirstDue)->clear && Milestone(SecondDue)->clear);
    EXPECT_FALSE(Milestone(Ahead)->clear);
    TakeRequests();

    const auto diamonds = BMUserInfo::GetResourceIntValue(ResourceType::EventCash);
    // No time passes between the three touches. The first request is still open, so neither the
    // repeat nor the other milestone may send a second one.
    Touch(FirstDue);
    Touch(FirstDue);
    Touch(SecondDue);
    Settle();
    EXPECT_THAT(TakeRequests(), Contains("GetAchievementRewardReq").Times(1));
    EXPECT_EQ(BMUserInfo::GetResourceIntValue(ResourceType::EventCash), diamonds + 150);
    EXPECT_TRUE(Milestone(FirstDue)->complete);
    // The touch that came too early is dropped and not queued, so this one is still waiting to be
    // taken. The 150 diamonds are the reward of the first alone.
    EXPECT_TRUE(Milestone(SecondDue)->clear);
    ExpectStoreMatchesAccount();

    RestartBoth();
    EXPECT_TRUE(BMUserInfo::CheckCompleteAchievementMission(FirstDue));
}

TEST_F(HeroRoad, AMilestoneWhoseReplyIsLostShowsAsTakenAfterTheNewLogin)
{
    Go(SceneType::EMenu);
    Open();
    servers.DelayReplies(1000);
    Touch(FirstDue);
    // Long enough for the request to reach the server, so that the cut loses only the reply.
    Pass(0.5);
    servers.CutLinks();
    servers.DelayReplies(0);
    // Leaves time for the new connection and login, which must tell the client that the reward is
    // already taken.
    Pass(30);
    EXPECT_TRUE(Milestone(FirstDue)->complete);
}

TEST_F(HeroRoad, LeadsToTheArenaAlsoAfterARefusal)
{
    Go(SceneType::EMenu);
    BMPopupBox::CloseAllPopupBox();
    Open();
    RefuseNext("CheckArenaInfoReq");
    Press("Ways/ArenaBtn");
    // The refusal's message has to go before the same button is tried again; it must not have
    // stayed locked.
    BMPopupBox::ClosePopupBox("PopupboxConfirm"_popup);
    Settle();
    Press("Ways/ArenaBtn");
    EXPECT_EQ(BMScene::CurrentScene(), SceneType::EPvPEntrance);
}

TEST_F(HeroRoad, InATutorialOnlyTheAwaitedMilestoneDoesAnything)
{
    using enum TutorialEventType;
    const auto opening = Scene::Root().AddChild("Opening")->Add<TutorialItem>();
    const auto waiting = Scene::Root().AddChild("Waiting")->Add<TutorialItem>();

    const auto arg = Ref<PBTutorialArg>::Make("PopupBoxHeroRoad"_popup);
    arg->isTutorialUI = true;
    arg->eventItem = Event(HeroRoadPopupbox, opening);
    Open(arg);
    // Opening the popup is itself the first step, completed by the event passed in with the
    // argument.
    EXPECT_TRUE(opening->IsComplete());
    TakeRequests();

    BMTutorial::SendEvent(Event(WaitHeroRoadReward, waiting, FirstDue));
    // While the step waits for FirstDue, closing, leaving and touching another milestone must all
    // be without effect.
    Press("PopupBoxHeroRoad/Close");
    Press("Ways/StoryBtn");
    Touch(SecondDue);
    EXPECT_FALSE(waiting->IsComplete());
    Touch(FirstDue);
    EXPECT_TRUE(waiting->IsComplete());
    // The awaited touch only completes the step. The claim is made by the HeroRoadReward event
    // below.
    EXPECT_THAT(TakeRequests(), Not(Contains("GetAchievementRewardReq")));

    BMTutorial::SendEvent(Event(HeroRoadReward, waiting));
    Settle();
    EXPECT_TRUE(Milestone(FirstDue)->complete);
    EXPECT_TRUE(BMPopupBox::CheckPopupBox("PopupBoxHeroRoad"_popup));
}
