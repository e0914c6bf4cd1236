/*
 * Works out where the player stands in the training and ordeal towers, and what a training tower
 * costs and yields. Progress comes from the player's resources and clear counters, the next stage
 * from GetCurrentClearNextDungeon, and bonuses from running events. The value -1 stands for no
 * progress, no next stage or no remembered tower, and is checked before a fallback is chosen.
 */
#include "data/rules/modes/tower_climbs.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_event_info.h"
#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/events/event_arguments.h"
#include "data/rules/events/event_list.h"
#include "data/rules/modes/towers.h"
#include "engine/core/numbers.h"

namespace BMContents {

namespace {

// Both name a tower. The first gives its bonus in percent, the second as a share.
constexpr EEVENT FavouredTower = EEVENT::EVENT_ID_104;
constexpr EEVENT RicherTower = EEVENT::EVENT_ID_102;

// Gives the first event of the kind whose Arg1 names this tower, or none.
Ref<BREventInfo> EventOfTower(EEVENT kind, std::int32_t group)
{
    for (const auto& event : BMEvent::TryGetEventTime(kind))
        if (ParseInt(event->Arg1) == group)
            return event;
    return nullptr;
}

} // namespace

std::int32_t GetTrainingTowerProgress(std::int32_t group)
{
    return BMUserInfo::GetResourceIntValue(ResourceType::TrainingTowerStage, group, -1);
}

Ref<const DungeonData> GetTrainingTowerShownStage(std::int32_t group)
{
    const std::int32_t next = GetCurrentClearNextDungeon(ContentsType::TrainingTower, group);
    // With no next stage left, the one at the player's stored progress is shown instead.
    return next == -1 ? GetTrainingTowerData(group, GetTrainingTowerProgress(group)) : GetDungeonData(next);
}

Ref<BRResourceInfo> GetTrainingTowerCost(const DungeonData& stage)
{
    return Ref<BRResourceInfo>::Make(ResourceType::TrainingTowerTicket, stage.TrainingTowerGroup, -1, stage.UseTickCount);
}

// The tower last selected goes first, then the one that the first favouring event names, then
// tower 1. An event argument below 1 is raised to 1.
std::int32_t GetFirstTrainingTowerGroup()
{
    if (const std::int32_t last = BRLocalData::Instance().SelectTrainingTower; last != -1)
        return last;
    const auto events = BMEvent::TryGetEventTime(FavouredTower);
    return events.empty() ? 1 : std::max(1, BMEvent::ArgumentToInt(events.front()->Arg1));
}

// The two kinds don't add up: a favouring event hides a richer one for the same tower. An Arg2 of
// 20 in the first kind matches 0.2 in the second.
std::int32_t GetTrainingTowerBonus(std::int32_t group)
{
    if (const auto event = EventOfTower(FavouredTower, group))
        return BMEvent::ArgumentToInt(event->Arg2);
    const auto event = EventOfTower(RicherTower, group);
    return event ? ToPercent(ParseFloat(event->Arg2).value_or(0)) : 0;
}

OrdealFloorState GetOrdealFloorState(std::int32_t dungeonID)
{
    // The counter also tells whether the reward was taken: 0 is not cleared, 1 is cleared with the
    // reward waiting, and 2 or more is taken.
    const std::int64_t counter = BMUserInfo::GetCollectionValue(CollectionType::DungeonClearCount, dungeonID);
    if (counter <= 0)
        return OrdealFloorState::NotCleared;
    return counter == 1 ? OrdealFloorState::RewardWaiting : OrdealFloorState::RewardTaken;
}

std::int32_t GetPlayableOrdealFloor(std::int32_t group)
{
    const std::int32_t next = GetCurrentClearNextDungeon(ContentsType::OrdealTower, group);
    const auto floor = GetDungeonData(next);
    // An unclaimed reward holds the player back on the floor before. If next is 12 and follows 11,
    // a counter of 1 on floor 11 gives 11, and a counter of 2 gives 12. If next has no dungeon
    // data, it is returned as it is.
    return floor && GetOrdealFloorState(floor->PreDungeonID()) == OrdealFloorState::RewardWaiting ? floor->PreDungeonID() : next;
}

} // namespace BMContents
