/*
 * Registers a graphic with its object while attached, and disturbs the layout when a fitter
 * depends on its size.
 */
#include "engine/ui/graphics/graphic.h"

#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"

Color Graphic::ShownColor() const
{
    // Alphas multiply: an override of 0.5 over an own 0.5 gives 0.25.
    return overrides.color ? overrides.color->WithAlpha(overrides.color->a * color.a) : color;
}

void Graphic::Attached()
{
    InterfaceParts::Of(*Object()).graphic = this;
    PreferredSizeChanged();
}

void Graphic::Detached()
{
    InterfaceParts& parts = InterfaceParts::Of(*Object());
    // Another graphic may have taken the place already; it must stay.
    if (parts.graphic == this)
        parts.graphic = nullptr;
    PreferredSizeChanged();
}

void Graphic::PreferredSizeChanged()
{
    const auto object = Object();
    if (object && InterfaceParts::Peek(*object).fitter)
        Layout::Disturb(*object);
}
