#include "engine/core/log.h"
#include "screens/story/scenarios.h"
#include "screens/tutorial/bm_tutorial.h"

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
