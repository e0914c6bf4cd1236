#include "engine/ui/graphics/particle_system.h"

// Lets the colour of the particles on its object fade as their system runs out.
class EfsParticleDissolveWithDuration : public Component {
public:
    float _ColorStrength = 10; // for each second that is left
    FIELDS_OF(Component, _ColorStrength)

protected:
    void Created() override { ptc = Object()->Get<ParticleSystem>(); }
    void Update() override { ptc->OwnMaterial().SetFloat("_ColorStrength", (ptc->Duration() - ptc->Time()) * _ColorStrength); }

private:
    Link<ParticleSystem> ptc;
};
COMPONENT(EfsParticleDissolveWithDuration)
