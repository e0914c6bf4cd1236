#include "engine/ui/input/input.h"

#include "engine/core/managed.h"
#include "engine/flow/clock.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/input/hit_test.h"
#include "engine/ui/input/pointer.h"

namespace {

using Kind = WindowEvent::Kind;

// How long the back key had been held in the frame before (-1: not at all), and in this one.
struct HeldSpan {
    Micros before = -1;
    Micros now = -1;
};

// What has happened between two input phases.
struct Strokes {
    bool pointerUp = false, back = false;
};

struct State {
    std::vector<WindowEvent> waiting;
    std::map<std::int32_t, Pointer> pointers; // never erased from, so a handler cannot pull one away
    Vec2 position{};
    Strokes coming, thisFrame;

    bool isBackDown = false;
    Micros backSince = 0;
    HeldSpan backHeld;
    Subject<HeldSpan> backFrames;
};

Managed<State> state;

Pointer& PointerOf(const WindowEvent& event)
{
    if (event.pointer >= WindowEvent::LeftButton) {
        state->position = event.position;
        state->coming.pointerUp |= event.kind == Kind::PointerUp;
    }
    return state->pointers.try_emplace(event.pointer, event.pointer).first->second;
}

void UnfocusUnlessAt(Vec2 point)
{
    const auto field = InputField::Focused();
    if (!field)
        return;
    const auto hit = HitTest(point);
    if (!hit || hit->GetAbove<InputField>() != field)
        field->Unfocus();
}

// A field that has the keyboard uses up the back key too.
void HandleKeyboard(const WindowEvent& event)
{
    const bool isBack = event.key == Key::Escape;
    if (event.kind == Kind::KeyUp) {
        state->isBackDown &= !isBack;
    } else if (const auto field = InputField::Focused()) {
        Guard("typing", [&] { field->Handle(event); });
    } else if (event.kind == Kind::KeyDown && isBack && !event.isRepeat) {
        state->isBackDown = true;
        state->coming.back = true;
    }
}

void FollowBackKey()
{
    if (state->thisFrame.back) {
        state->backSince = Clock::RealTime();
        state->backHeld = {-1, 0};
    } else if (state->isBackDown) {
        state->backHeld = {state->backHeld.now, Clock::RealTime() - state->backSince};
    } else {
        state->backHeld = {};
        return;
    }
    state->backFrames.Publish(state->backHeld);
}

} // namespace

namespace Input {

void Feed(WindowEvent event)
{
    state->waiting.push_back(std::move(event));
}

void Handle(const WindowEvent& event)
{
    switch (event.kind) {
    case Kind::PointerDown:
        UnfocusUnlessAt(event.position);
        PointerOf(event).Down(event.position);
        break;
    case Kind::PointerMove: PointerOf(event).Move(event.position); break;
    case Kind::PointerUp: PointerOf(event).Up(event.position); break;
    case Kind::Wheel: PointerOf(event).Wheel(event.position, event.wheel); break;
    case Kind::KeyDown:
    case Kind::KeyUp:
    case Kind::Text:
    case Kind::Composition: HandleKeyboard(event); break;
    case Kind::Paused:
    case Kind::FocusLost:
        state->isBackDown = false;
        CancelPointers();
        break;
    default: break;
    }
}

void Process()
{
    for (const WindowEvent& event : std::exchange(state->waiting, {}))
        Handle(event);
    for (auto& [id, pointer] : state->pointers)
        pointer.EndFrame();
    state->thisFrame = std::exchange(state->coming, {});
    FollowBackKey();
}

Vec2 PointerPosition()
{
    return state->position;
}

bool WentUpThisFrame()
{
    return state->thisFrame.pointerUp;
}

void CancelPointers()
{
    for (auto& [id, pointer] : state->pointers)
        pointer.Cancel();
}

bool IsBackHeld()
{
    return state->backHeld.now >= 0;
}

// Counted from the stroke, not from the subscription: a screen that opens under a held key is not left again at once.
Stream<> BackPresses(double repeatSeconds)
{
    const Micros interval = std::max<Micros>(1, ToMicros(repeatSeconds));
    const auto isPress = [interval, restsUntil = Micros(0)](const HeldSpan& held) mutable {
        const bool isDue = held.before < 0 ? Clock::RealTime() >= restsUntil : held.now / interval > held.before / interval;
        if (isDue)
            restsUntil = Clock::RealTime() + interval;
        return isDue;
    };
    return state->backFrames.Where(isPress).AsSignal();
}

} // namespace Input
