#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/scene_object.h"

class Camera;
class CanvasGroup;
class Graphic;
class Image;
class Label;
class ScrollArea;

// Tweens of what objects and graphics have. Options follow the making: Tweens::Scale(panel, 1, 0.22).SetEase(Ease::OutBack).
// The first argument is the tween's target, as Tween::KillAllOn knows it. Times are seconds.
namespace Tweens {

// Which of a transform's positions is meant.
enum class Space { Anchored, Local, World };

Tween Move(Link<SceneObject> object, Vec3 to, double seconds, Space space);
Tween MoveAnchored(Link<SceneObject> object, Vec2 to, double seconds);
Tween MoveX(Link<SceneObject> object, float to, double seconds, Space space = Space::Anchored);
Tween MoveY(Link<SceneObject> object, float to, double seconds, Space space = Space::Anchored);
// In hops of that height. With Relative, `to` is an offset.
Tween Jump(Link<SceneObject> object, Vec3 to, float height, int hops, double seconds, Space space = Space::Anchored);

// By the shortest way.
Tween Rotate(Link<SceneObject> object, Vec3 to, double seconds);
// Through the full added angles, also beyond a whole turn.
Tween RotateBy(Link<SceneObject> object, Vec3 angles, double seconds);

Tween Scale(Link<SceneObject> object, float to, double seconds);
Tween Scale(Link<SceneObject> object, Vec3 to, double seconds);
Tween ScaleX(Link<SceneObject> object, float to, double seconds);
Tween ScaleY(Link<SceneObject> object, float to, double seconds);
Tween Resize(Link<SceneObject> object, Vec2 size, double seconds);

// Swings out by `punch`, and back and forth `vibrato` times a second, ever less. `elasticity` (0 to 1) is how far it swings
// the other way. Punches and shakes end at the resting value, also when one interrupts another.
Tween PunchPosition(Link<SceneObject> object, Vec3 punch, double seconds, int vibrato = 10, float elasticity = 1);
Tween PunchRotation(Link<SceneObject> object, Vec3 punch, double seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(Link<SceneObject> object, Vec3 punch, double seconds, int vibrato = 10, float elasticity = 1);

struct Shaking {
    Vec3 strength{1, 1, 1}; // on each axis
    int vibrato = 10;       // jolts a second
    float randomness = 90;  // degrees by which a jolt may stray from straight back
    bool fadesOut = true;
};
Tween ShakePosition(Link<SceneObject> object, const Shaking& shaking, double seconds);
Tween ShakeRotation(Link<SceneObject> object, const Shaking& shaking, double seconds);
Tween ShakeScale(Link<SceneObject> object, const Shaking& shaking, double seconds);

Tween Tint(Link<Graphic> graphic, Color to, double seconds);
Tween Fade(Link<Graphic> graphic, float alpha, double seconds);
Tween Fade(Link<CanvasGroup> group, float alpha, double seconds);
Tween Fill(Link<Image> image, float amount, double seconds);
// Of the graphic's private copy of its material.
Tween MaterialColor(Link<Graphic> graphic, const std::string& property, Color to, double seconds);

// The label's text becomes more and more of `text`; no tag is cut.
Tween Type(Link<Label> label, std::string text, double seconds);
// Shows more of the text that the label has, so that no word jumps to the next line.
Tween Reveal(Link<Label> label, int characters, double seconds);

Tween Scroll(Link<ScrollArea> area, Vec2 contentPosition, double seconds);
Tween Zoom(Link<Camera> camera, float orthographicSize, double seconds);

} // namespace Tweens
