/*
 * Passes on the sprite's own conversion, guarding it against an empty reference.
 */
#include "framework/extensions/sprites.h"

#include "engine/draw/sprite.h"

Ref<Texture> BromExtentions::ToTexture2D(const Ref<Sprite>& sprite)
{
    return sprite ? sprite->ToTexture() : nullptr;
}
