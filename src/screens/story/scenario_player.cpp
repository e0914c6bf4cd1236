#include "screens/story/scenario_player.h"

#include "engine/ui/canvas_group.h"
#include "framework/actions/story_playback.h"
#include "framework/story/scenarios.h"
#include "screens/story/scenario_dialog.h"

COMPONENT(ScenarioPlayer)

Subject<std::int32_t>& ScenarioPlayer::Steps() const
{
    return BMContents::nextScenarioAction();
}

const StoryEntry* ScenarioPlayer::EntryAt(std::int32_t index) const
{
    const auto at = static_cast<std::size_t>(index);
    return at < data.actionPrefab.size() ? &data.actionPrefab[at] : nullptr;
}

Stream<Link<SceneObject>> ScenarioPlayer::MakeObject(const StoryEntry& entry)
{
    return BMScenarios::GetScenarioObjectStream(data.scenarioID, entry.prefab);
}

// An action stays to be seen until the next one takes over.
void ScenarioPlayer::Prepare(Link<StoryAction> next, const StoryEntry& entry)
{
    if (preAction)
        preAction->Object()->Get<ScenarioBaseAction>()->EndAction();

    const auto action = next->Object()->Get<ScenarioBaseAction>();
    action->Cast(static_cast<const DataScenario&>(entry), currentUnitSetting);
    if (const auto lineUp = action->Object()->Get<ScenarioUnitSetting>()) {
        ShowPart(currentUnitSetting, false);
        currentUnitSetting = lineUp;
    }
    action->ActionInit(Object());
    action->Object()->SetParent(emptyObject);
}

// The arrow of a line that is complete invites to go on.
void ScenarioPlayer::ModeChanged()
{
    const auto line = preAction ? preAction->Object()->Get<ScenarioDialog>() : nullptr;
    if (line && line->arrowEnd)
        line->arrowEnd->GetOrAdd<CanvasGroup>()->SetAlpha(puase ? 0 : 1);
}

void ScenarioPlayer::Begin(Link<StoryAction> action)
{
    action->Object()->Get<ScenarioBaseAction>()->ActionStart(currentUnitSetting);
}

// Only a line waits to be read, unless the touch has come already.
bool ScenarioPlayer::AwaitsTouch() const
{
    return preAction && preAction->IsLine() && !IsHurried();
}

// By touches, a line is typed to its end first.
void ScenarioPlayer::Touch()
{
    const auto line = preAction ? preAction->Object()->Get<ScenarioDialog>() : nullptr;
    if (!touchPlay || !line || !line->IsTyping())
        StoryPlayer::Touch();
}
