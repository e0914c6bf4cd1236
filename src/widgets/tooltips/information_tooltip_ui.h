#pragma once

#include "engine/flow/tween.h"
#include "engine/scene/component.h"

class Image;
class Label;

// A speech bubble that unfolds around its text, with a little character in its corner. Template: "common:InformationTooltip".
class InformationTooltipUI : public Component {
public:
    ENUM_IN_CLASS(EDIRECTION, LEFT = 0, RIGHT = 1, UP = 2, DOWN = 3)

    EDIRECTION dir = EDIRECTION::LEFT; // where the arrow points
    bool autoPlay = false;
    bool autoDestory = false; // hides itself, this long after it has unfolded:
    float destoryDelayTime = 3;
    bool customArrow = false; // the template places the arrow
    Link<Label> text;
    Link<Image> Arrow;
    Link<SceneObject> Char;
    Link<SceneObject> ParentRect; // the bubble
    FIELDS_OF(Component, dir, autoPlay, autoDestory, destoryDelayTime, customArrow, text, Arrow, Char, ParentRect)

    // It unfolds once; after that only the character bounces.
    void PlayAnimation();
    // Lays out the arrow after `dir` was changed.
    void UpdateUI();
    METHODS(PlayAnimation, UpdateUI)

protected:
    void Start() override;

private:
    Sequence Unfold();
    void Bounce();

    bool bAnimation = false; // it has unfolded
    Vec2 targetSize;
    RunSlot unfolding;
    Tween stretch, jump;
};
