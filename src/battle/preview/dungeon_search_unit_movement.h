#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

class DungeonSearchUnit;

// Lets the DungeonSearchUnit on its object wander about, and follow a finger that drags it. Places are pixels of the screen.
class DungeonSearchUnitMovement : public Component {
public:
    // From `min` up to but without `max`.
    struct Range {
        std::int32_t min = 0, max = 0;
        FIELDS(min, max)
    };

    float speed = 2000;
    // Higher on the screen is further back, by fNearY / fNear for the whole height.
    float fNear = 0.18f;
    float fNearY = 1.3f;
    Range width, height;
    FIELDS_OF(Component, speed, fNear, fNearY, width, height)

    void SetMoveRange(Range across, Range up);
    // It is there at once, and stays.
    void SetPosition(Vec2 point) { currentPos = targetPos = point; }
    // A factor for the height that it is heading for.
    void SetPositionOffSetRate(float value) { rate = value; }

protected:
    void Created() override;
    void Update() override;

private:
    void FollowDrags(Link<SceneObject> handle);
    void Wander();
    void Place();
    void FaceTarget();

    Link<DungeonSearchUnit> unit;
    Vec2 currentPos{}, targetPos{};
    float rate = 1;
};
