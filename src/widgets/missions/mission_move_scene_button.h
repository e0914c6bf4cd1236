#pragma once

#include "engine/core/color.h"
#include "engine/draw/sprite.h"
#include "engine/scene/component.h"

class BCTMPro;
class Button;
class UIButtonMoveScene;
struct MissionInfo;

// Leads to the screen where a mission is advanced, or tells why it can't.
class MissionMoveSceneButton : public Component {
public:
    Link<UIButtonMoveScene> moveScene;
    Link<Button> btn;
    Link<BCTMPro> text;
    Ref<Sprite> moveSceneImage, noneMoveSceneImage;
    Color defaultTextColor = Color::White(), lockTextColor = Color::White();
    FIELDS_OF(Component, moveScene, btn, text, moveSceneImage, noneMoveSceneImage, defaultTextColor, lockTextColor)

    void Init(const MissionInfo& info);
};
