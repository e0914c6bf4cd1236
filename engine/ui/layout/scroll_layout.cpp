#include "engine/ui/layout/scroll_layout.h"

#include "engine/ui/layout/fitter.h"

COMPONENT(ScrollLayout)

float ScrollLayout::Preferred(int axis) const
{
    return content ? content->FittedLength(axis) : 0;
}

// The content's width follows from its anchors.
void ScrollLayout::Arrange(int axis)
{
    if (content && axis == 1)
        content->Object()->transform.SetHeight(Preferred(axis));
}
