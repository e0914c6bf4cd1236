#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;

// One bonus that the player's skins give together; grey while they give none of it.
class UnitSkinEffectString : public Component {
public:
    Link<BCTMPro> effectName, userPer;
    Link<Image> pointImage;
    FIELDS_OF(Component, effectName, userPer, pointImage)

    // A percentage comes in tenths.
    void Init(std::int32_t skinCollectionEffect, std::int32_t value);
};
