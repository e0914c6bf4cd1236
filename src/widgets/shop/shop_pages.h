#pragma once

#include "content/rows/shop_form_def.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class SceneObject;
class ShopTabButton;

// The tabs of a scene with several shops, and the goods of the chosen one. The scene holds one of these as a member.
class ShopPages {
public:
    struct Parts {
        Link<SceneObject> formObj;     // holds the goods
        Link<SceneObject> tabGroupObj; // holds the tabs
        Link<SceneObject> tabObj;      // the tab that is copied
    };

    void Build(Owner* scene, const Parts& parts, const std::vector<Ref<const ShopFormDef>>& shops);
    // The shop that the scene was told to show, or else the first. The way back opens on the one that was chosen last.
    void OpenFirst();

    // None before that, and for a shop without a tab.
    Link<ShopTabButton> ChosenTab() const;

private:
    Owner* owner = nullptr; // the scene
    std::vector<Link<ShopTabButton>> tabs;
    Reactive<ShopFormDef::ShopType> chosen{ShopFormDef::ShopType::NONE};
    Slot formLoad;
};
