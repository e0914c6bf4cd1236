#pragma once

#include "engine/draw/text/text_block.h"
#include "engine/ui/graphics/graphic.h"

// A text in a rectangle. Its material gives outline and shadow.
class Label : public Graphic {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string_view value);

    const Ref<Font>& GetFont() const { return font; }
    void SetFont(Ref<Font> value);
    void SetFontSize(float size);
    // Shrinks the text, down to its least size, until it fits.
    void SetAutoSize(bool on) { autoSize = on; }
    void SetAlign(TextAlign value) { align = value; }
    void SetWrap(bool on);
    void SetMarkup(bool on);
    bool HasMarkup() const { return markup; }

    // Characters are those that markup leaves.
    int CharacterCount() const { return Block().CharacterCount(); }
    int VisibleCharacters() const { return visibleCharacters; }
    // TextBlock::AllCharacters shows all.
    void SetVisibleCharacters(int count) { visibleCharacters = count; }

    // All are valid right after a change.
    float PreferredWidth() const override;
    float PreferredHeight() const override;
    Vec2 RenderedSize() const { return Block().RenderedSize(); }
    int LineCount() const { return Block().LineCount(); }
    const TextBlock& Block() const;

    // For input fields: the text is cut to the rectangle, and slides so that the caret stays in it.
    struct Editing {
        std::optional<int> caret{}; // before this character
        int composed = 0;           // so many characters before the caret are underlined
        bool isCaretLit = true;
    };
    void SetEditing(const Editing& value) { editing = value; }
    // The caret nearest to a point of the screen.
    int CharacterAt(Vec2 screenPoint) const;

    void Draw(const DrawContext& context) override;

private:
    void SlideToCaret(Vec2 box);
    void DrawCaret(const Affine& place, const Color& tint) const;

    std::string text;
    Ref<Font> font;
    float fontSize = 20;
    bool autoSize = false;
    float minFontSize = 12;
    TextAlign align = TextAlign::Center;
    bool wrap = true;
    TextOverflow overflow = TextOverflow::Overflow;
    bool markup = true;
    float lineSpacing = 1;
    FIELDS_OF(Graphic, text, font, fontSize, autoSize, minFontSize, align, wrap, overflow, markup, lineSpacing)

    int visibleCharacters = TextBlock::AllCharacters;
    std::optional<Editing> editing;
    Vec2 slide{0, 0};
    mutable TextBlock block;
};
