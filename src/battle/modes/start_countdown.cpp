#include "battle/modes/start_countdown.h"

#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/core/play_base_team.h"
#include "battle/scene/battle_controls.h"
#include "battle/scene/hud/arg_game_object.h"
#include "battle/steps/step_route.h"
#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "engine/ui/controls/button.h"

namespace {

constexpr std::int32_t OthersChooseText = 14162;
constexpr double WarningSeconds = 6;

// The notice stands at the edge of the panel of blocks.
constexpr float AboveLoweredPanel = 110;
constexpr float AboveRaisedPanel = 236;

} // namespace

void StartCountdown::Init(Link<Battle> played, const BattleControls& controls, std::int32_t seconds)
{
    battle = played;
    turnSeconds = seconds;
    notice = controls.countDown;
    if (const auto pointer = controls.startTurn ? controls.startTurn->Object()->Get<ArgGameObject>() : nullptr)
        starTimer = pointer->GetText();
    if (starTimer)
        starTimer->Object()->Parent()->Show(true);

    // Switching auto play on and off offers the button again, but gains no time.
    battle->OnOfferControl.Subscribe(this, [this] {
        if (std::exchange(checkTimer, true))
            return;
        viewStartBtnTime = BMUserInfo::GetTime().AddSeconds(turnSeconds);
        if (starTimer)
            starTimer->SetText(std::to_string(turnSeconds));
    });
}

// In a battle against the computer only the frames count, and not a pause or the time in the background. Between two players the
// clock is the server's, and no more than a turn is left when the device's own has been set back.
void StartCountdown::SkipPause()
{
    const DateTime now = BMUserInfo::GetTime();
    if (!battle->route->IsLive())
        viewStartBtnTime = viewStartBtnTime + (now - lastCheck) - TimeSpan::FromSeconds(Clock::RealDeltaTime());
    viewStartBtnTime = std::min(viewStartBtnTime, now.AddSeconds(turnSeconds));
    lastCheck = now;
}

double StartCountdown::SecondsLeft() const
{
    return (viewStartBtnTime - BMUserInfo::GetTime()).ExactSeconds();
}

bool StartCountdown::IsPassing() const
{
    return checkTimer && SecondsLeft() < WarningSeconds &&
           std::ranges::none_of(
               battle->board.PlayChainList(),
               [this](const Ref<ChainBlock>& slot) { return slot->currentTeam == battle->myTeam && !slot->IsEmptySlot(); });
}

void StartCountdown::CheckTimer()
{
    if (!battle)
        return; // its controls are still on their way to the device
    SkipPause();
    checkTimer = checkTimer && battle->isControlOpen;
    const auto own = battle->GetBaseTeam(battle->myTeam);
    const bool isDone = own && own->controlPacket && !battle->isControlOpen && !battle->checkGameEnd;
    if (notice) {
        const auto pill = notice->Object()->Parent();
        pill->Show(isDone || IsPassing());
        pill->transform.SetAnchoredPosition({0, isDone ? AboveLoweredPanel : AboveRaisedPanel});
        notice->SetText(BMString::GetString(isDone ? OthersChooseText : "battle.turnPasses"_text));
    }

    if (!checkTimer)
        return;
    if (starTimer)
        starTimer->SetText(std::to_string(std::max(Truncate(SecondsLeft()), 0)));
    if (SecondsLeft() >= 0)
        return;
    checkTimer = false;
    OnClickStartBtn(*battle);
}
