/*
 * Builds a popup that shows a season's story missions as a row of rewards, with a progress bar and
 * the player's hero. Start finds the season's current dungeon and the missions the player holds,
 * sorts them by clear value, and starts two sequences. One sizes the track, scrolls to the first
 * open reward and adds the items in batches; the other loads the hero's model. The sort and
 * curDungeon must come before the track is laid out, since the bar's length depends on both.
 */
#include "base/enums/battle/e_unit_animation.h"
#include "base/records/events/br_mission_info.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/core/sort.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tweens.h"
#include "framework/actions/mission_claims.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/session/request_guard.h"
#include "widgets/missions/mission_reward_icon_ui.h"

namespace {

using Missions = std::vector<Ref<const MissionInfo>>;

constexpr float StartOffset = 220;
constexpr float EndOffset = 80; // half a card or a hero, and a margin
constexpr float StepWidth = 150;
constexpr float ItemY = 3;
// Where in the view the first reward that is not taken comes to stand.
constexpr float FocusX = 470;
constexpr double ScrollSeconds = 0.5;
constexpr Vec3 HeroScale{3, 3, 1};

// Steps count from 1; 0 is the start of the track.
float PlaceOf(float step)
{
    // Step 1 stands at 220 + 150 = 370, step 3 at 670. StepsCovered gives fractions, so a place
    // may lie between two rewards.
    return StartOffset + StepWidth * step;
}

// The id before the first dungeon of that dungeon's season: a season's ids may begin anywhere.
std::int32_t StartOfSeason(std::int32_t dungeonID)
{
    // One less than the first ID, so that the first dungeon already counts as progress: a season
    // that opens with 2001 gives 2000. An empty floor gives 0.
    const auto floor =
        BMContents::GetFloorDungeonList(ContentsType::Dungeon, /*floor=*/1, BMContents::GetDunegonSeason(dungeonID));
    return floor.empty() ? 0 : floor.front()->DungeonID() - 1;
}

// How many steps of the track lie behind a player who has come to that dungeon. Beyond the last goal it is one more.
float StepsCovered(const Missions& missions, std::int32_t dungeonID)
{
    // Needs the missions in ascending order of clear value. With goals 10, 20 and 30, dungeon 15
    // finds the goal 20: one goal passed, plus (15 - 10) / (20 - 10) of a step, makes 1.5. Dungeon
    // 31 gives 4, and an empty list gives 1.
    const auto next = std::ranges::find_if(missions, [&](const auto& mission) { return mission->GetClearValue() >= dungeonID; });
    const auto passed = float(next - missions.begin());
    if (next == missions.end())
        return passed + 1;
    const auto from = float(next == missions.begin() ? StartOfSeason(dungeonID) : (*std::prev(next))->GetClearValue());
    return passed + (float(dungeonID) - from) / std::max(float((*next)->GetClearValue()) - from, 1.0f);
}

} // namespace

// The rewards along a season's story, on a track that the player's hero walks.
class PopupBoxStoryRush : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<MissionRewardIconUI> rewardOrigin;
    Link<ScrollArea> scrollRect;
    Link<SkeletonGraphic> skeletonAnimation;
    Link<SceneObject> progressBarObj, progressBar;
    Link<BCTMPro> dungeonTitle;
    std::int32_t rewardInitCountAtOnce = 10;
    float rewardInitTime = 0.05f;
    Link<SceneObject> season0Text, season1Text;
    FIELDS_OF(PopupBoxBase, closeBtn, rewardOrigin, scrollRect, skeletonAnimation, progressBarObj, progressBar, dungeonTitle,
              rewardInitCountAtOnce, rewardInitTime, season0Text, season1Text)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        const std::int32_t season = BRLocalData::Instance().SelectDungeonSeason;
        curDungeon = BMContents::GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, season);
        dungeonTitle->SetText(BMContents::DungeonName(curDungeon));
        season0Text->Show(season == 0);
        season1Text->Show(season != 0);

        // A mission that the player doesn't hold has no place on the track.
        Missions missions = BMMission::GetStoryRushMission(season);
        // LayOutTrack reads IsReceived from GetMission without a null check and depends on this
        // filter.
        std::erase_if(missions, [](const auto& mission) { return !BMUserInfo::GetMission(mission->missionID); });
        SortBy(missions, [](const auto& mission) { return mission->GetClearValue(); });
        Run(DelayRefresh(missions));
        Run(ShowHero(BMUserInfo::State().ProfileID));
    }

private:
    // Takes the list by value, because the sequence outlives Start's local vector once it waits.
    Sequence DelayRefresh(Missions missions)
    {
        LayOutTrack(missions);
        for (std::ptrdiff_t step = 1; step <= std::ssize(missions); ++step) {
            AddItem(missions[step - 1], step);
            // With a batch of 10 the pauses come after items 9, 19 and 29. The lower bound of 1
            // prevents a remainder by zero; at 1, a pause follows each item.
            if ((step + 1) % std::max(rewardInitCountAtOnce, 1) == 0)
                co_await Seconds(rewardInitTime);
        }
        progressBarObj->MoveToLast();
    }

    // The content is at least as wide as the view.
    void LayOutTrack(const Missions& missions)
    {
        const float covered = StepsCovered(missions, curDungeon);
        // Ten missions need 220 + 1500 + 80 = 1800, so a view 1000 wide has an overhang of 800.
        // Beyond the last goal, covered is one more than the number of missions, and the track
        // grows by that step.
        const float length = PlaceOf(std::max(float(missions.size()), covered)) + EndOffset;
        const float overhang = std::max(length - scrollRect->Object()->transform.Width(), 0.0f);
        Transform& content = scrollRect->content->transform;
        content.SetAddedSize({overhang, content.AddedSize().y});
        progressBar->transform.SetWidth(StepWidth * covered);

        const auto isOpen = [](const auto& mission) { return !BMUserInfo::GetMission(mission->missionID)->IsReceived; };
        const auto open = std::ranges::find_if(missions, isOpen);
        if (open == missions.end())
            return;
        // A negative x moves the content left. If the third reward is the first open one, 470 -
        // 670 gives -200. The first reward would give 100 and is held at 0; a late one stops at
        // -overhang, the end of the content.
        const float x = std::clamp(FocusX - PlaceOf(float(open - missions.begin() + 1)), -overhang, 0.0f);
        Tweens::Scroll(scrollRect, {x, scrollRect->ContentPosition().y}, ScrollSeconds).SetEase(Ease::OutSine);
    }

    void AddItem(Ref<const MissionInfo> mission, std::ptrdiff_t step)
    {
        const auto object = rewardOrigin->Object()->Copy(scrollRect->content);
        object->name = fmt::format("Mission{}", mission->missionID);
        object->transform.SetAnchoredPosition({PlaceOf(float(step)), ItemY});
        object->Show(true);

        const auto item = object->Get<MissionRewardIconUI>();
        item->Init(*mission, /*bDungeonName=*/true);
        item->OnClickMissionClear().Subscribe(this, [this](std::int32_t missionID) { ClaimMission(claim, missionID); });
        // Each item hears the reply for any mission, so it compares IDs and redraws only for its
        // own.
        GameServer::OnGetMissionRewardAck().Subscribe(this, [item, mission](std::int32_t missionID) {
            if (missionID == mission->missionID)
                item->Init(*mission, /*bDungeonName=*/true);
        });
    }

    Sequence ShowHero(std::int32_t heroID)
    {
        const auto hero = skeletonAnimation->Object();
        // Hidden until a skeleton is in place. If the model or its SkeletonGraphic is not found,
        // the hero stays hidden.
        hero->Show(false);
        const auto model = co_await Next(BMUnit::LoadUnitSDPrefab(heroID, BMUserInfo::GetUnitSkinIndexFromID(heroID)));
        const auto figure = model ? model->Root().GetBelow<SkeletonGraphic>() : nullptr;
        if (!figure)
            co_return;
        skeletonAnimation->SetSkeletonData(figure->GetSkeletonData());
        // Data and skin are set before Initialize, which builds the skeleton from them; Play needs
        // the skeleton built.
        skeletonAnimation->SetInitialSkin(BMUserInfo::GetUnitExclusiveSkinIndexFromID(heroID));
        skeletonAnimation->Initialize();
        hero->Show(true);
        hero->transform.SetLocalScale(HeroScale);
        skeletonAnimation->Play(EnumName(EUnitAnimation::PlayWait), {.loop = true});
    }

    std::int32_t curDungeon = -1;
    RequestGuard claim;
};
COMPONENT(PopupBoxStoryRush)
