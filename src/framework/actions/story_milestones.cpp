/*
 * Matches cleared dungeons against a fixed table and sends the analytics event of each match. The
 * overload without a parameter runs the other one for all dungeons in the table.
 */
#include "framework/actions/story_milestones.h"

#include "account/adjust.h"
#include "base/enums/adjust_event_type.h"
#include "data/rules/dungeons/progression.h"

namespace {

using enum AdjustEventType;

// Each with the dungeon whose clearing it tells of.
constexpr std::pair<AdjustEventType, std::int32_t> Milestones[] = {{AdjustEvent1, 1},   {AdjustEvent2, 2},   {AdjustEvent3, 3},
                                                                   {AdjustEvent6, 6},   {AdjustEvent30, 26}, {AdjustEvent15, 35},
                                                                   {AdjustEvent31, 30}, {AdjustEvent32, 90}};

} // namespace

void AdjustEventCall()
{
    // The dungeon ids in the table have to differ, or both loops together would send an event
    // twice.
    for (const auto& [event, dungeonID] : Milestones)
        AdjustEventCall(dungeonID);
}

void AdjustEventCall(std::int32_t dungeonID)
{
    // A cleared dungeon 26 sends AdjustEvent30, while 4 is in no entry and sends nothing.
    for (const auto& [event, milestone] : Milestones)
        if (milestone == dungeonID && BMContents::CheckDungeonClear(dungeonID))
            BMAdjust::TrackEvent(event);
}
