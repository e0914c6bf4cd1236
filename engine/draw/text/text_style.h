#pragma once

#include "engine/core/enum.h"
#include "engine/draw/text/font.h"

ENUM(TextAlign, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

// What becomes of text that does not fit its box.
ENUM(TextOverflow, Overflow, Ellipsis)

// All that decides where the letters of a text stand.
struct TextStyle {
    Ref<Font> font{}; // none: the default one
    float size = 20;
    bool autoSize = false; // shrinks from `size` down to `minSize` until the text fits
    float minSize = 12;
    TextAlign align = TextAlign::Center;
    bool wrap = true;
    TextOverflow overflow = TextOverflow::Overflow;
    bool markup = true;
    float lineSpacing = 1; // a factor; at 1 a line is 1.3 times the size high

    bool operator==(const TextStyle&) const = default;
};
