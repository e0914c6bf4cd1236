#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/component.h"
#include "framework/story/tutorial_event.h"

class Button;
class Label;
class TweenAnimation;

// A step of a tutorial: a message that types itself. It ends by a touch, by itself after a while, or when a screen tells that the
// player has done what the step asks for.
class TutorialItem : public Component {
public:
    Link<Label> text;                     // all links are optional
    Link<TweenAnimation> ani;             // plays as the step starts
    Link<Button> skipBtn;                 // the first touch shows the whole text, the next ends the step
    Link<SceneObject> uiCanvas;           // takes in the two that lie over the screen
    Link<SceneObject> darkImage;          // while the step is open
    Link<SceneObject> textCompleteEffect; // once the text has been typed
    float touchDelay = 0.3f;
    float autoCompleteTime = 5;
    bool autoComplete = true;
    bool startSave = false; // the tutorial counts as finished from the step's start on
    bool endSave = false;
    std::vector<Ref<TutorialEvent>> startEvent, completeEvent;
    std::string message = "empty"; // for template editors only
    FIELDS_OF(Component, text, ani, skipBtn, uiCanvas, darkImage, textCompleteEffect, touchDelay, autoCompleteTime, autoComplete,
              startSave, endSave, startEvent, completeEvent, message)

    void Play();
    // The player has done what the step waits for. Only the first call counts.
    void Completed();
    bool IsComplete() const { return complete; }

protected:
    void Created() override;

private:
    void Touch();
    void TypeText();
    void SendSaveEvent();
    void ShowHighlights(bool on);
    Sequence Complete();

    Tween textAni;
    bool complete = false;
};
