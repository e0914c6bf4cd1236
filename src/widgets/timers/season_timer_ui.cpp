#include "base/enums/modes/season_type.h"
#include "base/records/account/br_season_value.h"
#include "data/player/seasons.h"
#include "widgets/timers/blinking_timer.h"

// The days, hours and minutes until the player's season of one kind ends.
class SeasonTimerUI : public BlinkingTimer {
public:
    SeasonType seasonType = SeasonType::Weekly;
    FIELDS_OF(BlinkingTimer, seasonType)

protected:
    void UpdateText() override;
    bool IsRunning() const override { return true; }
};
COMPONENT(SeasonTimerUI)

void SeasonTimerUI::UpdateText()
{
    const auto season = BMUserInfo::GetBRSeasonValue(seasonType);
    if (!season)
        return SetTexts("", "", "");
    const TimeSpan left = TimeUntil(season->tmEndDate);
    SetTexts(left.Days(), left.Hours(), left.Minutes());
}
