#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/method_call.h"

// Move goes by the anchored position. Fade takes the object's canvas group, or else its graphic.
ENUM(TweenKind, Move, LocalMove, WorldMove, Jump, Rotate, Scale, Size, Color, Fade, Fill, Text,
     PunchPosition, PunchRotation, PunchScale, ShakePosition, ShakeRotation, ShakeScale)

// One tween, set up in a template: {"kind": "Scale", "to": 1.015, "duration": 2.4, "loops": -1, "loopType": "ThereAndBack"}.
// Its start value is the one that it finds when it first plays; every restart returns to that.
class TweenAnimation : public Component {
public:
    void Play();
    void Restart();
    // Back to the start, without playing.
    void Rewind();
    void Pause();
    void Complete();
    // Tween::Endless for ever.
    void SetLoops(int count);
    void SetLoopType(LoopType type);
    METHODS(Play, Restart, Rewind, Pause, Complete)

    Stream<> OnBegin() const { return begins; }
    Stream<> OnComplete() const { return completions; }

    // All on an object, for operations on each; none for an object that is gone.
    static std::vector<Link<TweenAnimation>> AllOn(Link<SceneObject> object);

protected:
    void Created() override;
    void Destroyed() override;

private:
    // [x, y] or [x, y, z]; or one number, which for a rotation is the angle about z and else counts for every axis.
    struct Amount {
        Vec3 vector{};
        bool isNumber = false;
        static Amount FromJson(Json json);
    };

    // Made, paused, at first need.
    const Tween& Prepared();
    Tween Make(Link<SceneObject> object) const;

    TweenKind kind = TweenKind::Move;
    Link<SceneObject> target; // none: its own object
    Amount to;                // also a punch, or a shake's strength
    Color color;
    std::string text;
    float duration = 1;
    float delay = 0;
    Ease ease = Ease::Default;
    Curve curve; // in place of the ease
    std::int32_t loops = 1;
    LoopType loopType = LoopType::Restart;
    bool from = false; // plays from `to` to the present value
    bool relative = false;
    bool snapping = false;
    bool realTime = false;
    bool autoplay = true;
    std::int32_t vibrato = 10;
    float elasticity = 1;
    float randomness = 90;
    float height = 0; // of a jump
    std::int32_t hops = 1;
    std::vector<MethodCall> onBegin, onComplete;
    FIELDS_OF(Component, kind, target, to, color, text, duration, delay, ease, curve, loops, loopType, from, relative, snapping,
              realTime, autoplay, vibrato, elasticity, randomness, height, hops, onBegin, onComplete)

    Tween tween;
    Subject<> begins, completions;
};
