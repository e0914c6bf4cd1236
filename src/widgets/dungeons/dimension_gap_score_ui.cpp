/*
 * Shows each score published on ScoreSubject, whether it comes from a screen or from the daily
 * score that FollowDailyScore passes on.
 */
#include "widgets/dungeons/dimension_gap_score_ui.h"

#include "data/player/battles/dimension_gap.h"
#include "framework/text/bctm_pro.h"

COMPONENT(DimensionGapScoreUI)

void DimensionGapScoreUI::Created()
{
    ScoreSubject.Subscribe(this, [this](std::int32_t score) {
        // Recorded along with the label, so prevScore matches the text.
        prevScore = score;
        currentScoreText->SetText(score);
    });
}

void DimensionGapScoreUI::FollowDailyScore()
{
    Watch(BMUserInfo::GetCurrentDimensionGapScore).Subscribe(this, [this](std::int32_t score) { ScoreSubject.Publish(score); });
}
