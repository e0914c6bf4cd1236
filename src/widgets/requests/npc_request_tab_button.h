#pragma once

#include "engine/core/color.h"
#include "widgets/requests/request_simple_ui.h"

class Label;

// Chooses whose request the panel shows.
class NPCRequestTabButton : public Component {
public:
    Link<SceneObject> imgAlarm, selectedMark;
    Link<Label> textRemainCount;
    std::int32_t npcNameStringID = -1;
    Link<Button> btn;
    FIELDS_OF(Component, imgAlarm, selectedMark, textRemainCount, npcNameStringID, btn)

    RequestSimpleUI::ESceneType sceneType = RequestSimpleUI::ESceneType::DIMENSION_GACHA;

    void Init(RequestSimpleUI::ESceneType type);
    // It is grey unless it is selected and has a request.
    void UpdateState(bool selected);

private:
    Color textOriginalColor;
};
