/*
 * Stores the battle speed apart from the clock's time scale, so that slow motion can change the
 * scale and later return to the stored speed.
 */
#include "data/rules/heroes/game_speed.h"

#include "data/player/player_state.h"
#include "engine/core/managed.h"
#include "engine/flow/clock.h"

namespace BMUnit {

namespace {

constexpr float SlowestTimeScale = 0.1f;
constexpr float FastestTimeScale = 100;

struct SpeedState {
    float currentGameSpeed = 1;
};
Managed<SpeedState> state;

} // namespace

void SetCurrentGameSpeed(float speed)
{
    Clock::SetTimeScale(speed);
    state->currentGameSpeed = speed;
}

float GetAniSpeed()
{
    return state->currentGameSpeed;
}

void SetPlayGameAniSpeed(float timeScale)
{
    if (!BMUserInfo::State().tagArenaSkipAni)
        Clock::SetTimeScale(timeScale);
}

float ConvertDefaltTimeScale(float factor)
{
    if (BMUserInfo::State().tagArenaSkipAni)
        return state->currentGameSpeed;
    // At speed 2, a factor of 0.5 gives 1, and 0.01 gives 0.02, which is raised to 0.1.
    return std::clamp(state->currentGameSpeed * factor, SlowestTimeScale, FastestTimeScale);
}

} // namespace BMUnit
