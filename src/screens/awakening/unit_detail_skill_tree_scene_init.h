#pragma once

#include "engine/flow/stream.h"
#include "framework/scenes/base_scene.h"

class Button;
class GroupBackgound;
struct BRUnitInfo;

// The screen of the selected hero's awakening tree. Its panels draw themselves from its two streams.
class UnitDetailSkillTreeSceneInit : public BaseScene {
public:
    Link<Button> backBtn;
    Link<GroupBackgound> background;
    FIELDS_OF(BaseScene, backBtn, background)

    // The hero of the screen, once it is known.
    Stream<Ref<BRUnitInfo>> OnSelectUnit() const { return selectUnit.NotNone(); }
    // The same hero as it is now, after each reply that may have changed it or its stats.
    Stream<Ref<BRUnitInfo>> OnUnitChanged() const { return changes; }

protected:
    void Start() override;

private:
    void PublishChange();

    Reactive<Ref<BRUnitInfo>> selectUnit;
    Subject<Ref<BRUnitInfo>> changes;
};
