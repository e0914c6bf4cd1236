#pragma once

#include "engine/draw/material.h"
#include "engine/scene/component.h"

#include <array>

// Cuts the graphic on its object out by a picture while it is shown, without touching the material that others share.
// Places count from 0 to 1, from the lower left.
class UIMaterialModifier : public Component {
public:
    bool maskingEnabled = true;
    Ref<Sprite> alphaTexture;
    bool useAlphaChannel = true;                       // otherwise the picture's brightness counts
    bool isTextMaterial = false;                       // the material keeps its outline and shadow
    bool screenSpaceEnabled = false;                   // the picture lies over the screen instead of over the graphic
    std::array<float, 6> maskMatrix{1, 0, 0, 1, 0, 0}; // from the graphic to the picture: x axis, y axis, origin
    std::array<float, 4> tilingAndOffset{1, 1, 0, 0};  // after that
    bool clampHorizontal = true;                       // otherwise the picture repeats
    bool clampVertical = true;
    float clampingBorder = 0;
    FIELDS_OF(Component, maskingEnabled, alphaTexture, useAlphaChannel, isTextMaterial, screenSpaceEnabled, maskMatrix,
              tilingAndOffset, clampHorizontal, clampVertical, clampingBorder)

    // Always the same copy, brought up to date with the base material (none is the plain one) and with the settings above.
    virtual Ref<Material> GetModifiedMaterial(const Ref<Material>& baseMaterial);

    // Gives the graphic that copy: after its material or a setting has changed.
    void Apply();

protected:
    void Shown() override { Apply(); }
    void Hidden() override;

private:
    MaskLayout Layout() const;

    Ref<Material> modifiedMaterial;
    Ref<Material> lastBaseMaterial;
};
