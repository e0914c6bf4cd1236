/*
 * Turns the fields set in a template into one tween and steers it. Every playing method goes
 * through Prepared, which on first need has Make choose the tween by kind, applies the options,
 * hooks up the callbacks and leaves it paused; later calls get that same tween. Apart from the
 * loop settings, fields are therefore read once, and a change after that has no effect on the
 * tween. Created prepares it too and starts it if autoplay is on.
 */
#include "engine/ui/tween_animation.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"

COMPONENT(TweenAnimation)

TweenAnimation::Amount TweenAnimation::Amount::FromJson(Json json)
{
    // A single 1.5 becomes (1.5, 1.5, 1.5). The flag lets Make tell it from a written vector when
    // it needs angles.
    if (json.IsNumber())
        return {Vec3{1, 1, 1} * json.AsFloat(), true};
    return {::FromJson<Vec3>(json)};
}

void TweenAnimation::Play()
{
    Prepared().Play();
}

void TweenAnimation::Restart()
{
    Prepared().Restart();
}

void TweenAnimation::Rewind()
{
    Prepared().Rewind();
}

void TweenAnimation::Pause()
{
    Prepared().Pause();
}

void TweenAnimation::Complete()
{
    Prepared().Complete();
}

void TweenAnimation::SetLoops(int count)
{
    loops = count;
    // Before the first need there is no tween to tell; the field is enough, as Prepared reads it.
    if (tween)
        tween.SetLoops(loops, loopType);
}

void TweenAnimation::SetLoopType(LoopType type)
{
    loopType = type;
    SetLoops(loops);
}

std::vector<Link<TweenAnimation>> TweenAnimation::AllOn(Link<SceneObject> object)
{
    std::vector<Link<TweenAnimation>> all;
    if (object)
        for (Component* component : object->ComponentList())
            if (auto* animation = dynamic_cast<TweenAnimation*>(component))
                all.push_back(animation);
    return all;
}

// What code has asked for before the first showing holds against autoplay.
void TweenAnimation::Created()
{
    if (tween)
        return;
    Prepared();
    if (autoplay)
        tween.Play();
}

void TweenAnimation::Destroyed()
{
    tween.Kill();
}

const Tween& TweenAnimation::Prepared()
{
    if (tween)
        return tween;
    tween = Make(target ? target : Object());
    tween.Keep().SetDelay(delay).SetLoops(loops, loopType).InRealTime(realTime);
    // A curve with keys wins over the ease. Ease::Default sets nothing, so that an ease chosen in
    // the making stays, such as the linear one of jumps and punches.
    if (!curve.keys.empty())
        tween.SetEase(curve);
    else if (ease != Ease::Default)
        tween.SetEase(ease);
    if (relative)
        tween.Relative();
    if (snapping)
        tween.SnapToWhole();
    if (from)
        tween.From();

    // The callbacks hold a link and not a bare `this`. It is tested again before publishing, since
    // one of the invoked methods may have destroyed this component.
    const Link<TweenAnimation> self = this;
    const auto telling = [self](std::vector<MethodCall> TweenAnimation::* calls, Subject<> TweenAnimation::* subject) {
        return [=] {
            if (self)
                InvokeAll(*self.*calls);
            if (self)
                (*self.*subject).Publish();
        };
    };
    tween.OnBegin(telling(&TweenAnimation::onBegin, &TweenAnimation::begins));
    tween.OnComplete(telling(&TweenAnimation::onComplete, &TweenAnimation::completions));
    // Preparing alone must not start anything: Rewind or Pause may be the first call, and autoplay
    // may be off.
    tween.Pause();
    return tween;
}

Tween TweenAnimation::Make(Link<SceneObject> object) const
{
    using namespace Tweens;
    // A single 90 was spread over all three axes by FromJson; as a rotation it must be (0, 0, 90).
    const Vec3 angles = to.isNumber ? Vec3{0, 0, to.vector.z} : to.vector;
    switch (kind) {
    case TweenKind::Move: return MoveAnchored(object, to.vector.XY(), duration);
    case TweenKind::LocalMove: return Move(object, to.vector, duration, Space::Local);
    case TweenKind::WorldMove: return Move(object, to.vector, duration, Space::World);
    case TweenKind::Jump: return Jump(object, to.vector, height, hops, duration);
    // Rotate goes the shortest way, so a relative 720 would show no turn at all there. RotateBy
    // goes through both turns.
    case TweenKind::Rotate: return relative ? RotateBy(object, angles, duration) : Rotate(object, angles, duration);
    // A relative z of 0 is left alone, because it is added to the present scale and changes
    // nothing.
    case TweenKind::Scale:
        // Without a z the object would end up flat, and nothing could be placed below it any more.
        return Scale(object, Vec3{to.vector.x, to.vector.y, to.vector.z == 0 && !relative ? 1 : to.vector.z}, duration);
    case TweenKind::Size: return Resize(object, to.vector.XY(), duration);
    case TweenKind::Color: return Tint(object->Get<Graphic>(), color, duration);
    // The canvas group comes first if the object has one. The alpha is read from x, which a single
    // number fills as well.
    case TweenKind::Fade:
        if (const auto group = object->Get<CanvasGroup>())
            return Fade(group, to.vector.x, duration);
        return Fade(object->Get<Graphic>(), to.vector.x, duration);
    case TweenKind::Fill: return Fill(object->Get<Image>(), to.vector.x, duration);
    case TweenKind::Text: return Tweens::Type(object->Get<Label>(), text, duration);
    case TweenKind::PunchPosition: return PunchPosition(object, to.vector, duration, vibrato, elasticity);
    case TweenKind::PunchRotation: return PunchRotation(object, angles, duration, vibrato, elasticity);
    case TweenKind::PunchScale: return PunchScale(object, to.vector, duration, vibrato, elasticity);
    case TweenKind::ShakePosition: return ShakePosition(object, {to.vector, vibrato, randomness}, duration);
    case TweenKind::ShakeRotation: return ShakeRotation(object, {angles, vibrato, randomness}, duration);
    case TweenKind::ShakeScale: return ShakeScale(object, {to.vector, vibrato, randomness}, duration);
    }
    // Reached only by a value outside the cases above. It leaves Prepared before `tween` is
    // assigned, so a later call tries again.
    throw std::invalid_argument(fmt::format("no tween is of kind {}", kind));
}
