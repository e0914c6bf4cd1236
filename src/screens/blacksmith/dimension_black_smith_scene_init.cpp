/*
 * Wires the buttons of the smithy: one returns to the previous scene, the others each open a popup
 * with a list of things to craft. No state is kept here.
 */
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "widgets/cells/resource_reward.h"

// The smithy. Its slots look after themselves.
class DimensionBlackSmithSceneInit : public BaseScene {
public:
    Link<Button> closeBtn, uniqueArtifactManufactorBtn, bossArtifactManufactorBtn;
    FIELDS_OF(BaseScene, closeBtn, uniqueArtifactManufactorBtn, bossArtifactManufactorBtn)

protected:
    void Start() override
    {
        SetBackPressKey();
        closeBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        // This popup and the next are opened by name alone, with no argument that tells them of a
        // slot.
        uniqueArtifactManufactorBtn->OnPress().Subscribe(
            this, [] { BMPopupBox::ShowPopupBox("PopupboxUniqueArtifactManufactorList"_popup); });
        bossArtifactManufactorBtn->OnPress().Subscribe(
            this, [] { BMPopupBox::ShowPopupBox("PopupboxBossArtifactManufactorListNew"_popup); });
    }
};
COMPONENT(DimensionBlackSmithSceneInit)

// A holder without behaviour, for the template of a crafting event.
class DimensionBlackSmithEventUI : public Component {
public:
    // There is no Start here, so the cells and the button do nothing until other code fills and
    // subscribes to them.
    Link<ResourceReward> cost1, cost2, cost3;
    Link<Button> rewardBtn;
    FIELDS_OF(Component, cost1, cost2, cost3, rewardBtn)
};
COMPONENT(DimensionBlackSmithEventUI)
