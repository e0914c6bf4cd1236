/*
 * Hands out rising ids from a counter in the player's state.
 */
#include "battle/units/play_object_id.h"

#include "data/player/player_state.h"

std::int32_t TakePlayObjectID()
{
    const std::int32_t id = BMUserInfo::State().uidPlayObject;
    ReservePlayObjectID(id);
    return id;
}

void ReservePlayObjectID(std::int32_t id)
{
    auto& next = BMUserInfo::State().uidPlayObject;
    // Never moves back: id 7 lifts a counter of 5 to 8, but leaves 12 alone.
    next = std::max(next, Saturate32(std::int64_t{id} + 1));
}
