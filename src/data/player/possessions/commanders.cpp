/*
 * Stores the player's commanders in the current state under their ID, so that each ID has one
 * entry; lists are added one by one and leave other commanders in place.
 */
#include "data/player/possessions/commanders.h"

#include "base/records/heroes/br_commander_info.h"
#include "data/player/player_state.h"

namespace BMUserInfo {

void AddCommander(const Ref<BRCommanderInfo>& commander)
{
    State().Commanders.Set(commander->ID, commander);
}

void AddCommander(const std::vector<Ref<BRCommanderInfo>>& commanders)
{
    for (const auto& commander : commanders)
        AddCommander(commander);
}

Ref<BRCommanderInfo> GetCommander(std::int32_t id)
{
    return State().Commanders.Get(id);
}

} // namespace BMUserInfo
