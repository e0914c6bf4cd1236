/*
 * Finds where a finger can act on the present screen and says which screens are open. FindAll
 * walks the shown objects and keeps those with a usable handler for a drag, press or touch,
 * provided a hit test at one of a few sample pixels really leads to them. What is off the window
 * or covered at all those pixels is left out. Nothing is kept between calls, so a result holds
 * only until the screen changes.
 */
#include "tools/viewer/targets.h"

#include "base/enums/e_popupbox_type.h"
#include "engine/platform/window.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/screen.h"
#include "framework/popups/bm_popup_box.h"

namespace {

// The theme paints amber what says yes to a question, or begins what a screen has prepared.
bool IsMainAction(const SceneObject& object)
{
    const auto image = object.Get<Image>();
    return image && image->GetColor() == Color::Named("amber");
}

// The gesture must be taken by a handler that is itself shown. One that is also a Control must be
// usable too, so a disabled button yields no target.
bool TakesAny(const SceneObject& object, Gesture gesture)
{
    return std::ranges::any_of(object.ComponentList(), [gesture](Component* component) {
        const auto* handler = dynamic_cast<PointerHandler*>(component);
        const auto* control = dynamic_cast<Control*>(component);
        return handler && handler->IsShown() && handler->Takes(gesture) && (!control || control->IsUsable());
    });
}

// A whole pixel at which a touch comes to the object.
std::optional<Vec2> PixelOn(const SceneObject& object)
{
    // Shares of the visible part, tried in order, so that something lying over the middle needn't
    // hide the object. With bounds from (100, 200) and a size of (50, 20) they give (125, 210),
    // (105, 202) and (145, 218).
    constexpr Vec2 Shares[] = {{0.5f, 0.5f}, {0.1f, 0.1f}, {0.9f, 0.9f}};
    const Rect bounds = Screen::Bounds(object.transform).Intersection(Rect::Between({}, Window::Size()));
    for (const Vec2 share : bounds.IsEmpty() ? std::span<const Vec2>() : Shares) {
        const Vec2 exact = bounds.Min() + bounds.Size() * share;
        const Vec2 pixel{std::round(exact.x), std::round(exact.y)};
        // A hit on a child counts for the object, hence the walk up the parents. HitTest measures
        // y from the bottom and Target::point from the top: in a window 800 high, y 210 is
        // returned as 590.
        for (auto hit = HitTest(pixel); hit; hit = hit->Parent())
            if (hit.Get() == &object)
                return Vec2{pixel.x, Window::Size().y - pixel.y};
    }
    return std::nullopt;
}

} // namespace

std::string Target::Pixel() const
{
    return fmt::format("{},{}", point.x, point.y);
}

std::vector<Target> Target::FindAll()
{
    std::vector<Target> targets;
    for (const SceneObject* object : Scene::Root().Tree(SceneObject::Search::ShownOnly)) {
        // Asked first and kept, as the target reports it even when the object takes presses as
        // well.
        const bool takesDrags = TakesAny(*object, Gesture::Drag);
        if (!takesDrags && !TakesAny(*object, Gesture::Press) && !TakesAny(*object, Gesture::Touch))
            continue;
        if (const auto pixel = PixelOn(*object))
            targets.push_back({object->Path(), *pixel, takesDrags, object->Get<InputField>() != nullptr, IsMainAction(*object)});
    }
    return targets;
}

// The scene comes first, then the popups in the order of their enum, which says nothing about
// which lies in front.
std::vector<std::string> OpenScreens()
{
    std::vector<std::string> names{Scene::Name()};
    for (const EPopupboxType type : EnumValues<EPopupboxType>())
        if (BMPopupBox::CheckContainPopupbox(type))
            names.emplace_back(EnumName(type));
    return names;
}
