#pragma once

#include "engine/ui/layout/layout_group.h"

class Fitter;

// For a vertical scroll area that is no larger than what it holds: it prefers the size of its content, and never moves it.
// A Fitter beside it says, by its greatest size, where the growing ends and the scrolling begins.
class ScrollLayout : public LayoutGroup {
public:
    float Preferred(int axis) const override;
    void Arrange(int axis) override;

private:
    Link<Fitter> content;
    FIELDS_OF(LayoutGroup, content)
};
