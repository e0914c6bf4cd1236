#pragma once

#include "framework/scenes/base_scene.h"

class Button;
class SkillPreview;

// The base of the screens that preview skills. The back key leaves them neither during a skill nor during a purchase.
class SkillPreviewScene : public BaseScene {
public:
    Link<Button> BackSceneBtn;
    FIELDS_OF(BaseScene, BackSceneBtn)

protected:
    // Wires the back button and the back key.
    void Start() override;
    bool IgnoresBackKey() const override;
    void GoBack() override;

    virtual SkillPreview& Preview() const = 0;
};
