#include "battle/modes/start_countdown.h"

#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/scene/hud/arg_game_object.h"
#include "data/player/server_time.h"
#include "engine/ui/controls/button.h"

void StartCountdown::Init(Link<Battle> played, Link<Button> startTurn, std::int32_t seconds)
{
    battle = played;
    if (const auto pointer = startTurn ? startTurn->Object()->Get<ArgGameObject>() : nullptr)
        starTimer = pointer->GetText();
    if (starTimer)
        starTimer->Object()->Parent()->Show(true);

    // Switching auto play on and off offers the button again, but gains no time.
    battle->OnOfferControl.Subscribe(this, [this, seconds] {
        if (std::exchange(checkTimer, true))
            return;
        viewStartBtnTime = BMUserInfo::GetTime().AddSeconds(seconds);
        if (starTimer)
            starTimer->SetText(std::to_string(seconds));
    });
}

void StartCountdown::CheckTimer()
{
    checkTimer = checkTimer && battle->isControlOpen;
    if (!checkTimer)
        return;
    const double secondsLeft = (viewStartBtnTime - BMUserInfo::GetTime()).ExactSeconds();
    if (starTimer)
        starTimer->SetText(std::to_string(std::max(Truncate(secondsLeft), 0)));
    if (secondsLeft >= 0)
        return;
    checkTimer = false;
    OnClickStartBtn(*battle);
}
