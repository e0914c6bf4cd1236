#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
class NPCRequestUI;

// The door to a character's request: who asks, what for, and whether it is done. Template: "common:RequestSimpleUI".
class RequestSimpleUI : public Component {
public:
    // Those who hand out requests, by where they are met.
    ENUM_IN_CLASS(ESceneType, DIMENSION_GACHA = 1, SHOP = 2, PACKMAN_SHOP = 3)

    bool isTutorialUI = false;
    ESceneType sceneType = ESceneType::DIMENSION_GACHA;
    Link<BCTMPro> npcNameText, descText, countText;
    Link<Button> AcceptBtn;
    Link<SceneObject> completeAlarm;
    Link<NPCRequestUI> requestUI; // the panel whose character it follows
    FIELDS_OF(Component, isTutorialUI, sceneType, npcNameText, descText, countText, AcceptBtn, completeAlarm, requestUI)

    Reactive<bool> visible{false};                  // the scene sets it; each time it turns true, the request is read again
    Subject<std::int32_t> subjectDetailRequestInfo; // asks the scene to open the panel

protected:
    void Start() override;

private:
    void UpdateUI();

    RequestGuard fetch;
};
