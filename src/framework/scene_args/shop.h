#pragma once

#include "base/enums/scene_type.h"
#include "framework/scenes/scene_arg.h"

struct BRScriptShopInfoEx;

// A shop of the store or of the world shop, by its uid. Without a tab there the first one opens.
struct SAShop : SceneArg {
    explicit SAShop(SceneType scene, std::int32_t shopUID) : scene(scene), shopUID(shopUID) {}
    SceneType Scene() const override { return scene; }

    const SceneType scene;
    std::int32_t shopUID;
    float place = 0; // to which its goods were scrolled when the player went to try one on
};

// A skin to try on before it is bought.
struct SASkinShop : SceneArg {
    SASkinShop(std::int32_t skinID, Ref<BRScriptShopInfoEx> goods) : skinID(skinID), goods(std::move(goods)) {}
    SceneType Scene() const override { return SceneType::ESkinShop; }

    std::int32_t skinID;
    Ref<BRScriptShopInfoEx> goods;
};
