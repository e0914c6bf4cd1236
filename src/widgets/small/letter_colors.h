#pragma once

#include "engine/draw/material.h"
#include "engine/ui/graphics/label.h"

// Gives the letters of a grade or a class their material. Letters that stand on plates stay as they are: the plates take the
// material's colour instead.
inline void ColorLetters(Label& letters, const std::vector<Link<Graphic>>& plates, const Ref<Material>& material)
{
    if (plates.empty())
        letters.SetMaterial(material);
    for (const auto& plate : plates)
        plate->SetColor(material ? material->faceColor : Color{1, 1, 1});
}
