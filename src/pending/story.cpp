#include "engine/core/log.h"
#include "framework/story/scenarios.h"

Sequence BMScenarios::LoadScenarios()
{
    LogPending();
    co_return;
}
