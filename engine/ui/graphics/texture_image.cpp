#include "engine/ui/graphics/texture_image.h"

#include "engine/draw/painter.h"
#include "engine/scene/scene_object.h"

COMPONENT(TextureImage)

namespace {

// A part that ends at the texture's rim may lie so far beyond it by rounding.
constexpr float Rounding = 1e-5f;

} // namespace

void TextureImage::SetTexture(Ref<Texture> value)
{
    texture = std::move(value);
    PreferredSizeChanged();
}

void TextureImage::SetNativeSize()
{
    if (texture)
        Object()->transform.SetSize({PreferredWidth(), PreferredHeight()});
}

float TextureImage::PreferredWidth() const
{
    return texture ? texture->Size().x * std::abs(uvRect.width) : 0;
}

float TextureImage::PreferredHeight() const
{
    return texture ? texture->Size().y * std::abs(uvRect.height) : 0;
}

void TextureImage::Draw(const DrawContext& context)
{
    // Whole repeats are dropped, or a texture that scrolls for hours would lose its precision.
    const Rect uv{uvRect.x - std::floor(uvRect.x), uvRect.y - std::floor(uvRect.y), uvRect.width, uvRect.height};
    if (texture && (uv.Max().x > 1 + Rounding || uv.Max().y > 1 + Rounding || uv.Max().x < 0 || uv.Max().y < 0))
        texture->SetWraps(true);
    Painter::DrawTexture(context.place, context.rect, texture, uv, context.color, material.Get());
}
