#pragma once

#include "engine/scene/component.h"

class Pair3TextUI;
struct BRAccessoryInfo;

// A small box with an accessory's stats. Template: "popupbox:AccessoryStatTooltip", which is transparent.
class AccessoryStatTooltip : public Component {
public:
    Link<Pair3TextUI> origin;
    FIELDS_OF(Component, origin)

    void Fill(const BRAccessoryInfo& accessory);
};
