#include "engine/ui/layout/fitter.h"

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/layout_group.h"

COMPONENT(Fitter)

void Fitter::SetFits(bool fitsWidth, bool fitsHeight)
{
    width = fitsWidth;
    height = fitsHeight;
    Layout::Disturb(*Object());
}

float Fitter::FittedLength(int axis) const
{
    const InterfaceParts& parts = InterfaceParts::Peek(*Object());
    float length = 0;
    if (parts.layout)
        length = parts.layout->Preferred(axis);
    else if (parts.graphic)
        length = axis == 0 ? parts.graphic->PreferredWidth() : parts.graphic->PreferredHeight();
    length = std::max(length, minSize[axis] < 0 ? Object()->Parent()->transform.Size()[axis] : minSize[axis]);
    return maxSize[axis] > 0 ? std::min(length, maxSize[axis]) : length;
}

void Fitter::Attached()
{
    InterfaceParts::Of(*Object()).fitter = this;
    Layout::Disturb(*Object());
}

void Fitter::Detached()
{
    InterfaceParts::Of(*Object()).fitter = nullptr;
}
