#pragma once

#include "engine/scene/component.h"

class BCTMPro;
struct DungeonData;

// The stage of a training tower's battle, and the next check point. Template: "common:TrainingTowerDungeonUI".
class TrainingTowerDungeonUI : public Component {
public:
    Link<BCTMPro> dungeoNameText, stageIndexText;
    Link<BCTMPro> nextSaveStageText; // on a pill of its own
    FIELDS_OF(Component, dungeoNameText, stageIndexText, nextSaveStageText)

    void Init(const DungeonData& dungeonData);
};
