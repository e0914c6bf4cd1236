#pragma once

#include "engine/core/geometry.h"
#include "screens/story/scenario_unit_setting.h"

class BCTMPro;
class Image;

// What the speakers do as a line begins.
ENUM(ActorAction, None = 0, Shake = 1, Jump = 2)
// Whether the name stands above the first speaker, or where the template has put it.
ENUM(DialogType, Auto = 0, Custom = 1)

// A line that someone speaks.
class ScenarioDialog : public ScenarioBaseAction {
public:
    Link<BCTMPro> strName;
    Link<BCTMPro> strDialog;
    Link<SceneObject> arrowEnd; // once the line is complete; without one, the common arrow
    UnitDetailSpineAniType aniNameChange = UnitDetailSpineAniType::S_Wait;
    ActorAction actionType = ActorAction::None;
    bool voice = false;
    float actionTime = 1;
    Vec2 strength{100, 10};
    std::int32_t vibrato = 10;
    float randomness = 90;
    DialogType dialogType = DialogType::Auto;
    float dialogWordTimes1 = 0.03f; // seconds per character
    float dialogWordTimes2 = 5;     // that the complete line stays
    FIELDS_OF(ScenarioBaseAction, strName, strDialog, arrowEnd, aniNameChange, actionType, voice, actionTime, strength, vibrato,
              randomness, dialogType, dialogWordTimes1, dialogWordTimes2)

    bool IsLine() const override { return true; }
    bool IsTyping() const;

    void Cast(const DataScenario& entry, Link<ScenarioUnitSetting> unit) override;
    void ActionInit(Link<SceneObject> rootBox) override;

protected:
    void Created() override;
    Sequence Steps(Link<ScenarioUnitSetting> unit) override;

private:
    void PlaceName();
    double MoveActors();

    ScenarioFigures actor;
};
