#pragma once

#include "base/enums/battle/e_play_step_type.h"
#include "engine/scene/scene_object.h"

class BCTMPro;
class Battle;

// One warning, which stays a while, fades and destroys itself.
class InGameAlram : public Component {
public:
    Link<BCTMPro> alramText;
    float timerTime = 3;
    float fadeTime = 2;
    FIELDS_OF(Component, alramText, timerTime, fadeTime)

    void SetAlramActiveSkill(std::int32_t stringID);
    void AddAlramWaitSkillTurn(std::int32_t stringID, std::int32_t turn);
    void Timer();
};

// The warnings of a battle, the newest last. Template: "common:AlramBox".
class InGameAlramBox : public Component {
public:
    Link<InGameAlram> original;
    Vec2 worldRaidPosition{0, -150};
    FIELDS_OF(Component, original, worldRaidPosition)

    void Init(const Battle& battle);
    // In the raid it lies on the ground before the panel, and sinks with it.
    void ChangeState(EPlayStepType step);
    Link<InGameAlram> AddInGameAlram();
    void AddAlramActiveSkill(std::int32_t stringID);
    // The text's {0} is the number of turns that are left.
    void AddAlramWaitSkillTurn(std::int32_t stringID, std::int32_t turn);

protected:
    void Created() override;

private:
    bool isInRaid = false;
};
