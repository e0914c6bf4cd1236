#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/input/pointer_handler.h"

// One finger or mouse button: makes presses, drags and hovering of its downs, moves and ups, and tells the handlers.
// A handler may destroy any object, or cancel the pointer, in the middle of any of these.
class Pointer {
public:
    explicit Pointer(std::int32_t id) : id(id) {}

    void Down(Vec2 point);
    void Move(Vec2 point);
    void Up(Vec2 point);
    void Wheel(Vec2 point, Vec2 notches);
    // An up that is no press and no drop.
    void Cancel();

    // At the end of each frame's events. Something may have come to lie between a held pointer and what it holds.
    void EndFrame();

    // The number of the press that is being handled; 0 while none is.
    static std::int32_t Pressing();

    static constexpr double RestSeconds = 0.5, DoubleTapSeconds = 0.2;

    // Whether that press goes on a row of quick taps on one spot, and hits what has come to lie there since the first. The finger
    // has to rest before it means that. For a rest of `DoubleTapSeconds` only the first tap there is stray: who taps on means it.
    static bool IsStray(double rest = RestSeconds);
    // The next tap begins a row of its own.
    static void EndRow();
    // What was pressed means something else from now on, so the taps that go on are stray.
    static void LeadRowAstray();

private:
    PointerEvent EventAt(Vec2 point);
    void Hover(const PointerEvent& event, Link<SceneObject> over);
    void BeginDrag(PointerEvent& event);
    void Release(const PointerEvent& event, bool counts);

    std::int32_t id;
    bool isDown = false;
    Vec2 position{}, downPosition{};
    Micros downSince = 0, heldFor = 0;
    Link<SceneObject> downOn;                    // what the down hit, until it is settled whether a drag follows
    Link<SceneObject> touched, pressed, dragged; // who takes each gesture
    std::vector<Link<SceneObject>> inReach;      // what could have taken a press there, when it came down
    std::vector<Link<SceneObject>> hovered;      // what lies under it, and all above that
};
