#pragma once

#include "base/records/fwd.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class ResourceReward;
struct EventCollectionReward;

// A step of such a track. Template: below "common:PointTrack".
class PointTrackStep : public Component {
public:
    Link<ResourceReward> reward;
    Link<Button> btn;
    Link<SceneObject> glow, received; // it can be claimed; it has been
    Link<BCTMPro> points;
    FIELDS_OF(Component, reward, btn, glow, received, points)
};

// The daily or the total track of a point event: how far the player is, and the rewards on the way, which it claims.
// Template: "common:PointTrack".
class PointTrack : public Component {
public:
    ENUM_IN_CLASS(PointType, Daily = 1, Total = 2)

    PointType pointType = PointType::Daily;
    Link<BCTMPro> missionCount;       // the points, and those of the last step
    Link<SceneObject> actionLine;     // as long as the way behind the player
    Link<SceneObject> rewardParent;   // as long as the track
    Link<PointTrackStep> rewardDummy; // the step that is copied
    FIELDS_OF(Component, pointType, missionCount, actionLine, rewardParent, rewardDummy)

    // Again after each reply that changes the event's record.
    void Draw(std::int32_t eventUID);

private:
    void DrawStep(const EventCollectionReward& row, float place);

    Ref<BRActionEvent> eventInfo; // may be none
    std::int32_t reached = 0;
    std::vector<Link<PointTrackStep>> steps;
    RequestGuard request;
};
