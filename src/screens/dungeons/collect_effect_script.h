#pragma once

#include "engine/flow/ease.h"
#include "engine/scene/component.h"

class Image;
class ParticleSystem;

// Icons that fly from its object to a target, one after another.
class CollectEffectScript : public Component {
public:
    std::vector<Link<Image>> image;
    Link<SceneObject> targetTransform;
    Ease ease = Ease::OutSine;
    float time = 0.5f;                  // of a flight
    float interval = 0.1f;              // from one to the next
    Link<ParticleSystem> startParticle; // may be none
    FIELDS_OF(Component, image, targetTransform, ease, time, interval, startParticle)

    void ShowEffect();
    // When the last icon sets off; without icons, at once.
    Stream<> callback() const { return lastFlights; }

private:
    Sequence SendOffAll();
    void SendOff(Link<SceneObject> icon);

    Subject<> lastFlights;
};
