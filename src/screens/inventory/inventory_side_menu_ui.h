#pragma once

#include "screens/inventory/inventory_scene_init.h"

// The switch that opens the side panel of the tab on show, and what a touch on an item does while that is closed.
class InventorySideMenuUI : public Component {
public:
    Link<InventorySceneInit> dependencyScript;
    Link<Toggle> sellToggle;
    Link<BCTMPro> sellText;
    Link<SceneObject> sellPlusIcon;
    Link<ResourceReward> effect; // with a canvas group
    FIELDS_OF(Component, dependencyScript, sellToggle, sellText, sellPlusIcon, effect)

    // The touches that are meant for the open panel.
    Stream<InventoryCell> OnItemSelect() const { return choices; }
    // A copy of the cell flies off it.
    void PlayDecreaseEffect(Link<ResourceReward> cell);

protected:
    void Start() override;

private:
    void Touch(const InventoryCell& cell);
    void OpenResource(const Ref<BRResourceInfo>& resource);
    void AskToOpenRandomBox(const Ref<BRResourceInfo>& box);

    Subject<InventoryCell> choices;
    AimedGuard boxOpening;
};
