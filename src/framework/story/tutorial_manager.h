#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Label;

// Carries the tutorials' canvas across scenes, and what the controls on it may call.
class TutorialManager : public Component {
public:
    Link<SceneObject> canvas;
    Link<Label> tutorialStepText;
    bool visibleTutorialStep = false;
    std::int32_t executeTutorialName = 0; // for ExecuteTutorial
    FIELDS_OF(Component, canvas, tutorialStepText, visibleTutorialStep, executeTutorialName)

    void MoveMenuScene();
    void ShowTutorial(std::string name);
    // For testers: plays the tutorial named above.
    void ExecuteTutorial();
    METHODS(MoveMenuScene, ShowTutorial, ExecuteTutorial)

    void UpdateTutorialStepText(std::string_view step);

protected:
    void Created() override;
};
