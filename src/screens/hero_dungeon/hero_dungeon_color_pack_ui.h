#pragma once

#include "engine/core/color.h"
#include "engine/scene/component.h"
#include "engine/ui/graphics/image.h"

struct WebtoonPallete {
    std::int32_t chapter = 0;
    Color color;

    FIELDS(chapter, color)
};

// Tints a screen's decoration in the colour of a hero's chapter. Without such a colour it is invisible.
class HeroDungeonColorPackUI : public Component {
public:
    std::vector<Link<Image>> drawingImages;
    std::vector<WebtoonPallete> pallet;
    FIELDS_OF(Component, drawingImages, pallet)

    void Init(std::int32_t selectHeroDungeonUnitID);
};
