/*
 * Lays rings, arrow, words and shade anew in each LateUpdate, so the step follows controls that
 * move, vanish or come back. PointAt replaces the search by name with given objects for good. The
 * methods share the list found: FindControls has to fill it before FollowPress, IsCovered and
 * Targets read it. AreaOf brings the controls into the step's own coordinates, in which all parts
 * are laid.
 */
#include "framework/story/tutorial_pointer.h"

#include "engine/flow/clock.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/input/pointer.h"
#include "engine/ui/screen.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_item.h"

COMPONENT(TutorialPointer)

namespace {

constexpr float RingMargin = 9;
constexpr float Gap = 6;
constexpr float ScreenMargin = 24;
constexpr float Hop = 8;
constexpr double HopSeconds = 0.9;
constexpr double DragSeconds = 1.6;
constexpr float DragShare = 0.75f; // of that time; for the rest the arrow stays at the goal

// The first shown one whose path ends so. The tutorials' own canvas is no place to point at.
Link<SceneObject> FindShown(SceneObject& parent, const std::string& parentPath, const std::string& ending)
{
    for (SceneObject* child : parent.ChildList()) {
        if (!child->IsOn() || BMTutorial::Canvas() == Link(child))
            continue;
        const std::string path = parentPath + '/' + child->name;
        if (path.ends_with(ending))
            return child;
        if (const auto below = FindShown(*child, path, ending))
            return below;
    }
    return nullptr;
}

Rect Widened(const Rect& rect, float margin)
{
    return {rect.x - margin, rect.y - margin, rect.width + 2 * margin, rect.height + 2 * margin};
}

Rect Union(const Rect& a, const Rect& b)
{
    return Rect::Between({std::min(a.Min().x, b.Min().x), std::min(a.Min().y, b.Min().y)},
                         {std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)});
}

// The parts hang on the middle of the step, from which their areas are counted too.
void Lay(const Link<SceneObject>& part, const Rect& area)
{
    if (!part)
        return;
    part->transform.SetAnchoredPosition(area.Center());
    part->transform.SetSize(area.Size());
}

// From 0 to 1 and back.
float HopShare()
{
    // One hop takes 0.9 seconds: the share is 0 at its start, 1 at 0.45 and 0 again at its end.
    const double turn = ToSeconds(Clock::RealTime()) / HopSeconds;
    return static_cast<float>(0.5 - 0.5 * std::cos(turn * 2 * std::numbers::pi));
}

// From 0 to 1, and then a rest.
float DragProgress()
{
    const double turn = std::fmod(ToSeconds(Clock::RealTime()) / DragSeconds, 1.0);
    // At 0.6 of the 1.6 seconds the turn is 0.375, the share 0.5 and the eased result 0.5. From
    // 1.2 seconds on it stays at 1 until the next turn.
    const float share = Clamp01(static_cast<float>(turn) / DragShare);
    return share * share * (3 - 2 * share);
}

} // namespace

void TutorialPointer::Created()
{
    // A popup that is already open is remembered and does not cover the step. With waitsForPopups
    // the number stays -1, so that popup counts as new too.
    if (const auto front = BMPopupBox::FrontPopup(); front && !waitsForPopups)
        newestKnownPopup = front->uid;
    found.resize(controls.size());
}

void TutorialPointer::PointAt(std::vector<Link<SceneObject>> objects)
{
    found = std::move(objects);
    isGiven = true;
}

std::vector<Link<SceneObject>> TutorialPointer::Targets() const
{
    // One missing or hidden object is enough to return none, so a drag is not shown with just one
    // of its ends.
    const bool areShown = std::ranges::all_of(found, [](const auto& object) { return object && object->IsShown(); });
    return areShown ? found : std::vector<Link<SceneObject>>();
}

bool TutorialPointer::IsCovered() const
{
    const auto front = BMPopupBox::FrontPopup();
    if (!front)
        return false;
    // The question whether to skip the tutorials may open just as the step begins.
    const bool isNew = front->uid > newestKnownPopup || front->popupboxType == "PopupboxTutorialSkip"_popup;
    // A popup does not cover a step that points into it, else the step would vanish just where it
    // is needed.
    return isNew &&
           std::ranges::none_of(found, [&](const auto& object) { return object && object->LiesIn(front->Object().Get()); });
}

void TutorialPointer::FindControls()
{
    if (isGiven)
        return;
    // A control that is still shown is kept, and only a lost one is searched for again. The
    // leading slash lets "Close" match /Panel/Close but not /Panel/PanelClose.
    for (std::size_t i = 0; i < controls.size(); ++i)
        if (!found[i] || !found[i]->IsShown())
            found[i] = FindShown(Scene::Root(), "", '/' + controls[i]);
}

void TutorialPointer::FollowPress()
{
    const auto button = endsByPress && !found.empty() && found.front() ? found.front()->GetBelow<Button>() : nullptr;
    // This runs each frame, so without the check each frame would subscribe again. When the button
    // is gone, an empty subscription takes the place of the last.
    if (button == followed)
        return;
    followed = button;
    Pointer::EndRow(); // who taps quickly through a lesson means what it points at
    press = !button ? Subscription() : button->EveryPress().Subscribe(this, [this] {
        if (const auto step = Object()->GetAbove<TutorialItem>())
            step->Completed();
    });
}

void TutorialPointer::LateUpdate()
{
    FindControls();
    FollowPress();
    const bool isSeen = !IsCovered();
    const auto group = Object()->GetOrAdd<CanvasGroup>();
    group->SetAlpha(isSeen ? 1 : 0);
    group->SetBlocksTouches(isSeen);

    const auto targets = Targets();
    const bool isPointing = !targets.empty();
    const bool isDrag = targets.size() > 1;
    ShowPart(ring, isPointing);
    ShowPart(goalRing, isDrag);
    ShowPart(arrow, isPointing);
    // A step that names no controls keeps its words and shade; one whose named control is absent
    // keeps the words alone.
    ShowPart(words, isPointing || !isGiven);
    // While a control that has to be touched is absent, nothing keeps the player from what brings it back.
    ShowPart(shade, isPointing || (!isGiven && controls.empty()));

    // With an empty gap the left and right sides of the shade meet in the middle and cover
    // everything.
    if (!isPointing)
        return LayShade({});
    const Rect start = Widened(AreaOf(*targets.front()), RingMargin);
    const Rect goal = Widened(AreaOf(*targets.back()), RingMargin);
    const Rect area = Union(start, goal);
    Lay(ring, start);
    Lay(goalRing, goal);
    LayShade(area);
    PlaceBeside(
        isDrag ? Rect{Lerp(start.x, goal.x, DragProgress()), Lerp(start.y, goal.y, DragProgress()), start.width, start.height}
               : start,
        area);
}

Rect TutorialPointer::AreaOf(const SceneObject& object) const
{
    const Rect onScreen = Screen::Bounds(object.transform);
    const Transform& own = Object()->transform;
    const auto low = Screen::ToLocal(own, onScreen.Min());
    const auto high = Screen::ToLocal(own, onScreen.Max());
    return low && high ? Rect::Between(*low, *high) : Rect();
}

void TutorialPointer::LayShade(const Rect& gap) const
{
    if (!shade)
        return;
    const Rect whole = Object()->transform.LocalRect();
    const auto sides = shade->Children();
    // Left and right take the full height, the other two only the gap's width, so none overlap. If
    // the whole runs from -500 to 500 and the gap from 100 to 200, they span -500 to 100, 200 to
    // 500, and twice 100 to 200.
    const std::array areas{Rect::Between(whole.Min(), {gap.Min().x, whole.Max().y}),
                           Rect::Between({gap.Max().x, whole.Min().y}, whole.Max()),
                           Rect::Between({gap.Min().x, whole.Min().y}, {gap.Max().x, gap.Min().y}),
                           Rect::Between({gap.Min().x, gap.Max().y}, {gap.Max().x, whole.Max().y})};
    for (std::size_t i = 0; i < std::min(sides.size(), areas.size()); ++i)
        Lay(sides[i], areas[i]);
}

// Above or below, where there is more room; or at the side of what fills the screen's height.
void TutorialPointer::PlaceBeside(const Rect& start, const Rect& area) const
{
    const Rect room = Widened(Object()->transform.LocalRect(), -ScreenMargin);
    const bool isMoving = movesWords && words;
    const Vec2 size = isMoving ? words->transform.Size() : Vec2{};
    const float depth = arrow->transform.Height();
    // Words 100 high and an arrow of 40 need 100 + 40 + 12 + 8 = 160. If neither above nor below
    // has that much, the roomier of left and right is taken.
    const float needed = size.y + depth + 2 * Gap + Hop;
    const float above = room.Max().y - area.Max().y;
    const float below = area.Min().y - room.Min().y;

    Vec2 side{0, above >= below ? 1.0f : -1.0f};
    if (std::max(above, below) < needed)
        side = {room.Max().x - area.Max().x > area.Min().x - room.Min().x ? 1.0f : -1.0f, 0};

    const auto beside = [&](const Rect& rect, float distance) {
        return rect.Center() + Vec2{side.x * (rect.width / 2 + distance), side.y * (rect.height / 2 + distance)};
    };
    arrow->transform.SetAnchoredPosition(beside(start, Gap + depth / 2 + Hop * HopShare()));
    arrow->transform.SetLocalRotation({0, 0, side.y > 0 ? 180.0f : side.y < 0 ? 0.0f : side.x > 0 ? 90.0f : -90.0f});
    if (!isMoving)
        return;

    const float extent = side.x != 0 ? size.x : size.y;
    // With the same numbers the words begin 60 from the area, just beyond the arrow's farthest
    // hop, and their middle lies at 110.
    const Vec2 place = beside(area, 2 * Gap + depth + Hop + extent / 2);
    const Vec2 least = room.Min() + size / 2;
    const Vec2 most = room.Max() - size / 2;
    // Words larger than the room would put most below least, which std::clamp does not allow; the
    // max then holds them at the lower edge.
    words->transform.SetAnchoredPosition(
        {std::clamp(place.x, least.x, std::max(least.x, most.x)), std::clamp(place.y, least.y, std::max(least.y, most.y))});
}
