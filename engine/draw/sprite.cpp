/*
 * Finds a sprite by name in a pack or makes one from a whole texture, and converts its pixel area
 * for drawing or copying.
 */
#include "engine/draw/sprite.h"

#include "engine/draw/atlas.h"
#include "engine/scene/pack.h"
#include "engine/scene/theme.h"

Ref<Sprite> Sprite::Read(Pack& pack, std::string_view name)
{
    // Once the part before the last slash names an atlas, its answer is final; otherwise the full
    // name is tried as a texture.
    if (const std::size_t slash = name.rfind('/'); slash != name.npos)
        if (const auto atlas = pack.Take<Atlas>(name.substr(0, slash)))
            return atlas->Find(name.substr(slash + 1));
    return FromTexture(pack.Take<Texture>(name), std::string(name));
}

Ref<Sprite> Sprite::Resolve(Json source)
{
    return ResolveAsset<Sprite>(Theme::Address(source.AsText()));
}

Ref<Sprite> Sprite::FromTexture(Ref<Texture> texture, std::string name)
{
    if (!texture)
        return nullptr;
    // Measured before the texture is moved from below.
    const PixelRect whole{0, 0, texture->Width(), texture->Height()};
    return Ref<Sprite>::Of({.name = std::move(name), .texture = std::move(texture), .area = whole});
}

Rect Sprite::Uv() const
{
    if (!texture)
        return {0, 0, 1, 1};
    // Areas count rows from the top, uv from the bottom: y 10 and height 20 of 100 rows start at 1
    // - 30/100 = 0.7.
    const Vec2 whole = texture->Size();
    return {float(area.x) / whole.x, 1 - float(area.y + area.height) / whole.y, float(area.width) / whole.x,
            float(area.height) / whole.y};
}

Ref<Texture> Sprite::ToTexture() const
{
    return Texture::FromPixels(texture->ReadPixels().Cut(area));
}
