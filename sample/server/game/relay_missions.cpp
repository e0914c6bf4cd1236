// The relay missions. All groups are handed out at once, and a group can be claimed when the one before it has been.
#include "base/records/events/br_relay_mission_event.h"
#include "content/rows/event_rows.h"
#include "content/tables/table_store.h"
#include "data/player/offers/missions.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "sample/server/core/events.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/missions.h"

namespace Server {

namespace {

constexpr std::int32_t VeteransNextRelay = 8203;

void HandOutRelay()
{
    const auto season = BMEvent::CheckRelayMission();
    if (!season)
        return;
    EndOtherSeasons(MissionType::RelayMissionEvent, EventSeason());
    for (const auto& place : BMResource::tables->relayMissionEvent.Get(*season))
        BeginMission(*BMMission::GetMissionInfo(place->MissionID), EventSeason());
}

} // namespace

WHEN(TimePasses)
{
    HandOutRelay();
}

WHEN(LogsIn)
{
    const std::int32_t season = BMEvent::CheckRelayMission().value_or(-1);
    std::int32_t claimed = 0;
    while (claimed < BMResource::GetMaxRelayGroup(season) && BMMission::CheckAllClearRelayMissionGroup(claimed + 1))
        ++claimed;
    State().relayMissionEvent = Ref<BRRelayMissionEvent>::Of({season, claimed});
}

// He has claimed the first group, and has one mission of the second to claim.
WHEN(MadeVeteran)
{
    HandOutRelay();
    for (const auto& mission : BMUserInfo::GetMission(MissionType::RelayMissionEvent)) {
        const auto rule = BMMission::GetMissionInfo(mission->ID);
        mission->IsReceived = rule->OpenValue == 1;
        if (mission->IsReceived || mission->ID == VeteransNextRelay)
            mission->StartCollectionValue -= rule->CheckMissionProgress(0).clear;
    }
}

} // namespace Server
