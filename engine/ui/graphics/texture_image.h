#pragma once

#include "engine/draw/texture.h"
#include "engine/ui/graphics/graphic.h"

// A part of a texture in a rectangle. Where the part reaches beyond 0..1, the texture repeats.
class TextureImage : public Graphic {
public:
    void SetTexture(Ref<Texture> value);
    Rect UvRect() const { return uvRect; }
    void SetUvRect(const Rect& value) { uvRect = value; }
    void SetNativeSize();

    float PreferredWidth() const override;
    float PreferredHeight() const override;
    void Draw(const DrawContext& context) override;

private:
    Ref<Texture> texture;
    Rect uvRect{0, 0, 1, 1};
    FIELDS_OF(Graphic, texture, uvRect)
};
