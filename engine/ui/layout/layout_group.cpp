#include "engine/ui/layout/layout_group.h"

#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/layout_element.h"

Padding Padding::FromJson(Json json)
{
    if (json.IsNumber())
        return {json.AsFloat(), json.AsFloat(), json.AsFloat(), json.AsFloat()};
    const auto sides = json.Items();
    if (sides.size() != 4)
        throw JsonError("expected one number or [left, top, right, bottom]");
    return {sides[0].AsFloat(), sides[1].AsFloat(), sides[2].AsFloat(), sides[3].AsFloat()};
}

void LayoutGroup::SetPadding(const Padding& value)
{
    padding = value;
    Changed();
}

bool LayoutGroup::Counts(const SceneObject& child)
{
    const LayoutElement* element = InterfaceParts::Peek(child).element;
    return child.IsOn() && !(element && element->IsIgnored());
}

void LayoutGroup::Attached()
{
    InterfaceParts::Of(*Object()).layout = this;
    Changed();
}

void LayoutGroup::Detached()
{
    InterfaceParts::Of(*Object()).layout = nullptr;
    Changed();
}

void LayoutGroup::Changed()
{
    Layout::Disturb(*Object());
}

float LayoutGroup::PaddingAlong(int axis) const
{
    return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;
}

float LayoutGroup::Room(int axis) const
{
    return Object()->transform.Size()[axis] - PaddingAlong(axis);
}

float LayoutGroup::AlignedStart(int axis, float length) const
{
    return (axis == 0 ? padding.left : padding.top) + (Room(axis) - length) * AlignmentShare(axis);
}

float LayoutGroup::AlignmentShare(int axis) const
{
    constexpr int placesInRow = 3;
    return float(axis == 0 ? ToInt(alignment) % placesInRow : ToInt(alignment) / placesInRow) / 2;
}

int LayoutGroup::ChildCount() const
{
    return int(std::ranges::count_if(Object()->ChildList(), [](const SceneObject* child) { return Counts(*child); }));
}

void LayoutGroup::Place(SceneObject& child, int axis, float start, float length)
{
    Transform& transform = child.transform;
    Vec2 size = transform.Size();
    size[axis] = length;
    transform.SetAnchor({0, 1});
    transform.SetAddedSize(size);

    Vec2 position = transform.AnchoredPosition();
    const float pivot = transform.Pivot()[axis];
    position[axis] = axis == 0 ? start + length * pivot : -start - length * (1 - pivot);
    transform.SetAnchoredPosition(position);
}
