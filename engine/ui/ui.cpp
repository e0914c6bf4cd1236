/*
 * Draws the interface by walking down the object trees, and ties that walk to the phases of the
 * frame. Ui::Draw lays everything out, then takes the roots from back to front; DrawTree and
 * DrawChildren call each other down from there. Alpha, shade, offset and the distance to the
 * nearest clip travel by value in Inherited, so one branch doesn't affect its siblings. Clips and
 * masks stand on the painter's stack instead, so each push needs its pop after the children.
 */
#include "engine/ui/ui.h"

#include "engine/draw/painter.h"
#include "engine/platform/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/row_sight.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/graphics/clipping.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/input/input.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/screen.h"

namespace {

// What an object takes over from those above it.
struct Inherited {
    float alpha = 1;
    float shade = 1;
    Vec2 offset{};           // screen pixels
    int levelsBelowClip = 0; // 0: there is none

    // Level 1 is a child of the clipping object and level 2 a grandchild: the clip holds a content
    // object, and that holds the rows. What lies deeper isn't tested, but goes with its row.
    bool MayBeRow() const { return levelsBelowClip == 2; }
};

// A row of a list that is scrolled out of sight is skipped with all that lies below it.
bool IsOutOfSight(const Transform& transform)
{
    const Rect rect = transform.LocalRect();
    const Vec2 around{RowSight::Overhang, RowSight::Overhang};
    const Rect reach = Rect::Between(rect.Min() - around, rect.Max() + around);
    // An empty rect tells nothing about what lies below it, so such an object counts as in sight.
    return !rect.IsEmpty() && !Painter::IsVisible(Screen::Bounds(Screen::PlaceOf(transform), reach));
}

Affine PlaceOf(const SceneObject& object, const Inherited& inherited)
{
    Affine place = Screen::PlaceOf(object.transform);
    place.origin += inherited.offset;
    return place;
}

void DrawGraphic(Graphic& graphic, const SceneObject& object, const Inherited& inherited, const Color& color)
{
    if (color.a > 0)
        Guard("drawing", [&] { graphic.Draw({PlaceOf(object, inherited), object.transform.LocalRect(), color}); });
}

void DrawTree(const SceneObject& object, Inherited inherited);

void DrawChildren(const SceneObject& object, const InterfaceParts& parts, Inherited inherited)
{
    if (parts.clips > 0) {
        Painter::PushClip(Screen::Bounds(PlaceOf(object, inherited), object.transform.LocalRect()));
        inherited.levelsBelowClip = 1;
    } else if (inherited.levelsBelowClip > 0) {
        ++inherited.levelsBelowClip;
    }
    for (const SceneObject* child : object.ChildList()) {
        if (!child->IsOn() || child->IsResting() || InterfaceParts::Peek(*child).HasOwnTurn())
            continue;
        if (!inherited.MayBeRow() || !IsOutOfSight(child->transform))
            DrawTree(*child, inherited);
    }
    if (parts.clips > 0)
        Painter::PopClip();
}

void DrawTree(const SceneObject& object, Inherited inherited)
{
    const InterfaceParts& parts = InterfaceParts::Peek(object);
    if (parts.group)
        inherited.alpha *= Clamp01(parts.group->Alpha());
    if (inherited.alpha <= 0)
        return;
    inherited.shade *= parts.shade;
    // The offset is given in the object's own axes, and its place turns it into screen pixels. It
    // adds up on the way down, so it moves what lies below as well.
    if (parts.drawOffset != Vec2{})
        inherited.offset += Screen::PlaceOf(object.transform).ApplyToVector(parts.drawOffset);

    const Mask* mask = parts.graphic ? parts.mask : nullptr;
    if (parts.graphic && (!mask || mask->showGraphic)) {
        const Color tint{inherited.shade, inherited.shade, inherited.shade, inherited.alpha};
        DrawGraphic(*parts.graphic, object, inherited, parts.graphic->ShownColor() * tint);
    }
    if (mask) {
        Painter::BeginMask();
        // White, not the tint: DrawGraphic skips a color with alpha 0, which would leave the mask
        // without a shape. The children fade by the alpha they inherit.
        DrawGraphic(*parts.graphic, object, inherited, Color::White());
        Painter::EndMask();
    }
    DrawChildren(object, parts, inherited);
    if (mask)
        Painter::PopMask();
}

// A root may lie below other objects that the walk from it never passes, so their alpha is
// gathered upward here. Two groups of 0.5 above it give 0.25.
float AlphaAbove(const SceneObject& object)
{
    float alpha = 1;
    for (auto above = object.Parent(); above; above = above->Parent())
        if (const CanvasGroup* group = InterfaceParts::Peek(*above).group)
            alpha *= Clamp01(group->Alpha());
    return alpha;
}

void LayOut()
{
    Canvas::FitAll();
    RowSight::ReviewAll();
    Layout::SettleAll();
}

bool isNewScene = false; // not drawn yet

// A new scene doesn't appear without its pictures. Those that were freed meanwhile are decoded side by side once a first try
// has asked for them.
void DrawIntoWindow()
{
    if (!Window::IsSeen())
        return;
    Ui::Draw();
    // The exchange comes first, so ordinary frames stop there and leave the textures alone. While
    // the window is unseen the flag stays set, and the new scene is still treated as new when it
    // is first seen.
    if (!std::exchange(isNewScene, false) || Texture::SetAwaited(true))
        return;
    Ui::Draw();
    Texture::SetAwaited(false);
}

} // namespace

void Ui::Install()
{
    // Whatever measures by a canvas in this frame finds it in the window's present shape.
    Frame::Add(Frame::Phase::Input, &Canvas::FitAll);
    Frame::Add(Frame::Phase::Input, &Input::Process);
    Frame::Add(Frame::Phase::Layout, &LayOut);
    Frame::Add(Frame::Phase::Draw, &DrawIntoWindow);
    Scene::WaitWhile(&Texture::AnyIsLate);
    Scene::OnSceneLoaded().Subscribe(&Owner::Program(), [] { isNewScene = true; });
}

void Ui::Draw()
{
    LayOut();
    Painter::Begin();
    for (const SceneObject* root : DrawOrder::BackToFront())
        DrawObject(*root);
    Painter::End();
}

void Ui::DrawObject(const SceneObject& object)
{
    DrawTree(object, {.alpha = AlphaAbove(object)});
}
