#pragma once

#include "engine/core/curve.h"
#include "engine/ui/graphics/graphic.h"

#include <vector>

// Small pictures that fly out from the object's pivot, in game time. They move with the object.
// It plays anew each time it is shown; hiding it removes all particles.
class ParticleSystem : public Graphic {
public:
    // `count` particles at once, `cycles` times.
    struct Burst {
        float time = 0;
        std::int32_t count = 10;
        std::int32_t cycles = 1;
        float interval = 0.1f;
        FIELDS(time, count, cycles, interval)
    };

    // Each particle draws its own value from such a span, written [least, most].
    struct Span {
        float least = 0, most = 0;
        FIELDS(least, most)
    };

    // From the beginning, also while it plays. Children are the systems on the objects below.
    void Play(bool withChildren = true);
    // No more particles come; those in the air fly on.
    void Stop(bool withChildren = true);
    void Clear(bool withChildren = true);
    // Whether particles are still to come or in the air.
    bool IsPlaying() const { return isEmitting || !particles.empty(); }
    int ParticleCount() const { return int(particles.size()); }

    float Duration() const { return duration; }
    // Of the present round, from 0 to the duration.
    float Time() const { return std::max(time, 0.0f); }
    void SetStartDelay(float seconds) { startDelay = seconds; }
    void SetFirstBurst(const Burst& burst);

    void Draw(const DrawContext& context) override;

protected:
    void Shown() override;
    void Hidden() override;
    void Update() override;

private:
    struct Particle {
        Vec2 position, velocity;
        float size, rotation, spin;
        float age, lifetime;
    };

    void ForThisAndBelow(bool withChildren, void (*action)(ParticleSystem&));
    void Restart();
    void AdvanceEmission(float seconds);
    void EmitBetween(float from, float to, float now);
    void Emit(int count, float age);
    void Move(Particle& particle, float seconds) const;

    Ref<Sprite> sprite;
    float duration = 1;
    bool loop = false;
    bool playWhenShown = true;
    float startDelay = 0;
    float rate = 0; // particles a second
    std::vector<Burst> bursts;
    std::int32_t maxParticles = 200;

    // They begin anywhere in the object's rectangle, and `radius` further along their direction.
    Span lifetime{1, 1};
    Span direction{0, 360}; // degrees, counter-clockwise from the right
    Span radius;
    Span speed{100, 100};
    Span size{16, 16};      // the width
    Vec2 pivot{0.5f, 0.5f}; // the point of the picture about which it grows and turns
    Span rotation;
    Span spin; // degrees a second
    Vec2 gravity;
    float drag = 0; // how fast they slow down: 1 leaves a third of the speed after a second

    // Over a particle's life, from 0 to 1. The curves are factors; one without keys changes nothing.
    Curve sizeOverLife, alphaOverLife;
    Color endTint;
    FIELDS_OF(Graphic, sprite, duration, loop, playWhenShown, startDelay, rate, bursts, maxParticles, lifetime, direction, radius,
              speed, size, pivot, rotation, spin, gravity, drag, sizeOverLife, alphaOverLife, endTint)

    std::vector<Particle> particles;
    float time = 0;    // negative during the start delay
    float overdue = 0; // the fraction of a particle that the rate has left over
    bool isEmitting = false;
};
