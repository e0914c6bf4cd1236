#include "engine/ui/layout/layout_element.h"

#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"

COMPONENT(LayoutElement)

// Entered from its creation on, and kept while its object is hidden: a layout that is settled while the tree is still being
// shown must not move an ignored object.
void LayoutElement::Created()
{
    InterfaceParts::Of(*Object()).element = this;
    Layout::Disturb(*Object());
}

void LayoutElement::Destroyed()
{
    InterfaceParts::Of(*Object()).element = nullptr;
    Layout::Disturb(*Object());
}

void LayoutElement::SetIgnored(bool on)
{
    ignored = on;
    Layout::Disturb(*Object());
}
