/*
 * Describes a panel that may slide in from a side, and how long each part of its entry takes.
 */
#pragma once

#include "engine/core/enum.h"
#include "screens/story/webtoon_base_action.h"

// A panel. The page moves until it lies in the middle.
class WebtoonCutBox : public WebtoonBaseAction {
public:
    ENUM_IN_CLASS(AppearAction, None = 0, LeftIn = 1, RightIn = 2, TopIn = 3, BottomIn = 4)

    AppearAction actionType = AppearAction::None;
    float cameraActionTime = 0.2f;
    float actionTime = 0.5f;
    // Seconds that the panel stays after actionTime before the next entry is asked for.
    float endWaitTime = 2;
    FIELDS_OF(WebtoonBaseAction, actionType, cameraActionTime, actionTime, endWaitTime)

    void ActionInit(Link<SceneObject> player) override;

protected:
    Sequence Steps() override;

private:
    // Set by ActionInit, which must therefore run before Steps.
    Vec2 posOriginal;
};
