#include "engine/ui/canvas_group.h"

#include "engine/ui/controls/control.h"
#include "engine/ui/interface_parts.h"

COMPONENT(CanvasGroup)

void CanvasGroup::SetUsable(bool on)
{
    if (std::exchange(usable, on) != on)
        RefreshControls();
}

void CanvasGroup::Shown()
{
    InterfaceParts::Of(*Object()).group = this;
    if (!usable)
        RefreshControls();
}

void CanvasGroup::Hidden()
{
    InterfaceParts::Of(*Object()).group = nullptr;
    if (!usable)
        RefreshControls();
}

void CanvasGroup::RefreshControls()
{
    for (const auto& control : Object()->GetAllBelow<Control>())
        control->RefreshLook();
}
