/*
 * Gives access to the one BMTouch and turns screen points into canvas points.
 */
#include "widgets/small/bm_touch.h"

#include "engine/platform/window.h"
#include "framework/built_in_singleton.h"

COMPONENT(BMTouch)

Link<BMTouch> BMTouch::Instance()
{
    return BuiltInSingleton<BMTouch>();
}

Vec2 BMTouch::ConvertScreenPointToCanvasPoint(Vec2 screenPoint, Link<SceneObject> canvasRectTransform) const
{
    const Vec2 canvas = (canvasRectTransform ? canvasRectTransform : touchCanvasRectTransform)->transform.Size();
    const Vec2 screen = Window::Size();
    // Each axis scales by itself: x 540 on a screen 1080 wide becomes 360 on a canvas 720 wide.
    return {screenPoint.x * canvas.x / screen.x, screenPoint.y * canvas.y / screen.y};
}
