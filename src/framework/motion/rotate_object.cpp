#include "engine/flow/clock.h"
#include "engine/scene/scene_object.h"

// After a delay, turns its object a step in each frame, and so faster at a higher frame rate. Steps are in degrees.
class RotateObject : public Component {
public:
    Vec3 RotateOffset; // the step that it eases towards
    Vec3 RotateMulti;  // the present step
    float m_delay = 0;
    FIELDS_OF(Component, RotateOffset, RotateMulti, m_delay)

protected:
    void Created() override { m_Time = Clock::GameTime(); }

    void Update() override
    {
        if (Clock::GameTime() < m_Time + ToMicros(m_delay))
            return;
        RotateMulti = Lerp(RotateMulti, RotateOffset, Clamp01(Clock::DeltaTime()));
        Object()->transform.Rotate(RotateMulti);
    }

private:
    Micros m_Time = 0;
};
COMPONENT(RotateObject)
