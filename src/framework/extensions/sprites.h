#pragma once

#include "engine/core/ref.h"

struct Sprite;
class Texture;

namespace BromExtentions {

// A texture of its own with the sprite's pixels; none for none.
Ref<Texture> ToTexture2D(const Ref<Sprite>& sprite);

} // namespace BromExtentions
