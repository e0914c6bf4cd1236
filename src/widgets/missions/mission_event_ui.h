#pragma once

#include "base/enums/rewards/eevent.h"
#include "engine/scene/component.h"

class MissionScrollView;
class TimerUI;
struct MissionInfo;

// A panel that gathers its missions from the running events, and counts down to their end.
class MissionEventPanel : public Component {
public:
    Link<MissionScrollView> scrollView;
    Link<TimerUI> timer;
    FIELDS_OF(Component, scrollView, timer)

protected:
    void ShowMissions(EEVENT kind, const std::function<bool(const MissionInfo&)>& isWanted);
};

// One group of the missions that events set for everybody. Template: "common:MissionEventUI".
class MissionEventUI : public MissionEventPanel {
public:
    std::int32_t missionType = 1; // the `eventType` of its missions
    FIELDS_OF(MissionEventPanel, missionType)

protected:
    void Start() override;
};

// The missions for beginners, for those who return, or for regular players. Template: "common:MissionEventUI2".
class MissionEventUI2 : public MissionEventPanel {
public:
    EEVENT eventType = EventKind::BeginnerMissions;
    std::string memo; // for template editors only
    FIELDS_OF(MissionEventPanel, eventType, memo)

protected:
    void Start() override;
};
