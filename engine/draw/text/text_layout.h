#pragma once

#include "engine/core/geometry.h"
#include "engine/draw/text/shaped_text.h"
#include "engine/draw/text/text_style.h"

#include <vector>

// Shaped text at its size and place in a box. Lengths are units from the lower left of the box.
struct TextLayout {
    struct Line : TextLine {
        float x = 0, bottom = 0, width = 0, height = 0;
    };

    struct Glyph {
        FontFace* face;
        std::uint32_t id;
        int character;
        Vec2 origin;
    };

    float fontSize = 0;
    Rect bounds{};
    bool isShortened = false; // by an ellipsis
    std::vector<Line> lines;
    std::vector<Glyph> glyphs;

    static TextLayout Of(const ShapedText& text, const TextStyle& style, const Font& font, Vec2 box);
    // What the text needs at the style's full size, when its lines may be `width` long.
    static Vec2 Measure(const ShapedText& text, const TextStyle& style, float width);
};
