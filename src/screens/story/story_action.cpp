/*
 * Runs an action's steps and asks for the next entry when they end; an error is logged first.
 */
#include "screens/story/story_action.h"

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

void StoryAction::PlayThenGoOn(Sequence steps)
{
    RunWith(this, std::move(steps), [this](std::exception_ptr error) {
        if (error)
            Log::Error("in the story's action {}: {}", Object()->Path(), ErrorText(error));
        NextAction();
    });
}
