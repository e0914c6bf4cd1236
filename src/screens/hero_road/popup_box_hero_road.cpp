/*
 * Builds a road of fame milestones by copying one hidden icon, sorted by the fame each asks for,
 * and lays it out anew after each copy: content width, scroll position, fame text and bar length.
 * Start gathers the milestones and runs BuildRoad, which pauses between batches. A click on an
 * icon ends in Claim, which sends the request at once or, in a tutorial, only reports the awaited
 * step as done; the request then goes out when the HeroRoadReward event comes. InitPopupbox has to
 * run before Start, since Start and the buttons read arg.
 */
#include "base/enums/rewards/achievement_type.h"
#include "content/tables/row_search.h"
#include "data/player/offers/missions.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/missions/achievements.h"
#include "data/rules/missions/mission_info.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/tweens.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/tutorial_item.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/protocol/game/missions.h"
#include "net/session/request_guard.h"
#include "widgets/missions/mission_reward_icon_ui.h"

namespace {

using enum TutorialEventType;

// The road's measures. Its content stretches with the view, which leaves that much of the screen to others.
constexpr float RoadStart = 220, RoadEnd = 50, Spacing = 150;
constexpr float ScreenWidth = 1280, WidthOfOthers = 400;
constexpr float FocusX = 470; // where the view shows the next reward
constexpr double SecondsToScroll = 0.5;

} // namespace

// The rewards of fame as milestones on a road, which a bar follows as far as the player has come. In a tutorial only the
// milestone that it waits for does anything.
class PopupBoxHeroRoad : public PopupBoxBase {
public:
    Link<Button> closeBtn, storyBtn, requestBtn, awakenBtn, arenaBtn;
    Link<MissionRewardIconUI> rewardOrigin; // the milestone that is copied
    Link<ScrollArea> scrollRect;
    Link<SceneObject> progressBar; // begins where the first milestone's spacing does
    Link<BCTMPro> fameValue;
    // Serves as the divisor of a remainder in BuildRoad, so it must not be 0.
    std::int32_t rewardInitCountAtOnce = 10;
    float rewardInitTime = 0.05f;
    FIELDS_OF(PopupBoxBase, closeBtn, storyBtn, requestBtn, awakenBtn, arenaBtn, rewardOrigin, scrollRect, progressBar, fameValue,
              rewardInitCountAtOnce, rewardInitTime)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        arg = boxArg.As<PBTutorialArg>();
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(*event); });
    }

protected:
    void Start() override
    {
        rewardOrigin->Object()->Show(false);
        requestBtn->Object()->Show(false);
        OnPress(closeBtn, [this] { CloseSelf(); });
        OnPress(storyBtn, [] {
            BMContents::SendDungeonListScene();
            BMScene::LoadScene(SceneType::EDungeonList);
        });
        OnPress(requestBtn, [] { BMScene::LoadScene(SceneType::EWorldScene); });
        OnPress(awakenBtn, [] { BMScene::LoadScene(SceneType::EUnitList); });
        OnPress(arenaBtn, [this] { doors.ToArena(ArenaKind::Arena); });

        auto milestones = BMMissionAchievement::GetAchievementList(AchievementType::HeroRoad);
        // Both the places on the road and Progress::Add need rising goals.
        SortBy(milestones, [](const auto& milestone) { return milestone->GetClearValue(); });
        Run(BuildRoad(std::move(milestones)));

        if (IsInTutorial() && arg->eventItem && arg->eventItem->eventItem)
            arg->eventItem->eventItem->Completed();
    }

private:
    // How far the fame reaches between the milestone before it and the one after it.
    struct Progress {
        std::int64_t fame = 0;
        std::int32_t passed = 0; // milestones
        std::int64_t before = 0;
        std::optional<std::int64_t> after{};

        // Takes the milestones in order of rising goals. A goal equal to the fame is not passed
        // but becomes the one after, so that the bar fills its whole spacing: with fame 200 and
        // goals 100, 200 and 300, passed is 1, before 100 and after 200, and the share is 1.
        void Add(std::int32_t place, std::int64_t goal)
        {
            if (goal < fame) {
                passed = place;
                before = goal;
            } else if (!after) {
                after = goal;
            }
        }

        float Length() const
        {
            // Fame 250 between goals 200 and 300 with 2 passed gives 150 * (2 + 0.5) = 375.
            // Without a later goal the bar runs one full spacing past the last passed milestone.
            // The comparison also keeps the divisor from being 0 when the fame and the first goal
            // are both 0.
            const bool isBetween = after && *after > before;
            const float share = isBetween ? static_cast<float>(fame - before) / static_cast<float>(*after - before) : 1;
            return Spacing * (static_cast<float>(passed) + share);
        }
    };

    bool IsInTutorial() const { return arg && arg->isTutorialUI; }

    // Asks about the tutorial at the press, not when it subscribes, so the button stays wired and
    // merely does nothing during a tutorial.
    void OnPress(Link<Button> button, std::function<void()> action)
    {
        button->OnPress().Subscribe(this, [this, action = std::move(action)] {
            if (!IsInTutorial())
                action();
        });
    }

    // A coroutine that takes the list by value, since its frame has to keep the milestones alive
    // across the pauses.
    Sequence BuildRoad(Rows<MissionInfo> milestones)
    {
        Progress progress{.fame = BMUserInfo::GetResourceIntValue(ResourceType::FamePoint, -1, -1)};
        float nextReward = -1;
        std::int32_t place = 1;
        for (const auto& milestone : milestones) {
            const float x = RoadStart + Spacing * static_cast<float>(place);
            AddMilestone(milestone, x);
            if (nextReward < 0 && !BMUserInfo::CheckCompleteAchievementMission(milestone->missionID))
                nextReward = x;
            progress.Add(place, milestone->GetClearValue());

            // With 10 at once it pauses at places 9, 19, 29 and so on, after that milestone is
            // added but before it is laid out.
            if (place % rewardInitCountAtOnce == rewardInitCountAtOnce - 1)
                co_await Seconds(rewardInitTime);
            LayOut(place, nextReward, progress);
            ++place;
        }
        co_await NextFrame();
        progressBar->MoveToLast();
    }

    void AddMilestone(Ref<const MissionInfo> milestone, float x)
    {
        const auto object = rewardOrigin->Object()->Copy(scrollRect->content);
        const auto icon = object->Get<MissionRewardIconUI>();
        object->Show(true);
        object->transform.SetAnchoredPosition({x, 0});
        icon->OnClickMissionClear().Subscribe(this, [this](std::int32_t id) { Claim(id); });
        const auto isThis = [id = milestone->missionID](std::int32_t claimed) { return claimed == id; };
        // Only an ack with this milestone's ID passes the filter, so one claim does not redraw the
        // whole road.
        KeepDrawn(
            this, [icon, milestone] { icon->Init(*milestone, /*bDungeonName=*/false); },
            GameServer::OnGetAchievementRewardAck().Where(isThis));
    }

    void LayOut(std::int32_t milestones, float nextReward, const Progress& progress)
    {
        auto& content = scrollRect->content->transform;
        // Ten milestones make 1500 + 220 + 50 = 1770; less the 1280 - 400 = 880 of the view, 890
        // is added to the stretched width.
        const float length = Spacing * static_cast<float>(milestones) + RoadStart + RoadEnd;
        content.SetAddedSize({length - ScreenWidth + WidthOfOthers, content.AddedSize().y});
        // Each milestone starts the scroll again, so the earlier one is stopped before both pull
        // at the same content.
        scrolling.Kill();
        // A reward at 820, the fourth place, moves the content to 470 - 820 = -350.
        scrolling = Tweens::Scroll(scrollRect, {FocusX - nextReward, scrollRect->ContentPosition().y}, SecondsToScroll);
        scrolling.SetEase(Ease::OutSine);
        fameValue->SetText(FormatNumber(progress.fame, "#,##0"));
        progressBar->transform.SetWidth(progress.Length());
    }

    void Claim(std::int32_t achievementID)
    {
        if (!IsInTutorial())
            SendClaim(achievementID);
        else if (awaitedAchievement == achievementID)
            awaitedStep.Complete(WaitHeroRoadReward);
    }

    void SendClaim(std::int32_t achievementID)
    {
        // The lambda borrows achievementID, so it is valid only while this call runs.
        claim.Send([&] { GameServer::GetAchievementRewardReq(achievementID); });
    }

    // The player may have claimed that one by himself: then the next that he can claim, or -1.
    static std::int32_t ClaimableFrom(std::int32_t achievementID)
    {
        if (BMMissionAchievement::CheckClearMission(achievementID))
            return achievementID;
        // Searches in the list's own order, not sorted by goal as in Start.
        const auto next =
            FindFirst(BMMissionAchievement::GetAchievementList(AchievementType::HeroRoad),
                      [](const auto& milestone) { return BMMissionAchievement::CheckClearMission(milestone.missionID); });
        return next ? next->missionID : -1;
    }

    void OnTutorialEvent(const TutorialEvent& event)
    {
        if (event.tutorialEventType == WaitHeroRoadReward) {
            // Await comes first, because the step may be completed a few lines below, when nothing
            // can be claimed. The tutorial then need not wait for a click that can't come, and a
            // later HeroRoadReward finds -1 and sends nothing.
            awaitedStep.Await(event);
            awaitedAchievement = ClaimableFrom(event.heroRoadMissionID);
            if (awaitedAchievement == -1)
                awaitedStep.Complete(WaitHeroRoadReward);
        } else if (event.tutorialEventType == HeroRoadReward && awaitedAchievement != -1) {
            SendClaim(awaitedAchievement);
        }
    }

    Ref<PBTutorialArg> arg; // none when something else has opened it
    AwaitedStep awaitedStep;
    std::int32_t awaitedAchievement = -1;
    Doors doors;
    RequestGuard claim;
    Tween scrolling;
};
COMPONENT(PopupBoxHeroRoad)
