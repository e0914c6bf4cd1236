/*
 * Waits a fifth of a second, then publishes the 0 that moves the comic on.
 */
#include "screens/story/webtoon_base_action.h"

#include "framework/actions/story_playback.h"

COMPONENT(WebtoonBaseAction)

Sequence WebtoonBaseAction::Steps()
{
    co_await Seconds(0.2);
}

void WebtoonBaseAction::NextAction()
{
    BMContents::nextWebtoonAction().Publish(0);
}
