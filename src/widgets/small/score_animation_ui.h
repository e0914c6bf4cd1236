#pragma once

#include "engine/scene/component.h"

// Lets the label on its object count up to a score. Template: "common:DamageScore", which has it on its child "Score".
class ScoreAnimationUI : public Component {
public:
    std::int32_t currentScore = 0; // as shown
    std::int32_t targetScore = 0;
    float gap = 10;
    std::int32_t minValue = 1; // the smallest step
    FIELDS_OF(Component, currentScore, targetScore, gap, minValue)

    // A lower score is shown at once.
    void SetTargetScore(std::int32_t score) { targetScore = score; }

protected:
    void Update() override;
};
