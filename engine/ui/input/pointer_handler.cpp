#include "engine/ui/input/pointer_handler.h"

#include "engine/platform/window_event.h"

bool PointerEvent::IsPrimary() const
{
    return pointerId >= WindowEvent::LeftButton;
}
