#pragma once

#include "content/rows/rows.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct MissionInfo;

// The rules of missions and achievements, as their tables give them.
struct MissionTables {
    OrderedMap<std::int32_t, Ref<const MissionInfo>> missions;
    Rows<MissionInfo> autoClearMissions;
    Rows<MissionInfo> dailyMissions;
    Ref<const MissionInfo> nullMissionInfo = Ref<MissionInfo>::Make();

    OrderedMap<std::int32_t, Ref<const MissionInfo>> achievementList;
    std::int32_t AchieveType2LastID = -1;
};

namespace BMMission {

MissionTables& Tables();

} // namespace BMMission
