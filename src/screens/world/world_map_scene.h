#pragma once

#include "engine/ui/canvas_group.h"
#include "framework/scenes/base_scene.h"
#include "widgets/timers/timer_ui.h"

// The base of the world's screens: a map that can be moved out of the landscape's way, and how long the merchant stays.
class WorldMapScene : public BaseScene {
public:
    Link<TimerUI> shopTimer;
    Link<SceneObject> background; // the map, with or without a CanvasGroup
    Link<CanvasGroup> blurCanvas;
    float moveAniDuration = 0.2f;
    FIELDS_OF(BaseScene, shopTimer, background, blurCanvas, moveAniDuration)

protected:
    void Start() override;

    Reactive<bool> move{false}; // the map is hidden

private:
    void ShowMerchantTime();
    void SetMapHidden(bool hidden);
};
