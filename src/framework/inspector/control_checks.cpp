#include "engine/ui/controls/control.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/screen.h"
#include "framework/inspector/checks.h"

namespace Inspector {

namespace {

// With the gaps to its neighbours that makes the 64 units of a thumb.
constexpr float SmallestSide = 48;
// The frames of neighbours may touch.
constexpr float MostShared = 6;

bool CanBePressed(const Seen& seen)
{
    const auto control = seen.object->Get<Control>();
    return control && control->IsShown() && control->IsUsable() && seen.takesTouches && !seen.isInWorld && !seen.IsBackdrop();
}

void CheckSize(const Seen& seen, Report& report)
{
    const float margin = 2 * InterfaceParts::Peek(*seen.object).touchMargin;
    const Vec2 size = seen.bounds.Size() + Vec2{margin, margin};
    if (std::min(size.x, size.y) < SmallestSide - 0.5f)
        report.Add(Fault::ControlSmall, *seen.object, fmt::format("{:.0f}x{:.0f}", size.x, size.y));
}

// What has a canvas of its own, as a toast or a tooltip, passes over the screen; and a row can be scrolled into the open.
bool CheckCover(const Seen& seen, std::span<const Seen> sight, Report& report)
{
    const Vec2 middle = seen.bounds.Center();
    const SceneObject* hit = seen.window.Contains(middle) ? HitTest(Screen::FromCanvas(middle)).Get() : nullptr;
    const auto cover = std::ranges::find(sight, hit, &Seen::object);
    if (cover == sight.end() || cover->root != seen.root || cover->scrolls != seen.scrolls || hit->LiesIn(seen.object))
        return false;
    report.AddPair(Fault::ControlCovered, *seen.object, *hit);
    return true;
}

// One may lie wholly on another, as a button on a card.
void CheckOverlap(const Seen& lower, const Seen& upper, Report& report)
{
    const Rect top = upper.bounds.Intersection(upper.window);
    const Rect shared = top.Intersection(lower.bounds.Intersection(lower.window));
    if (std::min(shared.width, shared.height) <= MostShared || (top.Size() - shared.Size()).Length() <= Tolerance)
        return;
    if (lower.scrolls == upper.scrolls && !upper.object->LiesIn(lower.object) && !LieApart(lower, upper, shared.Center()))
        report.AddPair(Fault::ControlOverlap, *upper.object, *lower.object);
}

} // namespace

// Only those that no backdrop shuts off.
void CheckControls(std::span<const Seen> sight, Report& report)
{
    const auto backdrop = std::find_if(sight.rbegin(), sight.rend(), std::mem_fn(&Seen::IsBackdrop));
    std::vector<const Seen*> earlier;
    for (const Seen& seen : std::span(backdrop.base(), sight.end())) {
        if (!CanBePressed(seen))
            continue;
        CheckSize(seen, report);
        if (const float overhang = seen.Overhang(seen.bounds); overhang > MostShared)
            report.Add(Fault::ControlCut, *seen.object, fmt::format("by {:.0f} units", overhang));
        if (CheckCover(seen, sight, report))
            continue;
        for (const Seen* lower : earlier)
            CheckOverlap(*lower, seen, report);
        earlier.push_back(&seen);
    }
}

} // namespace Inspector
