#include "content/assets/ui_material_modifier.h"

COMPONENT(UIMaterialModifier)

Ref<Material> UIMaterialModifier::GetModifiedMaterial(const Material& baseMaterial)
{
    if (!modifiedMaterial)
        modifiedMaterial = Ref<Material>::Make();
    *modifiedMaterial = baseMaterial;
    modifiedMaterial->name += " modified";
    if (maskingEnabled && alphaTexture) {
        modifiedMaterial->shader = Shader::Mask;
        modifiedMaterial->mask = alphaTexture;
    }
    return modifiedMaterial;
}
