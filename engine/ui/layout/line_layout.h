#pragma once

#include "engine/ui/layout/layout_group.h"

// Children in a line. Each keeps its own size, or the one that its Fitter gives it, unless it is flexible (LayoutElement).
class LineLayout : public LayoutGroup {
public:
    void SetSpacing(float value);

    float Preferred(int axis) const override;
    void Arrange(int axis) override;

protected:
    explicit LineLayout(int direction) : direction(direction) {}

private:
    float Flexibility(const SceneObject& child) const;
    float Need(const SceneObject& child, int axis) const;
    void ArrangeAlong();
    void ArrangeAcross(int axis);

    float spacing = 0;
    bool stretch = false; // children fill the line's breadth
    bool expand = false;  // children share its length equally
    FIELDS_OF(LayoutGroup, spacing, stretch, expand)

    int direction;
};

// From left to right.
class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(0) {}
    FIELDS_OF(LineLayout)
};

// From top to bottom.
class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(1) {}
    FIELDS_OF(LineLayout)
};
