#include "engine/core/managed.h"

namespace {

constinit ManagedState* newest = nullptr;

} // namespace

void ManagedState::Enlist()
{
    madeBefore = std::exchange(newest, this);
}

void ResetManagers()
{
    while (newest)
        std::exchange(newest, newest->madeBefore)->Reset();
}
