#include "engine/ui/camera.h"
#include "engine/ui/canvas.h"

#include <numbers>

// Turns a missile, which is painted flying to the right, the way that it is seen to travel. An object above it may be mirrored.
class AimsAlongPath : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Shown() override { before = Object()->transform.WorldPosition(); }

    void LateUpdate() override
    {
        const Vec3 now = Object()->transform.WorldPosition();
        const Camera* camera = Canvas::CameraOf(*Object());
        const Vec3 way = camera ? camera->WorldToScreen(now) - camera->WorldToScreen(before) : now - before;
        if (std::exchange(before, now) == now)
            return;
        const float forwards = Object()->Parent()->transform.WorldMatrix().right.x < 0 ? -way.x : way.x;
        Object()->transform.SetLocalRotation({0, 0, std::atan2(way.y, forwards) * 180 / std::numbers::pi_v<float>});
    }

private:
    Vec3 before;
};
COMPONENT(AimsAlongPath)
