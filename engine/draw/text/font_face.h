#pragma once

#include "engine/draw/pixels.h"

#include <span>
#include <string>
#include <vector>

struct FT_FaceRec_;
struct hb_font_t;

// One face of a font file: shapes with HarfBuzz, rasterises with FreeType. Faces stay open for the whole run.
class FontFace {
public:
    // Lengths are shares of the font size.
    struct Shaped {
        std::uint32_t glyph;
        std::uint32_t character; // the first that it stands for
        float advance, x, y;
    };

    // How a glyph is rasterised, in pixels.
    struct Pen {
        float size = 0;
        float shift = 0;   // to the right, less than a pixel
        float outline = 0; // grows the glyph on every side
        bool italic = false;
    };

    // `left` and `top` lead from the glyph's origin to its upper left corner.
    struct Picture {
        Coverage shape;
        int left = 0, top = 0;
    };

    // `file` lies below "fonts" of the shipped folder or below a font folder of the system. Null, logged once, if not.
    static FontFace* Open(const std::string& file, int index);

    FontFace(hb_font_t* shaper, FT_FaceRec_* outlines) : shaper(shaper), outlines(outlines) {}
    FontFace(const FontFace&) = delete;
    ~FontFace();

    bool Has(char32_t character) const;
    std::vector<Shaped> Shape(std::span<const std::uint32_t> characters) const;
    Picture Rasterise(std::uint32_t glyph, const Pen& pen);

private:
    hb_font_t* shaper;
    FT_FaceRec_* outlines;
    float sizeSet = 0;
};
