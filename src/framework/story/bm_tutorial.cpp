/*
 * Decides which tutorial is due, remembers the one that runs, and carries out those requests of
 * its steps that concern no single screen. CheckOpenTutorial picks the first due tutorial and sets
 * the id that the rest reads. Steps report through SendEvent, which acts on the event here and
 * then publishes it to the subscribers of OnDispatchEvent. Finished tutorials are noted locally
 * and sent to the server, with a list kept for sending them again. AwaitedStep holds one event
 * until the matching action is done.
 */
#include "framework/story/bm_tutorial.h"

#include "content/rows/tutorial_rows.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/missions.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/stories.h"
#include "data/rules/missions/tutorials.h"
#include "engine/core/managed.h"
#include "engine/scene/scene.h"
#include "framework/actions/arena_doors.h"
#include "framework/actions/doors.h"
#include "framework/actions/story_playback.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/tutorial_common_scene.h"
#include "framework/story/tutorial_guide.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_manager.h"
#include "net/protocol/game/merchant.h"
#include "net/protocol/game/tutorial.h"

#include <set>

namespace BMTutorial {

namespace {

struct State {
    std::int32_t playTutorialID = NoTutorial;
    Link<TutorialCommonScene> common;
    Subject<Ref<TutorialEvent>> dispatchEvent;
    std::vector<std::int32_t> passedOver;
    std::set<std::pair<std::int32_t, std::int32_t>> saved; // by account
};
Managed<State> state;
Managed<Doors> doors;

void Load(SceneType scene)
{
    BMScene::LoadScene(scene, {.stack = false});
}

void PlayStory(const TutorialEvent& event)
{
    // The step is captured by itself, because the event is only borrowed and the story ends later.
    // It may be null.
    BMContents::StartStory(BMContents::GetStory(event.storySetID, 1), [step = event.eventItem] {
        if (step)
            step->Completed();
    });
}

// What concerns no single screen.
void OnTutorialEvent(const TutorialEvent& event)
{
    using enum TutorialEventType;
    using enum SceneType;
    auto& selections = BRLocalData::Instance();

    switch (event.tutorialEventType) {
    case MoveTutorialScene: return BMScene::LoadTutorialScene(playTutorialID(), event.nextSceneID);
    case SaveTutorialServer: return SaveTutorial(playTutorialID());
    case MoveMenuScene: return BMScene::LoadScene(EMenu, {.stack = false, .refresh = true});
    case MoveArenaScene: return ArenaDoors::Ask(ArenaKind::Arena);
    case MoveTagArenaScene: return ArenaDoors::Ask(ArenaKind::TagArena);
    case MoveWorldArenaScene: return ArenaDoors::Ask(ArenaKind::WorldArena);
    case MoveDimensionGapDungeon: return doors->ToDimensionGap();
    // Only sends the request; no scene is loaded here.
    case MovePopupStoreScene: GameServer::GetPackmanInfoReq(); return;
    case MoveTrainingTowerScene: return Load(ETrainingTowerDungeon);
    case MoveGachaScene: return Load(EDimensionGacha);
    case MoveUnitDetailScene: return Load(EUnitDetail);
    case ScenarioPopupbox: return PlayStory(event);
    case MoveHeroDungeon: return Load(EHeroDungeonChapterSelect);
    case MoveOrdeal: return Load(EOrdealDungeonStageSelect);
    case MoveBossDungeon: return Load(EBossDungeonStageSelect);
    case MoveDungeonListScene:
        // Both selections are set before the scene is asked for, so that the list finds them when
        // it opens.
        selections.SelectHardMode = false;
        selections.SelectDungeonSeason = event.selectDungeonSeason;
        return Load(EDungeonList);
    default: return;
    }
}

// A tutorial that has become needless counts as finished.
bool IsDue(const TutorialOpenSpec& tutorial)
{
    if (!Tutorials::IsReached(tutorial) || std::ranges::count(state->passedOver, tutorial.tutorialID) > 0)
        return false;
    // From here on the test has a side effect: a needless tutorial is recorded as finished and
    // reported to the server, then refused. Its next check should thus come after it is marked.
    if (!tutorial.CheckSkipTutorial())
        return true;
    BMUserInfo::AddTutorial(tutorial.tutorialID);
    GameServer::TutorialSaveReq(tutorial.tutorialID);
    return false;
}

} // namespace

std::int32_t& playTutorialID()
{
    return state->playTutorialID;
}

bool CheckOpenTutorial()
{
    // The order of the list is the priority, and the search ends at the first hit. If nothing is
    // due, the current id is left alone.
    for (const auto& tutorial : Tutorials::All())
        if (IsDue(*tutorial)) {
            playTutorialID() = tutorial->tutorialID;
            return true;
        }
    return false;
}

void PassOver(std::int32_t tutorialID)
{
    // Kept in memory only. A repeated entry does no harm, as IsDue just asks whether there is one.
    state->passedOver.push_back(tutorialID);
    playTutorialID() = NoTutorial;
}

bool CheckTutorialClearDungeon(std::int32_t dungeonID)
{
    // The dungeon is compared first, so IsDue, which may save, runs only for tutorials of this
    // dungeon. The one to play is not changed.
    return std::ranges::any_of(
        Tutorials::All(), [dungeonID](const auto& tutorial) { return tutorial->dungeonClear == dungeonID && IsDue(*tutorial); });
}

void SaveTutorial(std::int32_t tutorialID)
{
    if (tutorialID == NoTutorial)
        return;
    // Noted before the request goes out, so SaveLostOnes can send it again if it gets lost.
    state->saved.emplace(BMUserInfo::State().AccountID, tutorialID);
    BMUserInfo::AddTutorial(tutorialID);
    GameServer::NewTutorialSaveReq(tutorialID);
}

void SaveLostOnes()
{
    // Walks a copy, because SaveTutorial inserts into the same set. Entries of other accounts are
    // kept but skipped: one saved under account 1 is not sent while account 2 is logged in.
    for (const auto& [account, tutorialID] : std::set(state->saved))
        if (account == BMUserInfo::State().AccountID && !BMUserInfo::CheckClearTutorial(tutorialID))
            SaveTutorial(tutorialID);
}

void PutOff()
{
    // Clears the id before the hub loads, so IsPlaying is already false there. The id is passed by
    // value, so the reset inside doesn't alter what was noted.
    PassOver(playTutorialID());
    BMScene::LoadScene(SceneType::EMenu, {.stack = false, .refresh = true});
}

Link<SceneObject> Canvas()
{
    const auto manager = Singleton<TutorialManager>::Existing();
    return manager ? manager->canvas : nullptr;
}

Link<TutorialCommonScene>& common()
{
    return state->common;
}

void ShowTutorial(std::string_view name)
{
    // Owned by the program, so a change of scene doesn't cancel the load. The canvas is looked up
    // when the guide arrives.
    BMPopupBox::InstantiatePoupBoxPrefab(name).NotNone().Subscribe(
        &Owner::Program(), [](const Link<SceneObject>& guide) { guide->SetParent(Canvas()); });
}

void ClearCanvas()
{
    playTutorialID() = NoTutorial;
    // Guides are made anew by ShowTutorial and can be destroyed; the other children are only
    // hidden and remain on the canvas.
    for (const auto& child : Canvas()->Children())
        if (child->Get<TutorialGuide>())
            child->Destroy();
        else
            child->Show(false);
}

void UpdateTutorialStepText(const TutorialItem& item)
{
    if (const auto manager = Singleton<TutorialManager>::Existing())
        manager->UpdateTutorialStepText(item.Object()->name);
}

Stream<Ref<TutorialEvent>> OnDispatchEvent()
{
    return state->dispatchEvent;
}

void SendEvent(const Ref<TutorialEvent>& event)
{
    // Subscribers hear of the event after the general handling, and also of types that the switch
    // ignores.
    OnTutorialEvent(*event);
    state->dispatchEvent.Publish(event);
}

} // namespace BMTutorial

void AwaitedStep::Await(const TutorialEvent& event)
{
    // Keeps a copy, as the caller's event may be gone when the step is completed. It replaces one
    // still awaited.
    awaited = Ref<TutorialEvent>::Make(event);
}

bool AwaitedStep::Awaits(TutorialEventType type) const
{
    // An event without an item is never awaited, so Complete can use the item without a test.
    return awaited && awaited->tutorialEventType == type && awaited->eventItem;
}

bool AwaitedStep::Complete(TutorialEventType done)
{
    if (!Awaits(done))
        return false;
    // Emptied before Completed runs, so a next step that is awaited from within it isn't wiped
    // out. The event itself lives until the call returns, and a second Complete finds nothing.
    std::exchange(awaited, nullptr)->eventItem->Completed();
    return true;
}
