#include "engine/ui/camera.h"
#include "framework/scenes/main_camera_object.h"

// Keeps the front of its object turned to the main camera.
class BRLookupMainCamera : public Component {
public:
    float addAngle = 0; // degrees about the upright axis
    FIELDS_OF(Component, addAngle)

protected:
    void Update() override
    {
        const auto camera = MainCameraObject::mainCamera();
        if (!camera)
            return;
        const Vec3 eye = camera->Object()->transform.WorldPosition();
        Transform& transform = Object()->transform;
        transform.LookAt({eye.x, 0, eye.z});
        transform.SetWorldRotation(transform.WorldRotation() + Vec3{0, 180 + addAngle, 0});
    }
};
COMPONENT(BRLookupMainCamera)
