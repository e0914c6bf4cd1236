#pragma once

#include "engine/scene/scene.h"
#include "engine/ui/graphics/label.h"

// What every label on the screen says.
inline std::vector<std::string> ShownTexts()
{
    std::vector<std::string> texts;
    for (const auto& label : Scene::Root().GetAllBelow<Label>(SceneObject::Search::ShownOnly))
        texts.push_back(label->Text());
    return texts;
}
