#include "engine/ui/input/pointer.h"

#include "engine/core/managed.h"
#include "engine/flow/clock.h"
#include "engine/platform/window_event.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/screen.h"

namespace {

// In units. A finger rolls as it presses.
constexpr float DragThreshold = 10, FingerDragThreshold = 16;
constexpr float FingerWidth = 60;

std::int32_t presses = 0;
bool isPressing = false;

using Hook = void (PointerHandler::*)(const PointerEvent&);

std::vector<Link<PointerHandler>> HandlersOn(const SceneObject& object, Gesture gesture)
{
    std::vector<Link<PointerHandler>> handlers;
    for (Component* component : object.ComponentList())
        if (auto* handler = dynamic_cast<PointerHandler*>(component); handler && handler->IsShown() && handler->Takes(gesture))
            handlers.push_back(handler);
    return handlers;
}

// The object and all above it, nearest first.
std::vector<Link<SceneObject>> ChainFrom(Link<SceneObject> object)
{
    std::vector<Link<SceneObject>> chain;
    for (; object; object = object->Parent())
        chain.push_back(object);
    return chain;
}

Link<SceneObject> NearestTaker(Link<SceneObject> object, Gesture gesture)
{
    while (object && HandlersOn(*object, gesture).empty())
        object = object->Parent();
    return object;
}

// Quick taps on one spot.
struct TapRow {
    std::vector<Link<SceneObject>> inReach; // what each of them could have hit, had it fallen a little beside
    bool isStray = false;                   // the last one, which hit something else
    Link<SceneObject> taker;                // of that one
    Vec2 place{};                           // of that
    Micros pause = 0;                       // the longest before it, since the finger has come to that taker
    std::optional<Micros> end{};            // when the finger left it
};
Managed<TapRow> row;

std::vector<Link<SceneObject>> PressTakersAround(Vec2 point)
{
    constexpr float Steps[] = {-FingerWidth, -FingerWidth / 2, 0, FingerWidth / 2, FingerWidth};
    std::vector<Link<SceneObject>> takers;
    for (const float x : Steps)
        for (const float y : Steps)
            takers.push_back(NearestTaker(HitTest(point + Screen::FromCanvas({x, y})), Gesture::Press));
    return takers;
}

void FollowRow(Vec2 point, Micros since, Link<SceneObject> taker, std::vector<Link<SceneObject>> inReach)
{
    const bool isNear = Screen::ToCanvas(point - row->place).Length() < FingerWidth;
    const bool isOnTheSame = row->isStray && taker == row->taker; // two thumbs share a wide button
    Micros pause = since - row->end.value_or(0);
    const bool goesOn = row->end && pause < ToMicros(Pointer::RestSeconds) && (isNear || isOnTheSame);
    if (goesOn)
        std::erase_if(inReach, [](const auto& object) { return std::ranges::count(row->inReach, object) == 0; });
    const bool isStray = std::ranges::count(inReach, taker) == 0;
    if (goesOn && isOnTheSame) // so it is no second tap of two
        pause = std::max({pause, row->pause, ToMicros(Pointer::DoubleTapSeconds)});
    *row = {std::move(inReach), isStray, taker, point, pause, Clock::RealTime()};
}

// The nearest that the direction suits, else the nearest at all.
Link<SceneObject> DragTaker(Link<SceneObject> from, Vec2 direction)
{
    const auto nearest = NearestTaker(from, Gesture::Drag);
    const auto suits = [&](const Link<PointerHandler>& handler) { return handler->SuitsDrag(direction); };
    for (auto taker = nearest; taker; taker = NearestTaker(taker->Parent(), Gesture::Drag))
        if (std::ranges::all_of(HandlersOn(*taker, Gesture::Drag), suits))
            return taker;
    return nearest;
}

void Send(Link<SceneObject> object, Gesture gesture, Hook hook, const PointerEvent& event)
{
    if (!object)
        return;
    for (const auto& handler : HandlersOn(*object, gesture))
        if (handler && handler->IsShown())
            Guard("pointer event on " + handler->Object()->name, [&] { (*handler.*hook)(event); });
}

} // namespace

void Pointer::Down(Vec2 point)
{
    Cancel();
    position = downPosition = point;
    downSince = Clock::RealTime();
    heldFor = 0;
    const PointerEvent event = EventAt(point);
    isDown = true;
    downOn = event.hit;
    touched = NearestTaker(event.hit, Gesture::Touch);
    pressed = NearestTaker(event.hit, Gesture::Press);
    inReach = PressTakersAround(point);

    Hover(event, event.hit);
    for (const auto& object : ChainFrom(event.hit))
        Send(object, Gesture::Drag, &PointerHandler::OnDragPossible, event);
    Send(touched, Gesture::Touch, &PointerHandler::OnPointerDown, event);
}

void Pointer::Move(Vec2 point)
{
    PointerEvent event = EventAt(point);
    Hover(event, event.hit);
    const float threshold = id > WindowEvent::LeftButton ? FingerDragThreshold : DragThreshold;
    if (downOn && Screen::ToCanvas(point - downPosition).Length() >= threshold)
        BeginDrag(event);
    if (event.delta != Vec2{})
        Send(dragged, Gesture::Drag, &PointerHandler::OnDrag, event);
}

void Pointer::Up(Vec2 point)
{
    if (!isDown)
        return;
    if (point != position)
        Move(point);
    Release(EventAt(point), true);
}

void Pointer::Wheel(Vec2 point, Vec2 notches)
{
    const PointerEvent event{.pointerId = id, .position = point, .delta = notches, .hit = HitTest(point)};
    Send(NearestTaker(event.hit, Gesture::Wheel), Gesture::Wheel, &PointerHandler::OnWheel, event);
}

void Pointer::Cancel()
{
    if (isDown)
        Release(EventAt(position), false);
}

void Pointer::EndFrame()
{
    if (!isDown)
        return;
    heldFor = Clock::RealTime() - downSince;
    const PointerEvent event = EventAt(position);
    Hover(event, event.hit);
}

std::int32_t Pointer::Pressing()
{
    return isPressing ? presses : 0;
}

bool Pointer::IsStray(double rest)
{
    return isPressing && row->isStray && row->pause < ToMicros(rest);
}

void Pointer::EndRow()
{
    row->end.reset();
}

void Pointer::LeadRowAstray()
{
    row->inReach.clear();
    row->isStray = true;
    row->pause = 0;
}

PointerEvent Pointer::EventAt(Vec2 point)
{
    const Vec2 delta = point - std::exchange(position, point);
    return {id, point, delta, downPosition, heldFor, HitTest(point), dragged};
}

void Pointer::Hover(const PointerEvent& event, Link<SceneObject> over)
{
    const auto now = ChainFrom(over);
    const auto before = std::exchange(hovered, now);
    for (const auto& object : before)
        if (std::ranges::count(now, object) == 0)
            Send(object, Gesture::Hover, &PointerHandler::OnPointerExit, event);
    for (const auto& object : now)
        if (std::ranges::count(before, object) == 0)
            Send(object, Gesture::Hover, &PointerHandler::OnPointerEnter, event);
}

// Where nothing takes drags, a finger that has slid still presses.
void Pointer::BeginDrag(PointerEvent& event)
{
    dragged = DragTaker(std::exchange(downOn, nullptr), position - downPosition);
    if (!dragged)
        return;
    event.dragged = dragged;
    pressed = nullptr;
    Send(touched, Gesture::Touch, &PointerHandler::OnPressLost, event);
    Send(dragged, Gesture::Drag, &PointerHandler::OnBeginDrag, event);
}

void Pointer::Release(const PointerEvent& event, bool counts)
{
    isDown = false;
    downOn = dragged = nullptr;
    const auto pressTaker = std::exchange(pressed, nullptr);
    const bool isPress = counts && pressTaker == NearestTaker(event.hit, Gesture::Press);
    if (counts && !event.dragged)
        FollowRow(event.position, downSince, pressTaker, std::move(inReach));

    Send(std::exchange(touched, nullptr), Gesture::Touch, &PointerHandler::OnPointerUp, event);
    if (isPress) {
        ++presses;
        isPressing = true;
        Send(pressTaker, Gesture::Press, &PointerHandler::OnPointerPress, event);
        isPressing = false;
    }
    if (counts && event.dragged)
        Send(NearestTaker(event.hit, Gesture::Drop), Gesture::Drop, &PointerHandler::OnDrop, event);
    Send(event.dragged, Gesture::Drag, &PointerHandler::OnEndDrag, event);
    // Only the mouse stays when it is let go.
    if (id != WindowEvent::LeftButton)
        Hover(event, nullptr);
}
