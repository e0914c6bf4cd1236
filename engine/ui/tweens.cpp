/*
 * Builds tweens for transforms, graphics and other components out of a getter, a setter and a name
 * for the property. Whole and OneAxis do this for transform vectors and OfComponent for anything
 * else, while Jump and Rotate replace the straight path between the values. Punches and shakes
 * work differently: they go through Swing, which runs a share from 0 to 1 and adds an offset to a
 * resting value. The list `wobbles` remembers that resting value from one write to the next, so
 * that offsets don't pile up and a swing that interrupts another still knows where to end.
 */
#include "engine/ui/tweens.h"

#include "engine/core/managed.h"
#include "engine/core/random.h"
#include "engine/draw/text/markup.h"
#include "engine/ui/camera.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"

#include <numbers>

namespace Tweens {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// One of a transform's vectors. All positions bear one name, so that a newer move takes over from any older one.
struct Property {
    // The names used below are literals, so this view stays valid in every closure and Wobble that
    // copies it.
    std::string_view name;
    Vec3 (Transform::*get)() const;
    void (Transform::*set)(Vec3);
};

constexpr Property Scaling{"scale", &Transform::LocalScale, &Transform::SetLocalScale};
constexpr Property Rotation{"rotation", &Transform::LocalRotation, &Transform::SetLocalRotation};

Property PositionIn(Space space)
{
    if (space == Space::World)
        return {"position", &Transform::WorldPosition, &Transform::SetWorldPosition};
    if (space == Space::Local)
        return {"position", &Transform::LocalPosition, &Transform::SetLocalPosition};
    return {"position", &Transform::AnchoredPosition3D, &Transform::SetAnchoredPosition3D};
}

// The object must exist when the tween is made, since its address is taken at once. The closures
// hold copies of the link and the property, and go through them at each read and write.
Tween Whole(Link<SceneObject> object, Property property, Vec3 to, double seconds)
{
    const auto get = [=] { return (object->transform.*property.get)(); };
    const auto set = [=](Vec3 value) { (object->transform.*property.set)(value); };
    return Tween::To(&*object, property.name, get, set, to, seconds);
}

Tween OneAxis(Link<SceneObject> object, Property property, int axis, float to, double seconds)
{
    const auto get = [=] { return (object->transform.*property.get)()[axis]; };
    const auto set = [=](float value) {
        // The vector is read afresh at each write and only one axis replaced, so that whatever
        // moves the other axes meanwhile is not undone.
        Vec3 all = (object->transform.*property.get)();
        all[axis] = value;
        (object->transform.*property.set)(all);
    };
    // Axis 1 of a position is named "position.y". The index must be 0 to 2.
    return Tween::To(&*object, fmt::format("{}.{}", property.name, "xyz"[axis]), get, set, to, seconds);
}

// What a component has a getter and a setter for.
template<class C, class Get, class Set, class T>
Tween OfComponent(Link<C> component, std::string_view property, Get get, Set set, T to, double seconds)
{
    // std::invoke takes member functions, closures and pointers to data members alike; Zoom reads
    // its camera through the last.
    const auto read = [=] { return std::invoke(get, *component); };
    const auto write = [=](T value) { std::invoke(set, *component, value); };
    return Tween::To(&*component, property, read, write, to, seconds);
}

// The last punch or shake to write a property: where it left the value, and about which it swings.
struct Wobble {
    Link<SceneObject> object;
    std::string_view property;
    Vec3 rest, written;
};

// Holds at most one record for an object and property, because Swing removes the old one before it
// adds another.
Managed<std::vector<Wobble>> wobbles;

auto WobbleOf(Link<SceneObject> object, Property property)
{
    return [=](const Wobble& wobble) { return wobble.object == object && wobble.property == property.name; };
}

// Tells a swing's own trace from a change made elsewhere. If the last swing wrote 13 around a rest
// of 10 and the value is still 13, the rest is 10. If it has become 14 since, something else has
// set it, and 14 is the new rest.
Vec3 RestingValue(Link<SceneObject> object, Property property)
{
    const Vec3 present = (object->transform.*property.get)();
    const auto wobble = std::ranges::find_if(*wobbles, WobbleOf(object, property));
    return wobble != wobbles->end() && wobble->written == present ? wobble->rest : present;
}

// `offsetAt` gives the way from the resting value at a share of the time. Whatever else moves the property goes on, and is swung
// about; only a newer swing takes over.
Tween Swing(Link<SceneObject> object, Property property, double seconds, std::function<Vec3(float)> offsetAt)
{
    const auto write = [=](float share) {
        const bool isAtRest = share <= 0 || share >= 1;
        // Must be asked before the property is set: afterwards the present value would no longer
        // match the record.
        const Vec3 rest = RestingValue(object, property);
        (object->transform.*property.set)(isAtRest ? rest : rest + offsetAt(share));
        // Also drops the records of objects that are gone. At rest no new record follows, so the
        // next swing starts from the plain value.
        std::erase_if(*wobbles, [&](const Wobble& wobble) { return !wobble.object || WobbleOf(object, property)(wobble); });
        // The value is read back and not taken from the sum, because RestingValue compares exactly
        // and a setter or a conversion between spaces may alter it slightly.
        if (!isAtRest)
            wobbles->push_back({object, property.name, rest, (object->transform.*property.get)()});
    };
    // Linear, because the offsets already shape the motion over time; another ease would squeeze
    // some swings and stretch others.
    return Tween::To(&*object, fmt::format("swinging {}", property.name), 0.0f, 1.0f, seconds, write).SetEase(Ease::Linear);
}

// The number of half waves or jolts in the whole time: 10 a second over 0.5 seconds make 5. The
// lower limit of 2 leaves room for a way out and a way back and keeps Punch from dividing by 0;
// the upper one bounds the stops that Shake stores.
int SwingCount(int vibrato, double seconds)
{
    constexpr int most = 1000;
    return std::clamp(Truncate(float(vibrato * seconds)), 2, most);
}

Tween Punch(Link<SceneObject> object, Property property, Vec3 punch, double seconds, int vibrato, float elasticity)
{
    const float swings = float(SwingCount(vibrato, seconds));
    return Swing(object, property, seconds, [=](float share) {
        // Each swing is half a sine wave, so the sign changes from one to the next, beginning on
        // the side of `punch`.
        const float wave = std::sin(Pi * swings * share);
        // Falls in steps, one for each swing: four swings have strengths 1, 0.75, 0.5 and 0.25.
        // The steps come where the wave passes through 0, so they don't show as jumps.
        const float strength = 1 - std::floor(swings * share) / swings;
        // Elasticity weakens only the swings to the other side; at 0 they vanish and the value
        // waits at rest for their time.
        return punch * (wave * strength * (wave < 0 ? Clamp01(elasticity) : 1));
    });
}

Tween Shake(Link<SceneObject> object, Property property, const Shaking& shaking, double seconds)
{
    const int jolts = SwingCount(shaking.vibrato, seconds);
    // The first and the last stop keep their zeros, so the shake leaves from the resting value and
    // comes back to it.
    std::vector<Vec3> stops(jolts + 1);
    float angle = Random::Range(0.0f, 2 * Pi);
    for (int i = 1; i < jolts; ++i) {
        // Half a turn leads straight back across the rest, and the random part bends it. With a
        // randomness of 90, the direction turns by 90 to 270 degrees.
        angle += Pi + Random::Range(-shaking.randomness, shaking.randomness) * Pi / 180;
        // With 5 jolts the four stops in between get 1, 0.8, 0.6 and 0.4 of the strength.
        const float strength = shaking.fadesOut ? 1 - float(i - 1) / float(jolts) : 1;
        stops[i] = shaking.strength * Vec3{std::cos(angle), std::sin(angle), std::cos(angle + Pi / 4)} * strength;
    }
    // The stops are drawn once and copied into the closure, so every loop or replay of this tween
    // shakes the same way.
    return Swing(object, property, seconds, [stops, jolts](float share) {
        const float place = share * float(jolts);
        // A share just below 1 can round up to a place equal to `jolts`; without the limit, the
        // stop after it would lie beyond the end.
        const int stop = std::min(Truncate(place), jolts - 1);
        return Lerp(stops[stop], stops[stop + 1], place - float(stop));
    });
}

} // namespace

Tween Move(Link<SceneObject> object, Vec3 to, double seconds, Space space)
{
    return Whole(object, PositionIn(space), to, seconds);
}

Tween MoveAnchored(Link<SceneObject> object, Vec2 to, double seconds)
{
    const auto get = [=] { return object->transform.AnchoredPosition(); };
    // Bears the same name as the moves made by PositionIn, though it handles only two axes.
    return Tween::To(&*object, "position", get, [=](Vec2 value) { object->transform.SetAnchoredPosition(value); }, to, seconds);
}

Tween MoveX(Link<SceneObject> object, float to, double seconds, Space space)
{
    return OneAxis(object, PositionIn(space), 0, to, seconds);
}

Tween MoveY(Link<SceneObject> object, float to, double seconds, Space space)
{
    return OneAxis(object, PositionIn(space), 1, to, seconds);
}

Tween Jump(Link<SceneObject> object, Vec3 to, float height, int hops, double seconds, Space space)
{
    const auto path = [=](const TweenValue& start, const TweenValue& end, float share) {
        // How far the present hop has come, from 0 to 1. Fewer than one hop counts as one.
        const float hop = std::fmod(share * float(std::max(hops, 1)), 1.0f);
        // 4 * hop * (1 - hop) is a parabola that is 0 at both ends and 1 in the middle. With two
        // hops of height 50, a share of 0.25 is lifted by 50, and shares of 0.5 and 1 by nothing,
        // so the jump lands exactly on its end.
        return TweenValue(Lerp(start.As<Vec3>(), end.As<Vec3>(), share) + Vec3{0, height * 4 * hop * (1 - hop), 0});
    };
    return Move(object, to, seconds, space).SetEase(Ease::Linear).SetPath(path);
}

Tween Rotate(Link<SceneObject> object, Vec3 to, double seconds)
{
    return Whole(object, Rotation, to, seconds).SetPath([](const TweenValue& start, const TweenValue& end, float share) {
        TweenValue value = end;
        // Counts back from the end by the shortest difference on each axis. From 350 to 10 the
        // remainder of -340 is 20, so the angle runs from -10, which looks the same as 350,
        // through 0 to 10. At a share of 1 nothing is subtracted and the end is met exactly.
        for (int axis : {0, 1, 2})
            value.parts[axis] -= std::remainder(end.parts[axis] - start.parts[axis], 360) * (1 - share);
        return value;
    });
}

Tween RotateBy(Link<SceneObject> object, Vec3 angles, double seconds)
{
    // Keeps the straight path between the values, without Rotate's remainder, so 720 really makes
    // two turns.
    return Whole(object, Rotation, angles, seconds).Relative();
}

Tween Scale(Link<SceneObject> object, float to, double seconds)
{
    return Scale(object, Vec3{to, to, to}, seconds);
}

Tween Scale(Link<SceneObject> object, Vec3 to, double seconds)
{
    return Whole(object, Scaling, to, seconds);
}

Tween ScaleX(Link<SceneObject> object, float to, double seconds)
{
    return OneAxis(object, Scaling, 0, to, seconds);
}

Tween ScaleY(Link<SceneObject> object, float to, double seconds)
{
    return OneAxis(object, Scaling, 1, to, seconds);
}

Tween Resize(Link<SceneObject> object, Vec2 size, double seconds)
{
    const auto get = [=] { return object->transform.Size(); };
    return Tween::To(&*object, "size", get, [=](Vec2 value) { object->transform.SetSize(value); }, size, seconds);
}

Tween PunchPosition(Link<SceneObject> object, Vec3 punch, double seconds, int vibrato, float elasticity)
{
    return Punch(object, PositionIn(Space::Anchored), punch, seconds, vibrato, elasticity);
}

Tween PunchRotation(Link<SceneObject> object, Vec3 punch, double seconds, int vibrato, float elasticity)
{
    return Punch(object, Rotation, punch, seconds, vibrato, elasticity);
}

Tween PunchScale(Link<SceneObject> object, Vec3 punch, double seconds, int vibrato, float elasticity)
{
    return Punch(object, Scaling, punch, seconds, vibrato, elasticity);
}

Tween ShakePosition(Link<SceneObject> object, const Shaking& shaking, double seconds)
{
    // The same property as in PunchPosition, so both use one record and one tween name, and a
    // shake can take over from a punch without losing the rest.
    return Shake(object, PositionIn(Space::Anchored), shaking, seconds);
}

Tween ShakeRotation(Link<SceneObject> object, const Shaking& shaking, double seconds)
{
    return Shake(object, Rotation, shaking, seconds);
}

Tween ShakeScale(Link<SceneObject> object, const Shaking& shaking, double seconds)
{
    return Shake(object, Scaling, shaking, seconds);
}

Tween Tint(Link<Graphic> graphic, Color to, double seconds)
{
    return OfComponent(graphic, "color", &Graphic::GetColor, &Graphic::SetColor, to, seconds);
}

Tween Fade(Link<Graphic> graphic, float alpha, double seconds)
{
    return OfComponent(graphic, "color.a", &Graphic::Alpha, &Graphic::SetAlpha, alpha, seconds);
}

Tween Fade(Link<CanvasGroup> group, float alpha, double seconds)
{
    return OfComponent(group, "alpha", &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds);
}

Tween Fill(Link<Image> image, float amount, double seconds)
{
    return OfComponent(image, "fill", &Image::FillAmount, &Image::SetFillAmount, amount, seconds);
}

Tween MaterialColor(Link<Graphic> graphic, const std::string& property, Color to, double seconds)
{
    // Both closures own a copy of the name, as the caller's string may be gone by the time the
    // tween runs.
    const auto get = [property](Graphic& own) { return own.OwnMaterial().GetColor(property); };
    const auto set = [property](Graphic& own, Color value) { own.OwnMaterial().SetColor(property, value); };
    return OfComponent(graphic, property, get, set, to, seconds);
}

Tween Type(Link<Label> label, std::string text, double seconds)
{
    // Counted once, and used both as the tween's end and as the mark from which the whole text is
    // set.
    const int length = Markup::CountCharacters(text);
    const auto show = [=](int count) {
        // An ease that overshoots can ask for less than 0 or more than `length` characters; the
        // first is raised to 0, the second gets the full text.
        label->SetText(count < length ? Markup::FirstCharacters(text, std::max(count, 0)) : text);
    };
    // Starts from a fixed 0 and not from what the label shows, so the former text is replaced at
    // the first step.
    return Tween::To(&*label, "text", 0, length, seconds, show);
}

Tween Reveal(Link<Label> label, int characters, double seconds)
{
    const auto get = [](Label& own) {
        // AllCharacters is a marker and not a number to count from, so the label's real count
        // stands in for it.
        return own.VisibleCharacters() == TextBlock::AllCharacters ? own.CharacterCount() : own.VisibleCharacters();
    };
    const auto set = [](Label& own, int count) { own.SetVisibleCharacters(std::max(count, 0)); };
    return OfComponent(label, "visibleCharacters", get, set, characters, seconds);
}

Tween Scroll(Link<ScrollArea> area, Vec2 contentPosition, double seconds)
{
    return OfComponent(area, "position", &ScrollArea::ContentPosition, &ScrollArea::SetContentPosition, contentPosition, seconds);
}

Tween Zoom(Link<Camera> camera, float orthographicSize, double seconds)
{
    // Written out because a pointer to a data member can be read through std::invoke but takes no
    // value to set.
    const auto set = [](Camera& own, float size) { own.orthographicSize = size; };
    return OfComponent(camera, "size", &Camera::orthographicSize, set, orthographicSize, seconds);
}

} // namespace Tweens
