#include "engine/draw/text/text_layout.h"

#include <algorithm>
#include <limits>

namespace {

// Shares of the font size. They are the same for all faces, so a fallback never moves a line; capitals stand centred.
constexpr float LineHeight = 1.3f;
constexpr float BaselineBelowCentre = 0.365f;

// Text that is given exactly its preferred size must fit, whatever rounding does.
constexpr float Slack = 0.05f;

std::vector<TextLine> LinesAt(const ShapedText& text, const TextStyle& style, float size, float width)
{
    // Markup is off where a player types: there, words must not wander while the text grows.
    return BreakLines(text, style.wrap ? (width + Slack) / size : std::numeric_limits<float>::infinity(), style.markup);
}

// Spacing lies between lines, not above the first.
float HeightAdded(const TextLine& line, bool isFirst, const TextStyle& style, float size)
{
    return line.scale * size * LineHeight * (isFirst ? 1 : style.lineSpacing);
}

Vec2 SizeOf(const std::vector<TextLine>& lines, const ShapedText& text, const TextStyle& style, float size)
{
    Vec2 total{0, 0};
    for (const TextLine& line : lines) {
        total.x = std::max(total.x, text.Width(line.first, line.inkEnd) * size);
        total.y += HeightAdded(line, &line == &lines.front(), style, size);
    }
    return total;
}

bool Fits(const std::vector<TextLine>& lines, const ShapedText& text, const TextStyle& style, float size, Vec2 box)
{
    const Vec2 needed = SizeOf(lines, text, style, size);
    // One line may lose the room above and below its letters.
    const float height = lines.size() == 1 ? needed.y / LineHeight : needed.y;
    return needed.x <= box.x + Slack && height <= box.y + Slack && std::ranges::none_of(lines, &TextLine::splitsWord);
}

// Whole steps keep the glyph atlas small, and neighbouring labels alike.
float ChooseSize(const ShapedText& text, const TextStyle& style, Vec2 box)
{
    float size = style.size;
    const float least = std::max(style.minSize, 1.0f);
    while (style.autoSize && size > least && !Fits(LinesAt(text, style, size, box.x), text, style, size, box))
        size = std::max(size - std::max(1.0f, std::floor(size / 32)), least);
    return size;
}

// Drops the lines below the box, all but the first, and says whether there were any.
bool DropLinesBelow(std::vector<TextLine>& lines, const TextStyle& style, float size, float height)
{
    float used = HeightAdded(lines.front(), /*isFirst=*/true, style, size);
    std::size_t kept = 1;
    while (kept < lines.size() && (used += HeightAdded(lines[kept], /*isFirst=*/false, style, size)) <= height + Slack)
        ++kept;
    const bool losesText = std::any_of(lines.begin() + std::ptrdiff_t(kept), lines.end(),
                                       [](const TextLine& line) { return line.inkEnd > line.first; });
    lines.resize(kept);
    return losesText;
}

void Shorten(TextLine& line, const ShapedText& text, float width)
{
    while (line.inkEnd > line.first && (text.Width(line.first, line.inkEnd) > width || text.characters[line.inkEnd - 1].isBlank))
        --line.inkEnd;
}

void AddGlyphs(TextLayout& layout, const TextLayout::Line& line, const ShapedText& text, const ShapedText& ending)
{
    const float size = layout.fontSize;
    const float start = text.characters[line.first].x;
    const float baseline = line.bottom + line.height / 2 - BaselineBelowCentre * line.scale * size;
    auto glyph = std::ranges::lower_bound(text.glyphs, line.first, {}, &ShapedText::Glyph::character);
    for (; glyph != text.glyphs.end() && glyph->character < line.inkEnd; ++glyph) {
        const Vec2 origin{line.x + (glyph->x - start) * size, baseline + glyph->y * size};
        layout.glyphs.push_back({glyph->face, glyph->id, glyph->character, origin});
    }
    for (const ShapedText::Glyph& dot : ending.glyphs) {
        const Vec2 origin{line.x + (text.Width(line.first, line.inkEnd) + dot.x) * size, baseline};
        layout.glyphs.push_back({dot.face, dot.id, std::max(line.inkEnd - 1, line.first), origin});
    }
}

} // namespace

TextLayout TextLayout::Of(const ShapedText& text, const TextStyle& style, const Font& font, Vec2 box)
{
    TextLayout layout;
    const float size = layout.fontSize = ChooseSize(text, style, box);
    std::vector<TextLine> lines = LinesAt(text, style, size, box.x);
    const bool cuts = style.overflow == TextOverflow::Ellipsis;
    const bool losesLines = cuts && DropLinesBelow(lines, style, size, box.y);

    // The alignments are three rows of three.
    const float towardsRight = float(int(style.align) % 3) / 2;
    const float towardsBottom = float(int(style.align) / 3) / 2;
    const float height = SizeOf(lines, text, style, size).y;
    float y = box.y - (box.y - height) * towardsBottom;
    float widest = 0;
    for (TextLine& line : lines) {
        ShapedText ending;
        if (cuts && ((losesLines && &line == &lines.back()) || text.Width(line.first, line.inkEnd) * size > box.x + Slack)) {
            // Three full stops, since the ellipsis of East Asian faces floats at half height.
            ending = ShapedText::Of(Markup::Plain("..."), font);
            layout.isShortened = true;
            Shorten(line, text, box.x / size - ending.Width(0, ending.Count()));
        }
        const float width = (text.Width(line.first, line.inkEnd) + ending.Width(0, ending.Count())) * size;
        widest = std::max(widest, width);
        y -= HeightAdded(line, &line == &lines.front(), style, size);
        layout.lines.push_back({line, (box.x - width) * towardsRight, y, width, line.scale * size * LineHeight});
        AddGlyphs(layout, layout.lines.back(), text, ending);
    }
    layout.bounds = {(box.x - widest) * towardsRight, y, widest, text.Count() > 0 ? height : 0};
    return layout;
}

Vec2 TextLayout::Measure(const ShapedText& text, const TextStyle& style, float width)
{
    return text.Count() > 0 ? SizeOf(LinesAt(text, style, style.size, width), text, style, style.size) : Vec2{0, 0};
}
