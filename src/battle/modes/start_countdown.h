#pragma once

#include "engine/core/date_time.h"
#include "engine/flow/owner.h"
#include "engine/scene/link.h"

class Battle;
class BattleControls;
class Label;

// The time that a player has for his blocks while others wait. It shows on the start button, and presses that when it runs out.
// Whoever has placed no block is warned that his turn passes then; who is done sooner reads that another is still choosing.
class StartCountdown : public Owner {
public:
    // The start button's ArgGameObject leads to the label; both are optional.
    void Init(Link<Battle> played, const BattleControls& controls, std::int32_t seconds);
    // In each frame in which the battle goes on.
    void CheckTimer();

private:
    void SkipPause();
    double SecondsLeft() const;
    bool IsPassing() const;

    Link<Battle> battle;
    Link<Label> starTimer, notice;
    std::int32_t turnSeconds = 0;
    DateTime viewStartBtnTime, lastCheck;
    bool checkTimer = false;
};
