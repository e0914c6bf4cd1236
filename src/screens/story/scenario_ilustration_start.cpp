/*
 * Brings in a large picture by sliding, fading or simply showing it. ActionInit prepares it
 * unseen, and Steps then moves it to the place it has in its template.
 */
#include "screens/story/scenario_ilustration_start.h"

#include "engine/ui/tweens.h"

COMPONENT(ScenarioIlustrationStart)

namespace {

using Coming = ScenarioIlustrationStart::IlustrationStartAction;

Vec2 OffsetOf(Coming type)
{
    switch (type) {
    case Coming::LeftIn: return StorySides::Left;
    case Coming::RightIn: return StorySides::Right;
    case Coming::TopIn: return {0, 760};
    case Coming::BottomIn: return {0, -760};
    default: return {};
    }
}

} // namespace

void ScenarioIlustrationStart::ActionInit(Link<SceneObject>)
{
    // Noted before Steps may move the picture to the back; ScenarioIlustrationAction reads it
    // later.
    baseSiblingIndex = Object()->SiblingIndex();
    Object()->Show(false);
    if (const auto picture = Object()->Get<Graphic>(); picture && actionType == Coming::FadeIn)
        picture->SetColor({1, 1, 1, 0});
}

Sequence ScenarioIlustrationStart::Steps(Link<ScenarioUnitSetting>)
{
    if (LayerType == IlustrationLayer::Back)
        Object()->MoveToFirst();
    const Vec2 place = Object()->transform.AnchoredPosition();
    // In and FadeIn have no offset and stay in place. TopIn on a picture at (0, 0) starts it at
    // (0, 760) and slides it down.
    if (const Vec2 offset = OffsetOf(actionType); offset != Vec2()) {
        Object()->transform.SetAnchoredPosition(place + offset);
        Tweens::MoveAnchored(Object(), place, actionTime);
    }
    // Shown only once it is offset, so it isn't seen at its goal beforehand.
    Object()->Show(true);
    if (const auto picture = Object()->Get<Graphic>(); picture && actionType == Coming::FadeIn)
        Tweens::Fade(picture, 1, actionTime);
    co_await Seconds(actionTime);
}
