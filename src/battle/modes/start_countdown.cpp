#include "battle/modes/start_countdown.h"

#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/scene/battle_controls.h"
#include "battle/scene/hud/arg_game_object.h"
#include "battle/steps/step_route.h"
#include "data/player/server_time.h"
#include "engine/ui/controls/button.h"
#include "widgets/cells/cell_parts.h"

void StartCountdown::Init(Link<Battle> played, const BattleControls& controls, std::int32_t seconds)
{
    battle = played;
    notice = controls.countDown ? controls.countDown->Object()->Parent() : nullptr;
    if (const auto pointer = controls.startTurn ? controls.startTurn->Object()->Get<ArgGameObject>() : nullptr)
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

// Only a battle against the computer can be paused. Between two players the clock is the server's.
void StartCountdown::SkipPause()
{
    const DateTime now = BMUserInfo::GetTime();
    const bool wasPaused = Clock::FrameCount() > lastFrame + 1;
    if (wasPaused && !battle->route->IsLive())
        viewStartBtnTime = viewStartBtnTime + (now - lastCheck);
    lastCheck = now;
    lastFrame = Clock::FrameCount();
}

void StartCountdown::CheckTimer()
{
    SkipPause();
    const auto own = battle->GetBaseTeam(battle->myTeam);
    CellParts::Show(notice, own && own->controlPacket && !battle->isControlOpen && !battle->checkGameEnd);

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
