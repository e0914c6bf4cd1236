#pragma once

#include "engine/scene/scene_object.h"

// A ring that fills up.
class RadialProgressBar : public Component {
public:
    bool UseString = false;          // whether it has the two texts
    Link<SceneObject> LoadingBar;    // has the image
    Link<SceneObject> TextIndicator; // has the label of the percentage
    Link<SceneObject> TextLoading;   // is shown when the ring is full
    float currentAmount = 0;
    FIELDS_OF(Component, UseString, LoadingBar, TextIndicator, TextLoading, currentAmount)

    // From 0 to 100.
    void SetAmount(float fillamount);
};
