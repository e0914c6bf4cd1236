#pragma once

#include "engine/draw/material.h"
#include "engine/draw/sprite.h"
#include "engine/scene/component.h"

// Makes a masked copy of a shared material.
class UIMaterialModifier : public Component {
public:
    bool maskingEnabled = true;
    Ref<Sprite> alphaTexture;  // its alpha cuts the graphic out
    FIELDS_OF(Component, maskingEnabled, alphaTexture)

    // Always the same copy, brought up to date with the base material and with the settings above.
    virtual Ref<Material> GetModifiedMaterial(const Material& baseMaterial);

private:
    Ref<Material> modifiedMaterial;
};
