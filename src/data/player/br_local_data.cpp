/*
 * Holds the one shared BRLocalData and resets its selections by assigning a fresh ScreenSelections
 * to the base part.
 */
#include "data/player/br_local_data.h"

#include "base/records/account/br_resource_info.h"
#include "engine/core/managed.h"

namespace {

Managed<BRLocalData> instance;

} // namespace

// Readers find a record here instead of null, also after Clear.
ScreenSelections::ScreenSelections() : upgradeLastReward(Ref<BRResourceInfo>::Make()) {}

BRLocalData& BRLocalData::Instance()
{
    return *instance;
}

void BRLocalData::Clear()
{
    ScreenSelections::operator=({});
    SelectPrevPlayAlienDungeonUID = 0;
}
