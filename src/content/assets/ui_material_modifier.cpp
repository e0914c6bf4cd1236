/*
 * Keeps a private copy of a graphic's material and adds the mask to it. Apply puts the copy on the
 * graphic, and Hidden gives the base material back. The remembered base links the two, and each
 * update starts from it again.
 */
#include "content/assets/ui_material_modifier.h"

#include "engine/ui/graphics/graphic.h"

COMPONENT(UIMaterialModifier)

Ref<Material> UIMaterialModifier::GetModifiedMaterial(const Ref<Material>& baseMaterial)
{
    if (!modifiedMaterial)
        modifiedMaterial = Ref<Material>::Make();
    // Apply passes in whatever the graphic wears, which may be this very copy. Taking that as the
    // base would lose the real one.
    if (baseMaterial != modifiedMaterial)
        lastBaseMaterial = baseMaterial;

    *modifiedMaterial = lastBaseMaterial ? *lastBaseMaterial : Material();
    // The copy has just been overwritten from the base, so the suffix does not pile up.
    modifiedMaterial->name += " modified";
    if (maskingEnabled && alphaTexture) {
        if (!isTextMaterial || modifiedMaterial->shader != Shader::Text)
            modifiedMaterial->shader = Shader::Mask;
        modifiedMaterial->mask = alphaTexture;
        modifiedMaterial->maskLayout = Layout();
    }
    return modifiedMaterial;
}

void UIMaterialModifier::Apply()
{
    if (const auto graphic = Object()->Get<Graphic>(); graphic && IsShown())
        graphic->SetMaterial(GetModifiedMaterial(graphic->GetMaterial()));
}

void UIMaterialModifier::Hidden()
{
    // A material that was set from elsewhere in the meantime stays.
    if (const auto graphic = Object()->Get<Graphic>(); graphic && graphic->GetMaterial() == modifiedMaterial)
        graphic->SetMaterial(lastBaseMaterial);
}

MaskLayout UIMaterialModifier::Layout() const
{
    const auto [rightX, rightY, upX, upY, originX, originY] = maskMatrix;
    const auto [tilesX, tilesY, offsetX, offsetY] = tilingAndOffset;
    const Affine matrix{{rightX, rightY}, {upX, upY}, {originX, originY}};
    // The mask matrix applies first, then the tiling: with the default matrix, 2 tiles and no
    // offset, 0.25 becomes 0.5.
    return {
        .mapping = Affine::Of({offsetX, offsetY}, 0, {tilesX, tilesY}) * matrix,
        .coversScreen = screenSpaceEnabled,
        .repeatsHorizontally = !clampHorizontal,
        .repeatsVertically = !clampVertical,
        .border = clampingBorder,
        .usesBrightness = !useAlphaChannel,
    };
}
