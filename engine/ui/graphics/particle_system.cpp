/*
 * Simulates particles and draws each as a sprite. Update moves the living, drops the expired, and
 * lets AdvanceEmission cut the frame at the ends of rounds. EmitBetween finds what falls due in
 * each piece, and Emit creates it already aged by the time passed since, so that emission depends
 * little on the frame rate. `time` counts from the start of the round.
 */
#include "engine/ui/graphics/particle_system.h"

#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/draw/painter.h"
#include "engine/flow/clock.h"
#include "engine/scene/scene_object.h"

namespace {

// Without a least length, a looping system of duration 0 would never leave the loop in
// AdvanceEmission.
constexpr float ShortestRound = 0.01f;
// Whatever a template asks for.
constexpr int MostParticles = 10'000;
// Bounds the search through a burst's cycles, which an interval of 0 would not advance.
constexpr int MostCycles = 1'000;

float Pick(const ParticleSystem::Span& span)
{
    return Random::Range(span.least, span.most);
}

float FactorAt(const Curve& curve, float share)
{
    // A curve without keys leaves the value as it is.
    return curve.keys.empty() ? 1 : curve.Evaluate(share);
}

} // namespace

void ParticleSystem::ForThisAndBelow(bool withChildren, void (*action)(ParticleSystem&))
{
    if (!withChildren) {
        action(*this);
        return;
    }
    for (const auto& system : Object()->GetAllBelow<ParticleSystem>())
        action(*system);
}

void ParticleSystem::Play(bool withChildren)
{
    ForThisAndBelow(withChildren, [](ParticleSystem& system) { system.Restart(); });
}

void ParticleSystem::Stop(bool withChildren)
{
    ForThisAndBelow(withChildren, [](ParticleSystem& system) { system.isEmitting = false; });
}

void ParticleSystem::Clear(bool withChildren)
{
    ForThisAndBelow(withChildren, [](ParticleSystem& system) { system.particles.clear(); });
}

void ParticleSystem::SetFirstBurst(const Burst& burst)
{
    if (bursts.empty())
        bursts.emplace_back();
    bursts.front() = burst;
}

void ParticleSystem::Restart()
{
    particles.clear();
    // Negative time is the delay still to wait; a negative delay counts as none.
    time = -std::max(startDelay, 0.0f);
    overdue = 0;
    isEmitting = true;
}

void ParticleSystem::Shown()
{
    if (playWhenShown)
        Restart();
}

void ParticleSystem::Hidden()
{
    Stop(false);
    Clear(false);
}

void ParticleSystem::Update()
{
    const float seconds = Clock::DeltaTime();
    // Old particles move before new ones are made, because Emit has already moved those to the
    // present.
    for (Particle& particle : particles)
        Move(particle, seconds);
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
    if (isEmitting)
        AdvanceEmission(seconds);
}

// A long frame may hold the ends of several rounds.
void ParticleSystem::AdvanceEmission(float seconds)
{
    const float round = std::max(duration, ShortestRound);
    float now = time + seconds;
    // With a round of 1, time 0.9 and a frame of 0.3, this emits for 0.9 to 1, and the call after
    // the loop for 0 to 0.2.
    for (; loop && now >= round; now -= round)
        EmitBetween(std::exchange(time, 0), round, now);
    EmitBetween(time, std::min(now, round), now);
    time = std::min(now, round);
    // A looping system always has `now` below `round` here; one that does not loop stops at its
    // end.
    isEmitting = now < round;
}

void ParticleSystem::EmitBetween(float from, float to, float now)
{
    for (const Burst& burst : bursts) {
        for (int cycle = 0; cycle < std::min(burst.cycles, MostCycles); ++cycle) {
            const float due = burst.time + float(cycle) * burst.interval;
            // The end is excluded and the start included, so a burst on the seam between two
            // pieces fires once.
            if (due >= to)
                break;
            if (due >= from)
                Emit(burst.count, now - due);
        }
    }
    // Fractions carry over: a rate of 25 over 0.05 seconds gives 1.25, so one particle now and
    // 0.25 kept. The start delay adds nothing.
    overdue += rate * std::max(to - std::max(from, 0.0f), 0.0f);
    Emit(Truncate(overdue), now - to);
    overdue -= std::trunc(overdue);
}

void ParticleSystem::Emit(int count, float age)
{
    if (count <= 0)
        return;
    const Rect area = Object()->transform.LocalRect();
    // Particles beyond the free room are dropped, not put off.
    for (count = std::min(count, std::clamp(maxParticles, 0, MostParticles) - ParticleCount()); count > 0; --count) {
        const Vec2 heading = Affine::Of({}, Pick(direction)).right;
        const Vec2 start{Pick({area.x, area.Max().x}), Pick({area.y, area.Max().y})};
        Particle particle{
            start + heading * Pick(radius), heading * Pick(speed), Pick(size), Pick(rotation), Pick(spin), 0, Pick(lifetime)};
        Move(particle, age);
        // Only particles with age below lifetime are kept, so Draw never divides by a zero
        // lifetime.
        if (particle.age < particle.lifetime)
            particles.push_back(particle);
    }
}

void ParticleSystem::Move(Particle& particle, float seconds) const
{
    particle.age += seconds;
    // Exponential damping makes two half steps slow a particle as much as one whole step; drag 2
    // over 0.5 seconds leaves about 37 percent.
    particle.velocity = (particle.velocity + gravity * seconds) * std::exp(-drag * seconds);
    particle.position += particle.velocity * seconds;
    particle.rotation += particle.spin * seconds;
}

void ParticleSystem::Draw(const DrawContext& context)
{
    // Height per width, as a particle's size is its width.
    const float shape = sprite ? sprite->Size().y / sprite->Size().x : 1;
    for (const Particle& particle : particles) {
        const float share = particle.age / particle.lifetime;
        const float width = particle.size * FactorAt(sizeOverLife, share);
        Color tint = context.color * Lerp(Color::White(), endTint, share);
        tint.a *= FactorAt(alphaOverLife, share);
        // The rectangle is offset by the pivot, so that the particle's position lies on the pivot
        // and rotation turns about it.
        Painter::DrawSprite(context.place * Affine::Of(particle.position, particle.rotation),
                            {-width * pivot.x, -width * shape * pivot.y, width, width * shape}, sprite.Get(), tint,
                            material.Get());
    }
}

COMPONENT(ParticleSystem)
