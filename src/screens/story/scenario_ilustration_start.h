#pragma once

#include "engine/core/enum.h"
#include "screens/story/scenario_base_action.h"

// Whether a picture lies behind the figures or before them.
ENUM(IlustrationLayer, Back = 0, Front = 1)

// A large picture comes in. It stays until an illustration action takes it away.
class ScenarioIlustrationStart : public ScenarioBaseAction {
public:
    ENUM_IN_CLASS(IlustrationStartAction, In, LeftIn, RightIn, TopIn, BottomIn, FadeIn)

    IlustrationStartAction actionType = IlustrationStartAction::In;
    IlustrationLayer LayerType = IlustrationLayer::Front;
    float actionTime = 1;
    FIELDS_OF(ScenarioBaseAction, actionType, LayerType, actionTime)

    std::int32_t baseSiblingIndex = 0; // where it stands in its template

    void ActionInit(Link<SceneObject> rootBox) override;
    void EndAction() override {}

protected:
    Sequence Steps(Link<ScenarioUnitSetting> unit) override;
};
