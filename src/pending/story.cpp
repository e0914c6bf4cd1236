#include "engine/core/log.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/scenarios.h"
#include "framework/story/tutorial_event.h"

Sequence BMScenarios::LoadScenarios()
{
    LogPending();
    co_return;
}

bool BMTutorial::CheckOpenTutorial()
{
    LogPending();
    return false;
}

bool BMTutorial::CheckTutorialClearDungeon(std::int32_t)
{
    LogPending();
    return false;
}

Stream<Ref<TutorialEvent>> BMTutorial::OnDispatchEvent()
{
    LogPending();
    return Subject<Ref<TutorialEvent>>();
}
