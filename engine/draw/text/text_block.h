#pragma once

#include "engine/core/color.h"
#include "engine/core/geometry.h"
#include "engine/draw/affine.h"
#include "engine/draw/material.h"
#include "engine/draw/text/text_style.h"

#include <memory>
#include <string>

struct TextLayout;

// A text set in a box. Every answer is up to date; shaping and line breaking happen only after a real change, so the
// setters may be called in every frame. Places are units from the lower left of the box. Characters are the code points
// that markup leaves.
class TextBlock {
public:
    static constexpr int AllCharacters = -1;

    TextBlock();
    TextBlock(const TextBlock&) = delete;
    ~TextBlock();

    void SetText(std::string_view text);
    void SetStyle(const TextStyle& style);
    void SetBox(Vec2 size);

    // At the style's full size: the width without wrapping, and the height when wrapped to a width.
    float PreferredWidth() const;
    float PreferredHeight(float width) const;
    // What the text takes up in its box, and at which size.
    Vec2 RenderedSize() const;
    float RenderedFontSize() const;
    int LineCount() const;
    int CharacterCount() const;
    const TextLayout& Layout() const;

    // The caret before a character (CharacterCount: behind the last): no width, and as high as its line.
    Rect Caret(int character) const;
    // The caret nearest to a point.
    int CharacterAt(Vec2 point) const;

    // Hands the text to the painter; `place` leads from the box to screen pixels.
    void Draw(const Affine& place, const Color& color, const Material* material = nullptr,
              int visibleCharacters = AllCharacters) const;

    // How often any text has been shaped or broken into lines: a still screen adds nothing.
    static std::int64_t WorkCount();

private:
    struct State;
    std::unique_ptr<State> state;
};
