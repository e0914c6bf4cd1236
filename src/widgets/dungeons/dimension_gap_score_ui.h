#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;

// The score of a dimension gap run. Template: "common:DimensionGapScoreUI".
class DimensionGapScoreUI : public Component {
public:
    Link<BCTMPro> currentScoreText;
    FIELDS_OF(Component, currentScoreText)

    Subject<std::int32_t> ScoreSubject;
    std::int32_t prevScore = 0; // the one shown

    // Shows the run's daily score from now on.
    void FollowDailyScore();

protected:
    // A screen tells its first score in its own Start, which may come before that of this widget.
    void Created() override;
};
