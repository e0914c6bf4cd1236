/*
 * Gives scenario actions their defaults: a short wait, a signal on the stream that
 * ScenarioPlayer::Steps returns, and hiding at the end.
 */
#include "screens/story/scenario_base_action.h"

#include "engine/scene/scene_object.h"
#include "framework/actions/story_playback.h"

COMPONENT(ScenarioBaseAction)

void ScenarioBaseAction::EndAction()
{
    Object()->Show(false);
}

Sequence ScenarioBaseAction::Steps(Link<ScenarioUnitSetting>)
{
    co_await Seconds(0.2);
}

void ScenarioBaseAction::NextAction()
{
    BMContents::nextScenarioAction().Publish(0);
}
