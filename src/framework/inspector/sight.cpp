/*
 * Builds the list of visible objects that the checks work on. Sight settles canvases and layouts,
 * then walks each canvas root in drawing order, handing opacity, touch state, clip window and
 * scroll axes down from parent to child. Whatever lies behind the topmost opaque full-screen image
 * is dropped at the end. The position in the list stands for the depth on the screen, and LieApart
 * depends on that.
 */
#include "framework/inspector/sight.h"

#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/graphics/clipping.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/screen.h"

namespace Inspector {

namespace {

// Opacities multiply down the tree: two nested groups of 0.2 give 0.04, which is already below
// this.
constexpr float Invisible = 0.05f;
// Counted row by row from 0, the middle one of nine is number 4.
constexpr std::uint16_t MiddlePart = 1 << 4; // of a sprite's nine

Rect WholeScreen()
{
    return Rect::Between({}, Screen::CanvasSize());
}

// One group that lets touches through is enough to turn them off for everything below it, and no
// group further down can turn them on again.
void TakeGroup(Seen& seen, const SceneObject& object)
{
    if (const CanvasGroup* group = InterfaceParts::Peek(object).group) {
        seen.alpha *= Clamp01(group->Alpha());
        seen.takesTouches &= group->BlocksTouches();
    }
}

// `seen` comes with what the object takes over from those above it.
void Collect(SceneObject& object, Seen seen, std::vector<Seen>& all)
{
    TakeGroup(seen, object);
    const Vec3 scale = object.transform.LocalScale();
    // Leaves out the whole subtree, since the children take over both the opacity and the scale.
    if (seen.alpha < Invisible || scale.x * scale.y == 0) // has faded, or is yet to grow into view
        return;
    const InterfaceParts& parts = InterfaceParts::Peek(object);
    // A mask may clip its children without being drawn itself.
    const bool showsGraphic =
        parts.graphic && parts.graphic->ShownColor().a >= Invisible && (!parts.mask || parts.mask->showGraphic);
    seen.object = &object;
    seen.graphic = showsGraphic ? parts.graphic : nullptr;
    // ToScreen reads seen.object, so that has to be set before.
    seen.bounds = seen.ToScreen(object.transform.LocalRect());
    all.push_back(seen);

    // Done after the object is recorded: its own clip and scrolling hold for its children, not for
    // itself.
    if (parts.clips > 0 || parts.mask)
        seen.window = seen.window.Intersection(seen.bounds);
    if (const auto area = object.Get<ScrollArea>())
        seen.scrolls = {seen.scrolls[0] || area->horizontal, seen.scrolls[1] || area->vertical};
    // A child with a turn of its own is not drawn along with its parent, so it is not collected
    // here.
    for (SceneObject* child : object.ChildList())
        if (child->IsOn() && !child->IsResting() && !InterfaceParts::Peek(*child).HasOwnTurn())
            Collect(*child, seen, all);
}

} // namespace

Rect Seen::ToScreen(const Rect& local) const
{
    const Rect pixels = Screen::Bounds(Screen::PlaceOf(object->transform), local);
    return Rect::Between(Screen::ToCanvas(pixels.Min()), Screen::ToCanvas(pixels.Max()));
}

float Seen::Overhang(const Rect& area) const
{
    // Starts at 0, so an area inside the window never gives a negative number. With a window from
    // 0 to 100, an area from -5 to 108 gives 8.
    float most = 0;
    for (const int axis : {0, 1})
        if (!scrolls[axis])
            most = std::max({most, window.Min()[axis] - area.Min()[axis], area.Max()[axis] - window.Max()[axis]});
    return most;
}

bool Seen::IsPanel() const
{
    return graphic && graphic->CatchesTouches() && InterfaceParts::Peek(*object).touchAreas == 0;
}

bool Seen::IsBackdrop() const
{
    // Asks the object's own graphic and not the one in this record, which is null for a graphic
    // too faint to be seen; an invisible overlay still shuts off what is below.
    const InterfaceParts& parts = InterfaceParts::Peek(*object);
    const bool catches = parts.touchAreas > 0 || (parts.graphic && parts.graphic->CatchesTouches());
    return catches && takesTouches && FillsScreen();
}

bool Seen::IsCover() const
{
    const auto* image = dynamic_cast<const Image*>(graphic);
    const auto color = image && alpha == 1 && FillsScreen() ? FlatColorOf(*image) : std::nullopt;
    return color && color->a == 1;
}

bool Seen::FillsScreen() const
{
    const Vec2 missing = Screen::CanvasSize() - bounds.Intersection(window).Size();
    // Less than one unit may be missing on either axis, which absorbs rounding.
    return std::max(missing.x, missing.y) < 1;
}

std::optional<Color> FlatColorOf(const Image& image)
{
    const Sprite* sprite = image.overrides.sprite ? image.overrides.sprite.Get() : image.GetSprite().Get();
    // A material, a partial filling or a sprite whose middle is not flat makes the colour
    // unpredictable, so there is none.
    if (image.GetMaterial() || image.ShownColor().a < 1 || image.FillAmount() < 1 ||
        (sprite && !(sprite->flatParts & MiddlePart)))
        return std::nullopt;
    return sprite ? image.ShownColor() * sprite->flatColor : image.ShownColor();
}

std::vector<Seen> Sight()
{
    // Sizes and places are read below, so both have to be up to date first.
    Canvas::FitAll();
    Layout::SettleAll();
    std::vector<Seen> all;
    const auto roots = DrawOrder::BackToFront();
    for (SceneObject* root : std::vector(roots.begin(), roots.end())) {
        Seen seen{.root = root, .window = WholeScreen(), .isInWorld = Canvas::CameraOf(*root) != nullptr};
        // Collect begins at the root, so the groups above a nested canvas have to be applied here.
        for (auto above = root->Parent(); above; above = above->Parent())
            TakeGroup(seen, *above);
        Collect(*root, seen, all);
    }
    // The search runs from the front, so it finds the topmost cover. base() points one past it and
    // prev steps back onto it: with the cover at index 6, entries 0 to 5 go and the cover stays
    // first.
    if (const auto cover = std::find_if(all.rbegin(), all.rend(), std::mem_fn(&Seen::IsCover)); cover != all.rend())
        all.erase(all.begin(), std::prev(cover.base()));
    return all;
}

// Both must be elements of the same sight, not copies, with the lower one earlier, because the
// addresses span the range between them. That range leaves out the lower and includes the upper,
// so an upper one that is itself a panel over the point counts too.
bool LieApart(const Seen& lower, const Seen& upper, Vec2 point)
{
    return lower.root != upper.root || std::any_of(&lower + 1, &upper + 1, [&](const Seen& between) {
               return between.IsBackdrop() || (between.IsPanel() && between.bounds.Intersection(between.window).Contains(point));
           });
}

} // namespace Inspector
