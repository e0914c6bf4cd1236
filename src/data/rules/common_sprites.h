#pragma once

#include "content/assets/asset.h"

// Puts an icon of the shared atlas into the image.
inline Load<Ref<Sprite>> LoadCommonSprite(std::string_view sprite, Link<Image> image)
{
    return BMAsset::LoadSpriteAsObservable("spritepacker/common", "commonPacker", sprite, image);
}
