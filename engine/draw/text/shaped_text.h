#pragma once

#include "engine/draw/text/font.h"
#include "engine/draw/text/markup.h"

#include <vector>

// A text as glyphs, before it has a size or lines. Lengths are shares of the font size.
struct ShapedText {
    enum class Break : std::uint8_t { Never, Allowed, Forced };

    struct Character {
        StyledCharacter style;
        float x = 0; // on one endless line
        Break breakAfter = Break::Never;
        bool isBlank = false;
    };

    struct Glyph {
        FontFace* face;
        std::uint32_t id;
        int character;
        float x, y; // on the same line
    };

    std::vector<Character> characters{Character{}}; // one more than the text has, which marks its end
    std::vector<Glyph> glyphs;                      // in the order of their characters

    static ShapedText Of(const std::vector<StyledCharacter>& text, const Font& font);

    int Count() const { return int(characters.size()) - 1; }
    float Width(int first, int end) const { return characters[end].x - characters[first].x; }
};

// The characters from `first` up to `end`; those from `inkEnd` on are not drawn.
struct TextLine {
    int first = 0, inkEnd = 0, end = 0;
    float scale = 1; // of its largest character
    bool splitsWord = false;
};

// Fills each line up to `width`, or shares the words so that none ends a paragraph alone. A word that is longer than a line is
// split. There is always a line.
std::vector<TextLine> BreakLines(const ShapedText& text, float width, bool avoidsLoneEnds);
