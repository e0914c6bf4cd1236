/*
 * Marks objects that cut what lies below them; rectangle clips are counted, so hiding one leaves
 * any others in force.
 */
#include "engine/ui/graphics/clipping.h"

#include "engine/ui/interface_parts.h"

COMPONENT(RectClip)
COMPONENT(Mask)

void RectClip::Shown()
{
    ++InterfaceParts::Of(*Object()).clips;
}

void RectClip::Hidden()
{
    --InterfaceParts::Of(*Object()).clips;
}

void Mask::Shown()
{
    InterfaceParts::Of(*Object()).mask = this;
}

void Mask::Hidden()
{
    InterfaceParts::Of(*Object()).mask = nullptr;
}
