#pragma once

#include "engine/scene/component.h"

class Label;
class Pair3TextUI;
struct BRArtifactInfo;

// What the player gives up with an artifact that he has picked as material. Template: "common:ArtifactMaterialStatInfoUI".
class ArtifactMaterialStatInfoUI : public Component {
public:
    Link<Label> baseStatTitle, baseStatValue;
    Link<SceneObject> descRandomParent, randomArrowObj;
    Link<Pair3TextUI> randOption; // the row that is copied
    FIELDS_OF(Component, baseStatTitle, baseStatValue, descRandomParent, randomArrowObj, randOption)

    // None is ignored.
    void Init(const Ref<BRArtifactInfo>& artifact);
};
