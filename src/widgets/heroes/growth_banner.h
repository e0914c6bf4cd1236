#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/component.h"

class CanvasGroup;
class Label;

// A pennant that pops up before the hero to name what he has reached, and goes by itself.
class GrowthBanner : public Component {
public:
    Link<Label> label;
    Link<CanvasGroup> group;
    FIELDS_OF(Component, label, group)

    void Announce(std::string_view text);
    void Hide();

private:
    Tween show;
};
