#pragma once

#include "content/texts/language.h"
#include "engine/scene/component.h"

class Image;

// Where a picture comes from: a downloaded pack, or the program itself.
ENUM(ResourceUseType, CDN = 0, APK = 1)

// Gives the image on its object a picture with words in it, in the game's language, also after a change of language.
class MultilanguegeImgHelper : public Component {
public:
    std::int32_t textureIconFileName = 0; // the number in the sprite's name
    ResourceUseType useType = ResourceUseType::CDN;
    FIELDS_OF(Component, textureIconFileName, useType)

    void UpdateImage();
    void GetSpriteImage(Link<Image> image) const;

protected:
    void Start() override { UpdateImage(); }
    void Update() override;

private:
    Language currentLanguege = Language::English;
};
