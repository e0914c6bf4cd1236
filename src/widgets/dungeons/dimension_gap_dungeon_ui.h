#pragma once

#include "engine/scene/component.h"

class BCTMPro;
struct BRDimensionGapStageInfo;

// The name and the number of a stage of the dimension gap. Template: "common:DimensionGapDungeonUI".
class DimensionGapDungeonUI : public Component {
public:
    Link<BCTMPro> dungeoNameText, stageIndexText;
    FIELDS_OF(Component, dungeoNameText, stageIndexText)

    void Init(const BRDimensionGapStageInfo& stage);
};
