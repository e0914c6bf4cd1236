/*
 * Lays children out one after another along `direction` and places each by itself on the other
 * axis. Preferred and ArrangeAlong both measure children through Need, so the length a line asks
 * for and the length it hands out rest on the same figures. A flexible child counts there with its
 * least length only, and ArrangeAlong then divides the room left over by weight.
 */
#include "engine/ui/layout/line_layout.h"

#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/fitter.h"
#include "engine/ui/layout/layout_element.h"

COMPONENT(RowLayout)
COMPONENT(ColumnLayout)

void LineLayout::SetSpacing(float value)
{
    spacing = value;
    Changed();
}

float LineLayout::Preferred(int axis) const
{
    float length = 0;
    float gap = 0;
    for (const SceneObject* child : Object()->ChildList()) {
        if (!Counts(*child))
            continue;
        const float need = Need(*child, axis);
        // The exchange yields 0 for the first child that counts and the spacing from then on, so
        // no gap stands at either end. Three children of 20 with spacing 5 make 70.
        length = axis == direction ? length + std::exchange(gap, spacing) + need : std::max(length, need);
    }
    return length + PaddingAlong(axis);
}

void LineLayout::Arrange(int axis)
{
    if (axis == direction)
        ArrangeAlong();
    else
        ArrangeAcross(axis);
}

float LineLayout::Flexibility(const SceneObject& child) const
{
    const LayoutElement* element = InterfaceParts::Peek(child).element;
    if (element && element->Flexible() > 0)
        return element->Flexible();
    return expand ? 1 : 0;
}

float LineLayout::Need(const SceneObject& child, int axis) const
{
    const InterfaceParts& parts = InterfaceParts::Peek(child);
    // The present size is not asked here: it may hold a share from an earlier Arrange, which would
    // then pass for need.
    if (axis == direction && Flexibility(child) > 0)
        return parts.element ? parts.element->MinLength() : 0;
    if (parts.fitter && parts.fitter->Fits(axis))
        return parts.fitter->FittedLength(axis);
    return child.transform.Size()[axis];
}

void LineLayout::ArrangeAlong()
{
    float weights = 0;
    for (const SceneObject* child : Object()->ChildList())
        if (Counts(*child))
            weights += Flexibility(*child);
    const float needed = Preferred(direction) - PaddingAlong(direction);
    // With room for 200, a need of 110 and weights 1 and 2, the 90 left over become 30 and 60 on
    // top of the least lengths. Too little room gives 0, and children keep their needs and
    // overflow.
    const float shared = weights > 0 ? std::max(0.0f, Room(direction) - needed) : 0;

    float start = AlignedStart(direction, needed + shared);
    for (SceneObject* child : Object()->ChildList()) {
        if (!Counts(*child))
            continue;
        const float length = Need(*child, direction) + (shared > 0 ? shared * Flexibility(*child) / weights : 0);
        Place(*child, direction, start, length);
        start += length + spacing;
    }
}

void LineLayout::ArrangeAcross(int axis)
{
    for (SceneObject* child : Object()->ChildList()) {
        if (!Counts(*child))
            continue;
        const float length = stretch ? Room(axis) : Need(*child, axis);
        Place(*child, axis, AlignedStart(axis, length), length);
    }
}
