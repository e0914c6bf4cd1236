/*
 * Walks an index through the entries of a story: Advance decides whether to hold back, to rest or
 * to step on, NextActionTarget finds or makes the entry's object, and Begin starts it. The end of
 * an action comes back through Steps as a 0 and leads to Advance again. A held entry is only the
 * flag nextAction, which Release or a touch redeems. Once the story has ended, Advance and
 * SetHurried do nothing.
 */
#include "screens/story/story_player.h"

#include "engine/core/log.h"
#include "engine/flow/clock.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/bm_scene.h"
#include "screens/story/story_action.h"
#include "screens/story/story_script.h"

namespace {

constexpr float HurriedSpeed = 100;
// How long a line that was hurried stays to be read.
constexpr double RestSeconds = 5;

} // namespace

// A scene change takes the story with it.
void StoryPlayer::Created()
{
    // The player publishes its own 1 on the same subject, and that must not ask for another entry.
    Steps().Where([](std::int32_t step) { return step == 0 && !BMScene::isMoveScene(); }).Subscribe(this, [this] {
        NextAction();
    });
    Object()->Get<Button>()->EveryPress().Subscribe(this, [this] { Touch(); });
}

void StoryPlayer::PauseStory()
{
    // From touches this goes back to playing by itself; otherwise it pauses, and a second press
    // leaves it paused.
    puase = !touchPlay;
    touchPlay = false;
    Release();
}

void StoryPlayer::TouchPlayStory()
{
    puase = false;
    touchPlay = true;
    Release();
}

void StoryPlayer::Release()
{
    SetHurried(false);
    ModeChanged();
    // The flag is cleared before the call, as Advance may hold the entry back again and set it
    // anew.
    if (std::exchange(nextAction, false))
        NextAction();
}

void StoryPlayer::EndStory()
{
    // Destroyed comes here again after ReachEnd, and that second call must leave the game's speed
    // alone.
    if (std::exchange(hasEnded, true))
        return;
    isHurried = false;
    Clock::SetTimeScale(1);
}

void StoryPlayer::ReachEnd()
{
    EndStory();
    Steps().Publish(1);
}

void StoryPlayer::SetHurried(bool on)
{
    if (hasEnded)
        return;
    isHurried = on;
    Clock::SetTimeScale(on ? HurriedSpeed : 1);
}

void StoryPlayer::Touch()
{
    if (puase)
        return;
    // The hurry comes first: where AwaitsTouch depends on it, as in a comic, Advance would
    // otherwise hold the entry back again.
    SetHurried(true);
    if (touchPlay && std::exchange(nextAction, false))
        NextAction();
}

void StoryPlayer::HoldBack()
{
    SetHurried(false);
    nextAction = true;
}

void StoryPlayer::Advance(bool mayRest)
{
    if (hasEnded)
        return;
    if (puase || (touchPlay && AwaitsTouch()))
        return HoldBack();

    // Worked out before SetHurried(false) clears the flag that it reads.
    const bool rests = mayRest && !touchPlay && isHurried && preAction && preAction->IsLine();
    if (!StaysHurried())
        SetHurried(false);
    if (rests) {
        RunWith(this, RestThenAdvance());
        return;
    }
    // An empty script goes from -1 to 0 and ends there; with three entries the index stops at 3,
    // however often this runs.
    if (!IsOver())
        ++actionIndex;
    NextActionTarget();
}

Sequence StoryPlayer::RestThenAdvance()
{
    co_await Seconds(RestSeconds);
    // preAction is still the same line, so a touch during the rest could otherwise make it rest
    // once more.
    Advance(/*mayRest=*/false);
}

void StoryPlayer::NextActionTarget()
{
    const StoryEntry* entry = EntryAt(actionIndex);
    if (!entry)
        return ReachEnd();

    if (!entry->targetPrefab.empty()) {
        const auto* target = actionList.Find(entry->targetPrefab);
        return PlayNew(target && *target ? (*target)->Object()->Find(entry->prefab) : nullptr);
    }
    // An action that is already known begins again without Prepare. This is also how an entry held
    // back at a page's turn gets started.
    if (const auto* known = actionList.Find(entry->prefab); known && *known) {
        preAction = *known;
        return Begin(preAction);
    }
    MakeObject(*entry).Subscribe(this, [this](Link<SceneObject> object) {
        if (!object)
            return PassOver("it is missing");
        object->SetParent(Object());
        PlayNew(object);
    });
}

void StoryPlayer::PlayNew(Link<SceneObject> object)
{
    const auto action = object ? object->Get<StoryAction>() : nullptr;
    if (!action)
        return PassOver("it has no action");

    const StoryEntry& entry = *EntryAt(actionIndex);
    actionList[entry.prefab] = action;
    try {
        Prepare(action, entry);
    } catch (const std::exception& error) { // a damaged template
        return PassOver(error.what());
    }
    // The action is prepared and in the list by now. Stepping back from 4 to 3 lets the next
    // Advance reach 4 again and begin it from there.
    if (entry.targetPrefab.empty() && TurnsPage(action)) {
        --actionIndex;
        return HoldBack();
    }
    preAction = action;
    Begin(action);
}

void StoryPlayer::PassOver(std::string_view reason)
{
    Log::Warning("{}: the story's entry {} is passed over: {}", Object()->Path(), EntryAt(actionIndex)->prefab, reason);
    ++actionIndex;
    NextActionTarget();
}
