#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"
#include "widgets/small/hops.h"

class BCTMPro;

// The marks on the hub's doors that tell where something waits, and the gauge of the idle rewards.
class HubBadges : public Component {
public:
    Link<SceneObject> postAlarm, friendAlarm, storeRequestAlarm, inventoryAlram, guildButtonAlarm;
    Link<SceneObject> dimensionGachaRequestAlarm, dimensionGacha;
    Link<SceneObject> worldRequestAlarm, worldHeroAlarm;
    Link<SceneObject> dimensionBlackSmithAlarm, dimensionBlackSmithNewAlarm;
    Link<SceneObject> dungeonAlarm; // holds the gauge, and hops when that is more than half full
    Link<BCTMPro> dungeonString;
    std::int32_t heroDungeonOpenSpec = 1;
    FIELDS_OF(Component, postAlarm, friendAlarm, storeRequestAlarm, inventoryAlram, guildButtonAlarm, dimensionGachaRequestAlarm,
              dimensionGacha, worldRequestAlarm, worldHeroAlarm, dimensionBlackSmithAlarm, dimensionBlackSmithNewAlarm,
              dungeonAlarm, dungeonString, heroDungeonOpenSpec)

    // Shows them, and from then on follows the replies that change them.
    void Begin();
    void UpdateAlarm();

private:
    // What ends by the clock.
    void UpdateFinishedWork();
    void UpdateSummonMark();
    void UpdateGauge();

    RequestGuard summonsQuery;
    Hops gaugeHops;
};
