/*
 * Moves the content's anchored position by drag, wheel, code or its own momentum. During a drag,
 * OnDrag sets the position and LateUpdate learns the speed from it; after the release, LateUpdate
 * lets Glide carry the content on and spring it back. RangeOf gives the ends that all of these
 * share, worked out afresh from the present sizes. LateUpdate also places the thumb and publishes
 * the scroll, by comparing the position with that of the frame before.
 */
#include "engine/ui/controls/scroll_area.h"

#include "engine/flow/clock.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/screen.h"

COMPONENT(ScrollArea)

namespace {

constexpr float WheelStep = 80;   // units for each notch
constexpr float PullShare = 0.4f; // of the pointer's way, beyond an end
constexpr float SpeedKeptPerSecond = 0.135f;
constexpr float RestingSpeed = 8; // units a second
constexpr float RestingDistance = 0.5f;
constexpr float SpringRate = 18;       // per second; damped so that it does not swing
constexpr float SpeedSmoothing = 20;   // per second
constexpr float ShortestThumb = 0.08f; // of its bar

} // namespace

Vec2 ScrollArea::ContentPosition() const
{
    return content ? content->transform.AnchoredPosition() : Vec2{};
}

void ScrollArea::SetContentPosition(Vec2 position)
{
    if (!content)
        return;
    // An axis that does not scroll takes the given position without a clamp.
    for (int axis : {0, 1})
        if (Scrolls(axis))
            position[axis] = RangeOf(axis).Clamp(position[axis]);
    content->transform.SetAnchoredPosition(position);
    velocity = {};
}

void ScrollArea::ShiftContent(Vec2 way)
{
    if (!content)
        return;
    content->transform.SetAnchoredPosition(ContentPosition() + way);
    // The grip moves along so that the next OnDrag does not undo the shift, and the last position
    // so that the shift counts neither as speed nor as a scroll.
    grip += way;
    lastPosition += way;
}

Vec2 ScrollArea::NormalizedPosition() const
{
    Vec2 shares{0, 1};
    // With a range from 0 to 700, position 0 gives 1 and 700 gives 0. Content pulled beyond an end
    // gives shares outside 0 to 1; an axis without room keeps its default.
    for (int axis : {0, 1})
        if (const Range range = RangeOf(axis); range.greatest > range.least)
            shares[axis] = (range.greatest - ContentPosition()[axis]) / (range.greatest - range.least);
    return shares;
}

void ScrollArea::SetHorizontalPosition(float share)
{
    SetShare(0, share);
}

void ScrollArea::SetVerticalPosition(float share)
{
    SetShare(1, share);
}

void ScrollArea::SetVelocity(Vec2 value)
{
    velocity = value;
    isLoose |= value != Vec2{};
}

bool ScrollArea::Takes(Gesture gesture) const
{
    return content && (horizontal || vertical) && (gesture == Gesture::Drag || (gesture == Gesture::Wheel && wheel));
}

bool ScrollArea::SuitsDrag(Vec2 direction) const
{
    return Scrolls(std::abs(direction.x) > std::abs(direction.y) ? 0 : 1);
}

void ScrollArea::OnDragPossible(const PointerEvent&)
{
    velocity = {};
}

void ScrollArea::OnBeginDrag(const PointerEvent& event)
{
    if (dragger || !content || !event.IsPrimary())
        return;
    // Taken from where the pointer was before this move, so that the move which began the drag is
    // not lost.
    const auto point = Screen::ToLocal(content->Parent()->transform, event.position - event.delta);
    if (!point)
        return;
    Tween::KillAllOn(this); // the player takes over from a scroll that is under way
    dragger = event.pointerId;
    lastPosition = ContentPosition();
    // Content caught beyond an end is held as if it had been pulled there.
    for (int axis : {0, 1}) {
        const float inside = RangeOf(axis).Clamp(lastPosition[axis]);
        // Undoes the share that OnDrag applies: content 40 beyond its end counts as pulled by 100,
        // which OnDrag turns into 40 again, without a jump.
        grip[axis] = inside + (lastPosition[axis] - inside) / PullShare - (*point)[axis];
    }
}

void ScrollArea::OnDrag(const PointerEvent& event)
{
    if (dragger != event.pointerId || !content)
        return;
    const auto point = Screen::ToLocal(content->Parent()->transform, event.position);
    if (!point)
        return;
    Vec2 position = ContentPosition();
    for (int axis : {0, 1}) {
        if (!Scrolls(axis))
            continue;
        const float wanted = grip[axis] + (*point)[axis];
        const float inside = RangeOf(axis).Clamp(wanted);
        position[axis] = inside + (elastic ? (wanted - inside) * PullShare : 0);
    }
    content->transform.SetAnchoredPosition(position);
}

void ScrollArea::OnEndDrag(const PointerEvent& event)
{
    if (dragger != event.pointerId)
        return;
    dragger.reset();
    // Set without inertia too, since content let go of beyond an end must still spring back.
    isLoose = true;
    if (!inertia)
        velocity = {};
    else if (ContentPosition() != lastPosition)
        LearnSpeed(); // the whole flick may have come in this frame
}

// An area that only goes sideways follows the ordinary wheel too.
void ScrollArea::OnWheel(const PointerEvent& event)
{
    // A y delta of -1 moves a vertical area 80 units towards its bottom, and a sideways one 80
    // towards its right end.
    const Vec2 notches = vertical ? Vec2{horizontal ? event.delta.x : 0, event.delta.y} : Vec2{event.delta.x - event.delta.y, 0};
    if (dragger)
        return;
    Tween::KillAllOn(this);
    SetContentPosition(ContentPosition() - notches * WheelStep);
}

void ScrollArea::Shown()
{
    InterfaceParts& parts = InterfaceParts::Of(*Object());
    ++parts.clips;
    ++parts.touchAreas;
}

void ScrollArea::Hidden()
{
    InterfaceParts& parts = InterfaceParts::Of(*Object());
    --parts.clips;
    --parts.touchAreas;
    // OnBeginDrag refuses a new pointer while one is held, so a drag cut short by hiding must be
    // forgotten.
    dragger.reset();
    velocity = {};
    isLoose = false;
}

void ScrollArea::LateUpdate()
{
    if (!content)
        return;
    const float seconds = Clock::RealDeltaTime();
    Vec2 position = ContentPosition();
    if (!dragger) {
        bool isAtRest = true;
        for (int axis : {0, 1}) {
            if (!Scrolls(axis))
                continue;
            position[axis] = Glide(axis, position[axis], seconds);
            isAtRest &= velocity[axis] == 0 && position[axis] == RangeOf(axis).Clamp(position[axis]);
        }
        // Ends the loose state once each scrolling axis stands still within its ends.
        isLoose &= !isAtRest;
        content->transform.SetAnchoredPosition(position);
    } else {
        LearnSpeed();
    }
    PlaceThumb();
    // Must come after LearnSpeed, which needs the position of the frame before.
    if (std::exchange(lastPosition, position) != position)
        scrolls.Publish(NormalizedPosition());
}

void ScrollArea::LearnSpeed()
{
    const float seconds = Clock::RealDeltaTime();
    // Blends towards the newest speed: a frame of 1/60 second counts for a third, one of 1/20 or
    // longer replaces the old speed. A frame of no length is skipped, as it would divide by zero.
    if (const Vec2 way = ContentPosition() - lastPosition; seconds > 0)
        velocity = Lerp(velocity, way / seconds, std::min(1.0f, seconds * SpeedSmoothing));
}

// Content that is smaller than the view has one place, which its pivot chooses.
ScrollArea::Range ScrollArea::RangeOf(int axis) const
{
    if (!content)
        return {};
    const Transform& moved = content->transform;
    const Transform& frame = content->Parent()->transform;
    const float view = frame.Size()[axis];
    const float length = moved.Size()[axis] * moved.LocalScale()[axis];
    const float pivot = moved.Pivot()[axis];
    const float anchor = Lerp(moved.AnchorMin()[axis], moved.AnchorMax()[axis], pivot) * view;

    // The position at which the low edges of content and view coincide. With pivot and anchor at
    // the top, a view of 300 and a length of 1000, this is 700 and the high edges meet at 0.
    const float lowEdgesMeet = pivot * length - anchor;
    const float highEdgesMeet = lowEdgesMeet + view - length;
    if (length > view)
        return {highEdgesMeet, lowEdgesMeet, view};
    const float place = Lerp(lowEdgesMeet, highEdgesMeet, pivot);
    return {place, place, view};
}

void ScrollArea::SetShare(int axis, float share)
{
    const Range range = RangeOf(axis);
    Vec2 position = ContentPosition();
    // Runs from greatest to least, the inverse of NormalizedPosition: in a range from 0 to 700, a
    // share of 0.25 gives 525.
    position[axis] = Lerp(range.greatest, range.least, Clamp01(share));
    SetContentPosition(position);
}

// One frame of the content's own motion along an axis.
float ScrollArea::Glide(int axis, float position, float seconds)
{
    const Range range = RangeOf(axis);
    float& speed = velocity[axis];
    const float end = range.Clamp(position);
    if (position != end && isLoose && elastic) {
        // The exact course of a critically damped spring, so the frame rate does not alter it.
        // From 100 beyond at rest, 1/60 second gives a drive of 30 and a fading of 0.74, which
        // leaves about 96.
        const float fading = std::exp(-SpringRate * seconds);
        const float drive = (speed + SpringRate * (position - end)) * seconds;
        const float beyond = (position - end + drive) * fading;
        speed = (speed - SpringRate * drive) * fading;
        if (std::abs(beyond) >= RestingDistance)
            return end + beyond;
    }
    // Also takes the last bit of a spring, and puts content that is outside but not loose, as
    // after its size changed, straight at its end.
    if (position != end || std::abs(speed) < RestingSpeed) {
        speed = 0;
        return end;
    }
    // The power makes the loss independent of the frame rate: 1000 units a second become 135 after
    // one second.
    speed *= std::pow(SpeedKeptPerSecond, seconds);
    const float next = position + speed * seconds;
    // Elastic content may run past its end here; while it is loose, the spring takes over in the
    // next frame.
    if (elastic || next == range.Clamp(next))
        return next;
    speed = 0;
    return range.Clamp(next);
}

void ScrollArea::PlaceThumb()
{
    if (!thumb)
        return;
    const int axis = vertical ? 1 : 0;
    const Range range = RangeOf(axis);
    const float hidden = range.greatest - range.least;
    thumb->Show(hidden > 0);
    if (hidden <= 0)
        return;
    // A view of 300 with 700 hidden gives 0.3 of the bar; very long content stops at the shortest
    // thumb.
    const float length = std::max(ShortestThumb, range.view / (range.view + hidden));
    Vec2 min = thumb->transform.AnchorMin();
    Vec2 max = thumb->transform.AnchorMax();
    // The clamp keeps the thumb in its bar while the content is pulled beyond an end.
    min[axis] = Clamp01(NormalizedPosition()[axis]) * (1 - length);
    max[axis] = min[axis] + length;
    thumb->transform.SetAnchors(min, max);
}
