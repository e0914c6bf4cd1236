#pragma once

#include "engine/scene/component.h"

class TutorialItem;

// Plays the steps of a tutorial scene, on the canvas above all scenes.
class TutorialCommonScene : public Component {
public:
    Link<SceneObject> sequence; // holds the steps
    bool autoStart = true;      // otherwise LoadingCompleteGameScene begins them
    FIELDS_OF(Component, sequence, autoStart)

    Link<TutorialItem> currentTutorialStep;

    // A battle calls this once it stands.
    void LoadingCompleteGameScene();

protected:
    void Created() override;
    void Start() override;
    void Destroyed() override;

private:
    Sequence StartSequence();
};
