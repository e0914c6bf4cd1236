/*
 * Sends the icons off to the target one by one, each with a random tilt. ShowEffect prepares the
 * random source that SendOff draws from, then starts SendOffAll, which paces the flights and
 * reports the last departure.
 */
#include "screens/dungeons/collect_effect_script.h"

#include "data/player/battles/battle_random.h"
#include "data/player/battles/subtractive_random.h"
#include "data/player/player_state.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"

namespace {

constexpr Vec3 Punch{0.5f, 0.5f, 0.5f};
constexpr double PunchSeconds = 0.1;
constexpr std::int32_t TiltSteps = 100;
// A draw of 50 steps makes a tilt of 40 degrees.
constexpr float DegreesPerTiltStep = 0.8f;

} // namespace

COMPONENT(CollectEffectScript)

void CollectEffectScript::ShowEffect()
{
    BMUserInfo::initPlayRand();
    RunWith(this, SendOffAll());
}

Sequence CollectEffectScript::SendOffAll()
{
    if (startParticle) {
        startParticle->Object()->Show(true);
        startParticle->Play();
    }
    // Without icons the loop below never runs, and a listener to callback would wait in vain.
    if (image.empty())
        lastFlights.Publish();
    for (const auto& icon : image) {
        SendOff(icon->Object());
        // This marks the departure, not the landing: with the default times, the last of five
        // icons leaves after about 0.4 seconds and lands at about 0.9.
        if (icon == image.back())
            lastFlights.Publish();
        co_await Seconds(interval);
    }
    if (startParticle)
        startParticle->Stop();
}

void CollectEffectScript::SendOff(Link<SceneObject> icon)
{
    icon->Show(true);
    // The icons are reused, and an earlier flight ended at the target, so each one goes back to
    // its start first.
    icon->transform.SetLocalPosition({});
    icon->transform.SetLocalRotation({}); // the last flight has left it turned
    Tweens::Move(icon, targetTransform->transform.WorldPosition(), time, Tweens::Space::World)
        .SetEase(ease)
        .OnComplete([icon, target = targetTransform] {
            Tweens::PunchScale(target, Punch, PunchSeconds, /*vibrato=*/1);
            icon->Show(false);
        });

    const float tilt = float(BMUserInfo::State().LocalRandom->Next(0, TiltSteps)) * DegreesPerTiltStep;
    icon->transform.Rotate({0, 0, tilt});
    Tweens::Rotate(icon, {0, tilt, 0}, time);
}
