/*
 * Keeps a text with the two stages derived from it, shaped glyphs and a layout, and turns them
 * into quads. The setters drop a stage when a value really changes; queries and drawing rebuild
 * what is missing, shaping before layout. Drawing sends the glyphs through a writer once per coat,
 * from the shadow up to the letters. The writer gathers quads while they share an atlas page, so
 * it has to be flushed at the end.
 */
#include "engine/draw/text/text_block.h"

#include "engine/draw/painter.h"
#include "engine/draw/text/glyph_atlas.h"
#include "engine/draw/text/text_layout.h"
#include "engine/platform/window.h"

#include <algorithm>
#include <limits>

namespace {

// Letters that would be larger are rasterised at this many pixels and stretched.
constexpr float LargestGlyph = 400;
// Beyond this size a fraction of a pixel no longer shows in the spacing.
constexpr float LargestShiftedGlyph = 48;
constexpr float SmallestSize = 1;
constexpr float LargestSize = 2000;

std::int64_t workCount = 0;

// One of the three coats of a text: shadow, outline, letters.
struct Coat {
    Color color;
    float outline = 0;
    Vec2 offset{0, 0};
    bool takesMarkup = false;
};

// Puts glyphs on the screen: exactly on its pixels where it can, and else turned and stretched.
class GlyphWriter {
public:
    GlyphWriter(const Affine& place, float rasterScale, bool isOnPixels, const Material* material, const Rect& whole)
        : place(place), rasterScale(rasterScale), isOnPixels(isOnPixels), material(material), whole(whole)
    {
    }

    void Write(const TextLayout::Glyph& glyph, float size, bool italic, const Coat& coat, Rgba color)
    {
        // A letter of size 100 at a scale of 6 would need 600 pixels. It is rasterised at a scale
        // of 4 instead, and the transform below stretches it by the remaining 1.5.
        const float scale = std::min(rasterScale, LargestGlyph / size);
        FontFace::Pen pen{.size = size * scale, .outline = coat.outline * scale, .italic = italic};
        const Vec2 offset = place.ApplyToVector(coat.offset);
        const Vec2 origin = place.Apply(glyph.origin);
        Affine toScreen{place.ApplyToVector({1 / scale, 0}), place.ApplyToVector({0, 1 / scale}), origin + offset};
        if (isOnPixels && scale == rasterScale) {
            const float steps = pen.size > LargestShiftedGlyph ? 1 : GlyphAtlas::StepsPerPixel;
            // With four steps, 10.3 becomes 10.25: a shift of 0.25 at pixel 10. Few distinct
            // shifts mean few copies in the atlas. The floor comes after the rounding, so 10.9
            // becomes 11 without a shift.
            const float x = std::round(origin.x * steps) / steps;
            pen.shift = x - std::floor(x);
            // The offset is rounded by itself, so that a coat has the same shift as the letters
            // and lies whole pixels away from them.
            toScreen = {.origin = {std::floor(x) + std::round(offset.x), std::round(origin.y) + std::round(offset.y)}};
        }
        Add(GlyphAtlas::Find(*glyph.face, glyph.id, pen), toScreen, color);
    }

    void Flush()
    {
        Painter::DrawQuads(std::span(vertices).first(count), page, material, whole);
        count = 0;
    }

private:
    void Add(const GlyphAtlas::Glyph& glyph, const Affine& toScreen, Rgba color)
    {
        if (!glyph.page)
            return;
        // What was gathered has to be drawn before the page is replaced, as a batch has one
        // texture.
        if (glyph.page != page || count == vertices.size()) {
            Flush();
            page = glyph.page;
        }
        for (const Vertex& corner : Painter::MakeQuad(toScreen, glyph.box, glyph.uv, color))
            vertices[count++] = corner;
    }

    Affine place;
    float rasterScale;
    bool isOnPixels;
    const Material* material;
    Rect whole; // the text on the screen, for a mask
    Ref<Texture> page;
    std::array<Vertex, 32 * 4> vertices;
    std::size_t count = 0;
};

// With a margin, for outlines and for letters that reach out of their line.
Rect ScreenBounds(const TextLayout& layout, const Affine& place, float margin)
{
    const Rect& bounds = layout.bounds;
    const Vec2 centre = place.Apply({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
    // The box around a turned rectangle: 100 by 20 with its right at (0, 1) and its up at (-1, 0)
    // gets a width of 20 and a height of 100. Half of the margin goes to each side.
    const float width = std::abs(place.right.x) * bounds.width + std::abs(place.up.x) * bounds.height + margin;
    const float height = std::abs(place.right.y) * bounds.width + std::abs(place.up.y) * bounds.height + margin;
    return {centre.x - width / 2, centre.y - height / 2, width, height};
}

bool IsOnScreen(const TextLayout& layout, const Affine& place, float scale)
{
    return Painter::IsVisible(ScreenBounds(layout, place, layout.fontSize * scale));
}

// A text that grows or shrinks would fill the atlas with a new size in every frame. It gets the next of a few sizes
// around the one that it will probably rest at.
float CoarseScale(float scale)
{
    const Vec2 screen = Window::Size();
    const float resting = std::min(screen.x / Window::ReferenceWidth, screen.y / Window::ReferenceHeight);
    // Steps are powers of two times the resting scale. The 0.25 lets letters be stretched by up to
    // about 1.19 before the next step: at a resting scale of 1, 1.1 gives 1 and 1.3 gives 2.
    return resting * std::exp2(std::ceil(std::log2(scale / resting) - 0.25f));
}

// The coats below the letters fade faster than these, so that they don't darken letters that are half gone.
Color Faded(Color coat, float alpha)
{
    coat.a *= alpha * alpha;
    return coat;
}

} // namespace

// The const queries fill this too. While `shaped` is empty, the layout and the preferred sizes may
// be left from an earlier text, so they may be read only after Shaped() has run.
struct TextBlock::State {
    std::string text;
    TextStyle style;
    Vec2 box{0, 0};

    std::string language; // that it was shaped for
    Ref<Font> font;
    std::optional<ShapedText> shaped;
    std::optional<TextLayout> layout;
    std::optional<float> preferredWidth;
    std::optional<Vec2> preferredHeight; // the width asked for, and the answer
    float drawnScale = 0;

    const ShapedText& Shaped();
    const TextLayout& Layout();
    void ForgetLayout();
    void DrawCoat(GlyphWriter& writer, const Coat& coat, int visibleCharacters) const;
};

const ShapedText& TextBlock::State::Shaped()
{
    if (shaped && language == Font::Language())
        return *shaped;
    ++workCount;
    // The text and style setters drop just the shaped text; what was derived from it goes here,
    // also after a change of language.
    ForgetLayout();
    language = Font::Language();
    font = style.font ? style.font : Font::Default();
    return shaped.emplace(ShapedText::Of(style.markup ? Markup::Parse(text, style.size) : Markup::Plain(text), *font));
}

const TextLayout& TextBlock::State::Layout()
{
    // Comes before the test, since it may throw the layout away.
    const ShapedText& glyphs = Shaped();
    if (!layout) {
        ++workCount;
        layout = TextLayout::Of(glyphs, style, *font, box);
    }
    return *layout;
}

void TextBlock::State::ForgetLayout()
{
    layout.reset();
    preferredWidth.reset();
    preferredHeight.reset();
}

// Reads the shaped text and the layout as they are, so Layout() must have run since the last
// change.
void TextBlock::State::DrawCoat(GlyphWriter& writer, const Coat& coat, int visibleCharacters) const
{
    const Rgba own = Rgba::From(coat.color);
    if (own.a == 0)
        return;
    for (const TextLayout::Glyph& glyph : layout->glyphs) {
        // Glyphs are in the order of their characters, with the dots of an ellipsis counted as the
        // last one kept, so nothing visible follows. A negative number shows all.
        if (visibleCharacters >= 0 && glyph.character >= visibleCharacters)
            break;
        const StyledCharacter& character = shaped->characters[glyph.character].style;
        Rgba color = coat.takesMarkup ? character.color.value_or(own) : own;
        // The markup's alpha counts in every coat, so a faded word has a faded shadow: 128 on a
        // coat of 128 gives 64.
        if (character.color)
            color.a = std::uint8_t(character.color->a * own.a / 255);
        writer.Write(glyph, layout->fontSize * character.scale, character.italic, coat, color);
    }
}

TextBlock::TextBlock() : state(std::make_unique<State>()) {}

TextBlock::~TextBlock() = default;

void TextBlock::SetText(std::string_view text)
{
    if (state->text == text)
        return;
    state->text = text;
    state->shaped.reset();
}

void TextBlock::SetStyle(const TextStyle& style)
{
    TextStyle next = style;
    // Limited before the comparison, so that a size of 3000 set in every frame equals the stored
    // 2000. NaN fails the test and becomes the smallest size.
    next.size = style.size > SmallestSize ? std::min(style.size, LargestSize) : SmallestSize;
    if (state->style == next)
        return;
    state->style = std::move(next);
    state->shaped.reset();
}

void TextBlock::SetBox(Vec2 size)
{
    // Shaping and the preferred sizes don't depend on the box and stay.
    if (std::exchange(state->box, size) != size)
        state->layout.reset();
}

float TextBlock::PreferredWidth() const
{
    const ShapedText& shaped = state->Shaped();
    if (!state->preferredWidth)
        state->preferredWidth = TextLayout::Measure(shaped, state->style, std::numeric_limits<float>::infinity()).x;
    return *state->preferredWidth;
}

float TextBlock::PreferredHeight(float width) const
{
    const ShapedText& shaped = state->Shaped();
    if (!state->preferredHeight || state->preferredHeight->x != width)
        state->preferredHeight = Vec2{width, TextLayout::Measure(shaped, state->style, width).y};
    return state->preferredHeight->y;
}

Vec2 TextBlock::RenderedSize() const
{
    const Rect& bounds = state->Layout().bounds;
    return {bounds.width, bounds.height};
}

float TextBlock::RenderedFontSize() const
{
    return state->Layout().fontSize;
}

int TextBlock::LineCount() const
{
    return CharacterCount() > 0 ? int(state->Layout().lines.size()) : 0;
}

int TextBlock::CharacterCount() const
{
    return state->Shaped().Count();
}

const TextLayout& TextBlock::Layout() const
{
    return state->Layout();
}

Rect TextBlock::Caret(int character) const
{
    const TextLayout& layout = state->Layout();
    const auto behind = std::ranges::upper_bound(layout.lines, std::max(character, 0), {}, &TextLine::first);
    const TextLayout::Line& line = *std::prev(behind);
    const float x = state->shaped->Width(line.first, std::clamp(character, line.first, line.end)) * layout.fontSize;
    return {line.x + x, line.bottom, 0, line.height};
}

int TextBlock::CharacterAt(Vec2 point) const
{
    const TextLayout& layout = state->Layout();
    const auto lastLine = std::prev(layout.lines.end());
    // Lines run downwards. The last is left out of the search, so that it also takes the points
    // below the text.
    const auto line = std::find_if(layout.lines.begin(), lastLine, [&](const auto& above) { return above.bottom <= point.y; });

    // The caret behind a line's last character already stands in the next line.
    const int last = line == lastLine ? line->end : line->end - 1;
    const float x = (point.x - line->x) / layout.fontSize;
    const ShapedText& shaped = *state->shaped;
    int character = line->first;
    // Steps on while the point is past a character's middle. With widths of 0.5, an x of 0.7
    // passes 0.25 but not 0.75, which gives 1.
    while (character < last && x > shaped.Width(line->first, character) + shaped.Width(character, character + 1) / 2)
        ++character;
    return character;
}

void TextBlock::Draw(const Affine& place, const Color& color, const Material* material, int visibleCharacters) const
{
    const float scale = std::max(std::hypot(place.right.x, place.right.y), std::hypot(place.up.x, place.up.y));
    // Zero, infinite and NaN scales end here, before anything divides by them. The last test may
    // have to lay out the text and so comes after the cheap ones; DrawCoat relies on that layout.
    if (state->text.empty() || color.a <= 0 || !std::isnormal(scale) || !IsOnScreen(state->Layout(), place, scale))
        return;

    const float scaleBefore = std::exchange(state->drawnScale, scale);
    // The first draw counts as steady. After a change, the exact scale returns with the second
    // draw at the same scale; a block drawn at two scales in turn stays coarse.
    const bool isSteady = scaleBefore == 0 || std::abs(scale - scaleBefore) < scale * 1e-5f;
    // Placing letters on whole pixels would lose a turn, a mirroring or an uneven stretch.
    const bool isEven = place.IsUpright() && place.right.x > 0 && std::abs(place.right.x - place.up.y) < scale * 1e-3f;
    const bool hasCoats = material && material->shader == Shader::Text;
    const Rect whole = ScreenBounds(state->Layout(), place, 0);
    GlyphWriter writer(place, isSteady ? scale : CoarseScale(scale), isSteady && isEven, material, whole);
    if (hasCoats) {
        const float outline = material->outlineWidth;
        // The outlined letters cast the shadow, so it takes the outline's width.
        state->DrawCoat(writer, {Faded(material->shadowColor, color.a), outline, {material->shadowX, material->shadowY}},
                        visibleCharacters);
        if (outline > 0)
            state->DrawCoat(writer, {Faded(material->outlineColor, color.a), outline}, visibleCharacters);
    }
    state->DrawCoat(writer, {.color = hasCoats ? color * material->faceColor : color, .takesMarkup = true}, visibleCharacters);
    // The writer doesn't flush when it is destroyed; without this, the last glyphs would be
    // missing.
    writer.Flush();
}

std::int64_t TextBlock::WorkCount()
{
    return workCount;
}
