#include "engine/ui/layout/layout_element.h"

#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"

COMPONENT(LayoutElement)

void LayoutElement::Attached()
{
    InterfaceParts::Of(*Object()).element = this;
    Layout::Disturb(*Object());
}

void LayoutElement::Detached()
{
    InterfaceParts::Of(*Object()).element = nullptr;
    Layout::Disturb(*Object());
}

void LayoutElement::SetIgnored(bool on)
{
    ignored = on;
    Layout::Disturb(*Object());
}
