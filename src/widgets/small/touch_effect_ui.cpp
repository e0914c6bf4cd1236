/*
 * Waits for the frame in which the pointer is released, moves its object to that point and plays
 * the particles.
 */
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/input/input.h"
#include "engine/ui/screen.h"

// A sparkle wherever the player lets go of the screen.
class TouchEffectUI : public Component {
public:
    Link<ParticleSystem> system;
    FIELDS_OF(Component, system)

protected:
    void Update() override
    {
        if (!Input::WentUpThisFrame())
            return;
        const Vec2 point = Screen::ToCanvas(Input::PointerPosition());
        // The object is moved before Play, so that the particles start at the new point.
        Object()->transform.SetWorldPosition({point.x, point.y, 0});
        system->Play();
    }
};
COMPONENT(TouchEffectUI)
