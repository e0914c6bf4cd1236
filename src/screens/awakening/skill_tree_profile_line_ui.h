#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/component.h"

class CanvasGroup;
class Image;
class UnitAwakenTreePartUI;
struct BRUnitInfo;

// The line from a node to one that opens it: full where the hero has gone, pulsing where it may go on, faint elsewhere.
class SkillTreeProfileLineUI : public Component {
public:
    Link<Image> line;
    Link<CanvasGroup> canvasGroup;
    float disableAlphaValue = 0.5f;
    float lineFadeAniDuration = 1;
    FIELDS_OF(Component, line, canvasGroup, disableAlphaValue, lineFadeAniDuration)

    void Init(Link<UnitAwakenTreePartUI> node, Link<UnitAwakenTreePartUI> prerequisite);
    void UpdateUI(const BRUnitInfo& hero);

private:
    bool LeadsOn(const BRUnitInfo& hero) const;

    std::int32_t awakenPartsID = -1;
    Link<UnitAwakenTreePartUI> nextAwakenUI; // the prerequisite
    Tween pulse;
};
