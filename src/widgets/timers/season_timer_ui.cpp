#include "widgets/timers/season_timer_ui.h"

#include "base/records/account/br_season_value.h"
#include "data/player/seasons.h"

COMPONENT(SeasonTimerUI)

void SeasonTimerUI::UpdateText()
{
    const auto season = BMUserInfo::GetBRSeasonValue(seasonType);
    if (!season)
        return SetTexts("", "", "");
    const TimeSpan left = TimeUntil(season->tmEndDate);
    SetTexts(left.Days(), left.Hours(), left.Minutes());
}
