#pragma once

#include "engine/core/enum.h"
#include "engine/core/json/json.h"
#include "engine/scene/component.h"

ENUM(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// In a template: [left, top, right, bottom] or one number. May be negative.
struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;

    static Padding FromJson(Json json);
};

// Places the children of its object that are on, in their order. Axis 0 is across, axis 1 is down.
class LayoutGroup : public Component {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);

    // What its children and its padding need. Widths are settled before heights are asked for.
    virtual float Preferred(int axis) const = 0;
    // Gives each child its place and size on the axis.
    virtual void Arrange(int axis) = 0;
    // Whether it places this child at all.
    static bool Counts(const SceneObject& child);

protected:
    void Attached() override;
    void Detached() override;
    void Changed();

    float PaddingAlong(int axis) const;
    // Its length less the padding.
    float Room(int axis) const;
    // Where something of this length begins when it is aligned. Layouts count from the top left.
    float AlignedStart(int axis, float length) const;
    float AlignmentShare(int axis) const;
    int ChildCount() const;
    static void Place(SceneObject& child, int axis, float start, float length);

private:
    Padding padding;
    Alignment alignment = Alignment::TopLeft;
    FIELDS_OF(Component, padding, alignment)
};
