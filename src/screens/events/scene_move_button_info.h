#pragma once

#include "widgets/buttons/ui_button_move_scene.h"

class BCTMPro;
class UIButtonLimitContent;
struct EventCollectionDefine;

// Gives a button of an event its destination.
class SceneMoveButtonInfo : public Component {
public:
    Link<BCTMPro> textTitle, textPoint; // optional
    Link<UIButtonMoveScene> moveBtn;
    Link<UIButtonLimitContent> limitInfo;                                             // optional
    UIButtonMoveScene::ESceneType moveSceneNum = UIButtonMoveScene::ESceneType::NONE; // for an action without a place of its own
    FIELDS_OF(Component, textTitle, textPoint, moveBtn, limitInfo, moveSceneNum)

    // The button of an action that earns points.
    void initBtn(const EventCollectionDefine& action);
    // An EventAction. The button is hidden for one that leads nowhere.
    void SetMoveBtn(std::int32_t action);
};
