#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Polygon;
struct BRUnitInfo;

// Two states of a hero on a radar chart of attack, HP, speed and defence. Template: "common:UnitStatGraphInfoUI" (420 x 280).
class UnitStatGraphInfoUI : public Component {
public:
    Link<BCTMPro> powerText, lifeText, speedText, armorText;
    Link<BCTMPro> powerOffsetText, lifeOffsetText, speedOffsetText, armorOffsetText;
    Link<Polygon> prevGraph, nextGraph;
    FIELDS_OF(Component, powerText, lifeText, speedText, armorText, powerOffsetText, lifeOffsetText, speedOffsetText,
              armorOffsetText, prevGraph, nextGraph)

    // The shapes grow from the centre, the first time only.
    void Init(const Ref<BRUnitInfo>& current, const Ref<BRUnitInfo>& next);

private:
    using Corners = std::array<float, 4>;

    void DrawShapes();

    float progress = 0;
    Corners prevTargetGraphValue{}, nextTargetGraphValue{};
};
