#pragma once

#include "engine/core/color.h"
#include "engine/core/curve.h"
#include "engine/core/geometry.h"
#include "engine/core/numbers.h"
#include "engine/flow/ease.h"
#include "engine/flow/sequence.h"

class Animation;

ENUM(LoopType, Restart = 0, ThereAndBack = 1)

// A number, vector or colour as a tween sees it.
struct TweenValue {
    TweenValue() = default;
    TweenValue(double number) : parts{number} {}
    TweenValue(Vec2 v) : parts{v.x, v.y} {}
    TweenValue(Vec3 v) : parts{v.x, v.y, v.z} {}
    TweenValue(Color c) : parts{c.r, c.g, c.b, c.a} {}

    template<class T> T As() const
    {
        const auto part = [this](int i) { return static_cast<float>(parts[i]); };
        if constexpr (std::is_same_v<T, Vec2>)
            return {part(0), part(1)};
        else if constexpr (std::is_same_v<T, Vec3>)
            return {part(0), part(1), part(2)};
        else if constexpr (std::is_same_v<T, Color>)
            return {part(0), part(1), part(2), part(3)};
        else if constexpr (std::is_integral_v<T>)
            return static_cast<T>(Truncate64(std::round(parts[0])));
        else
            return static_cast<T>(parts[0]);
    }

    std::array<double, 4> parts{};
};

// A value that moves over game time. It starts by itself in the next tween step, so options can follow its making:
//
//   Tween::To(label, "count", 0, amount, 0.4, [=](std::int64_t n) { ... }).SetEase(Ease::Linear).OnComplete(...);
//
// It goes on while its target is hidden, and ends as if killed when that is destroyed; without one it ends at once. This is a
// handle, which may be none; letting go of it stops nothing. `co_await tween` waits until it has ended or was killed.
class Tween {
public:
    static constexpr int Endless = -1;
    // The value at an eased share of the way, where that is no straight line.
    using Path = std::function<TweenValue(const TweenValue& start, const TweenValue& end, float share)>;

    Tween() = default;

    // From the value that `get` gives when the tween really begins. A newer tween on the same property of the same target
    // takes it over; "position" and "position.x" count as the same. The property is a literal, or empty for none.
    template<class Get, class Set, class T = std::decay_t<std::invoke_result_t<Get&>>>
    static Tween To(Owner* target, std::string_view property, Get get, Set set, std::type_identity_t<T> end, double seconds)
    {
        return Make(
            target, property, [get] { return TweenValue(get()); }, [set](const TweenValue& value) { set(value.As<T>()); }, end,
            seconds);
    }
    // Between two given values.
    template<class T, class Set> requires std::is_invocable_v<Set&, T>
    static Tween To(Owner* target, std::string_view property, std::type_identity_t<T> start, T end, double seconds, Set set)
    {
        return To(target, property, [start] { return start; }, std::move(set), end, seconds);
    }
    // Only time: for its callbacks.
    static Tween Idle(Owner* target, double seconds);
    static Tween Idle(std::nullptr_t, double) = delete;

    Tween SetEase(Ease ease, float amplitude = 0, float period = 0) const;
    Tween SetEase(Curve curve) const;
    Tween SetPath(Path path) const;
    // The given value is added to the start value. Goes before From.
    Tween Relative() const;
    // From the given value to the present one; the given one is written at once.
    Tween From() const;
    Tween SnapToWhole() const;
    // Before the first loop only.
    Tween SetDelay(double seconds) const;
    // There and back counts each way as one loop.
    Tween SetLoops(int count, LoopType type = LoopType::Restart) const;
    Tween InRealTime(bool on = true) const;
    // Stays alive after its end, so that it can be restarted.
    Tween Keep() const;

    Tween OnBegin(std::function<void()> callback) const;
    // With the elapsed share of the loop, not eased.
    Tween OnUpdate(Handler<float> callback) const;
    Tween OnComplete(std::function<void()> callback) const;
    // Also after a natural end.
    Tween OnKilled(std::function<void()> callback) const;

    // All of these do nothing on a tween that is none or has ended.
    void Play() const;
    void Pause() const;
    // Back to the start values; Rewind pauses there.
    void Restart() const;
    void Rewind() const;
    // Forward only; the callbacks on the way fire in order.
    void JumpTo(double seconds) const;
    void Complete() const;
    void Kill() const;
    // Runs again from the present value to a new end, over the full duration; inside a sequence it keeps its times.
    void Retarget(TweenValue end) const;
    static void KillAllOn(const Owner* target);

    explicit operator bool() const { return IsAlive(); }
    bool IsAlive() const;
    bool IsPlaying() const;
    // With all loops, without the delay.
    double Duration() const;
    double Elapsed() const;
    operator Wait() const;

protected:
    friend class TweenSequence;
    explicit Tween(Ref<Animation> animation) : animation(std::move(animation)) {}
    Ref<Animation> animation;

private:
    static Tween Make(Owner* target, std::string_view property, std::function<TweenValue()> get,
                      std::function<void(const TweenValue&)> set, TweenValue end, double seconds);
};

// Tweens, waits and callbacks on one line of time. It starts by itself once it has content, and waits while it is
// empty. A tween inside whose target is destroyed only stops writing.
class TweenSequence : public Tween {
public:
    TweenSequence() = default;
    // Ends with the owner.
    static TweenSequence New(Owner* owner);
    static TweenSequence New(std::nullptr_t) = delete;

    TweenSequence Append(const Tween& tween) const;
    TweenSequence AppendInterval(double seconds) const;
    TweenSequence AppendCallback(std::function<void()> callback) const;
    // Begins together with the step appended last.
    TweenSequence Join(const Tween& tween) const;
    TweenSequence Insert(double seconds, const Tween& tween) const;
    TweenSequence InsertCallback(double seconds, std::function<void()> callback) const;

private:
    using Tween::Tween;
};
