#pragma once

#include "engine/draw/text/font_face.h"
#include "engine/draw/texture.h"

// Glyphs rasterised at the very size they have on the screen, on pages that are added by need.
namespace GlyphAtlas {

// Pens are told apart in steps of a quarter pixel.
constexpr float StepsPerPixel = 4;

struct Glyph {
    Ref<Texture> page; // none for a glyph without ink
    Rect uv{};
    Rect box{}; // pixels from the glyph's origin
};

// Valid until the next call: when the pages grow too many, the oldest is dropped.
const Glyph& Find(FontFace& face, std::uint32_t glyph, const FontFace::Pen& pen);

} // namespace GlyphAtlas
