#pragma once

#include "battle/scene/battle_pause.h"
#include "engine/scene/scene_object.h"

class Battle;
class Button;
class Label;

// The seconds between a press on "Pause" and its question.
inline constexpr double PauseDelay = 0.3;

// The buttons of a battle, and its tempo. Every one of them is optional. Time runs at its normal speed once this is gone.
class BattleControls : public Component {
public:
    Link<Button> pauseBtn, btnSkillOnOff;
    // Each is shown while what it switches to is not in force.
    Link<Button> autoBtn, manualBtn, speedPlay1x, speedPlay2x;
    Link<Button> repeatBtn; // shown during a series of repeats, which it offers to stop
    Link<Label> countDown;  // for the modes with a timer
    float nextTurnWaitTime = 1;
    FIELDS_OF(Component, pauseBtn, btnSkillOnOff, autoBtn, manualBtn, speedPlay1x, speedPlay2x, repeatBtn, countDown,
              nextTurnWaitTime)

    Link<Button> startTurn;
    Link<SceneObject> startTurnParticle;
    bool speedPlayOn = false;

    // Wires all but the pause and the start button.
    void Init(Link<Battle> played);
    // Makes the start button.
    Sequence InitNormalMode(Link<SceneObject> parent);
    // The start button makes way while a block is held.
    void SetDrag(bool isHeld);
    // Switches between the two speeds, and saves the choice for the content.
    void UpdateSpeed(bool speed);
    bool CanBeGivenUp() const;
    // After a moment, stops the battle and asks whether to give up.
    void Puase();
    // While the next battle of a series is being started.
    void LockAutoAndRepeat();

protected:
    void Destroyed() override;

private:
    void OnPress(Link<Button> button, std::function<void()> action);
    void InitAuto();
    void InitRepeat();
    void AutoSkillOption();
    void AskWhetherToStopRepeating(std::function<void()> onStop);
    void OfferStart();
    void WithdrawStart();
    bool MayPause() const;
    Sequence AskWhetherToGiveUp();

    Link<Battle> battle;
    BattlePause pause;
    RunSlot pausing;
    Tween guideDelay;
};
