#include "engine/draw/text/shaped_text.h"

#include "engine/draw/text/font_face.h"

#include <linebreak.h>

namespace {

using Break = ShapedText::Break;

bool IsControl(char32_t code)
{
    return code < U' ' || code == U'\x7F' || code == U'\u2028' || code == U'\u2029';
}

bool IsHangul(char32_t code)
{
    return code >= U'\uAC00' && code <= U'\uD7A3';
}

bool IsKatakana(char32_t code)
{
    return code >= U'\u30A1' && code <= U'\u30FC' && code != U'\u30FB';
}

// Small kana and the long vowel mark begin no line, and a katakana word is kept whole unless it is too long for narrow places.
bool SplitsKana(const std::vector<std::uint32_t>& codes, std::size_t index)
{
    constexpr std::ptrdiff_t LongestKept = 8;
    constexpr std::u32string_view Bound = U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶー";
    if (index + 1 == codes.size())
        return false;
    if (Bound.find(codes[index + 1]) != Bound.npos)
        return true;
    const auto next = codes.begin() + std::ptrdiff_t(index) + 1;
    const auto end = std::find_if_not(next, codes.end(), IsKatakana);
    const auto before = std::find_if_not(std::reverse_iterator(next), codes.rend(), IsKatakana).base();
    return end > next && before < next && end - before <= LongestKept;
}

// Accents, joiners and variation selectors stay with the face of the character before them.
bool IsAttached(char32_t code)
{
    return (code >= U'\u0300' && code <= U'\u036F') || (code >= U'\u200B' && code <= U'\u200D') || code == U'\u2060' ||
           (code >= U'\uFE00' && code <= U'\uFE0F');
}

// A short ending stays with its word, as in "sign-in" and "Ouvrez-le".
bool HasShortEnding(const std::vector<std::uint32_t>& codes, std::size_t hyphen)
{
    constexpr std::ptrdiff_t LongestEnding = 4;
    const auto ending = codes.begin() + static_cast<std::ptrdiff_t>(hyphen) + 1;
    return std::find(ending, codes.end(), U' ') - ending <= LongestEnding;
}

// The halves of a flag, and a code that is no character. The library of line breaks ends the program at them.
bool IsUnbreakable(char32_t code)
{
    return (code >= U'\U0001F1E6' && code <= U'\U0001F1FF') || code == U'\uFFFF';
}

void FindBreaks(ShapedText& shaped, const std::vector<std::uint32_t>& codes)
{
    [[maybe_unused]] static const bool isReady = (init_linebreak(), true);
    std::string breaks(codes.size(), LINEBREAK_NOBREAK);
    std::vector<std::uint32_t> breakable = codes;
    std::ranges::replace_if(breakable, IsUnbreakable, U'A');
    set_linebreaks_utf32(breakable.data(), breakable.size(), Font::Language().c_str(), breaks.data());

    for (std::size_t index = 0; index < codes.size(); ++index) {
        const bool isLast = index + 1 == codes.size();
        // Korean has blanks between its words, and reads better when it breaks only there.
        const bool isInKoreanWord = !isLast && IsHangul(codes[index + 1]) && codes[index] != U' ';
        Break& after = shaped.characters[index].breakAfter;
        if (breaks[index] == LINEBREAK_MUSTBREAK && (!isLast || codes[index] == U'\n'))
            after = Break::Forced;
        else if (breaks[index] == LINEBREAK_ALLOWBREAK && !isInKoreanWord && !SplitsKana(codes, index) &&
                 !(codes[index] == U'-' && HasShortEnding(codes, index)))
            after = Break::Allowed;
    }
}

// Null for what is not drawn.
std::vector<FontFace*> ChooseFaces(const std::vector<StyledCharacter>& text, const std::vector<std::uint32_t>& codes,
                                   const Font& font)
{
    std::vector<FontFace*> faces(text.size());
    for (std::size_t index = 0; index < text.size(); ++index) {
        if (index > 0 && IsAttached(codes[index]))
            faces[index] = faces[index - 1];
        else if (!IsControl(codes[index]))
            faces[index] = font.FaceFor(codes[index], text[index].bold);
    }
    return faces;
}

// Shapes characters of one face and size, from `x` on, and gives where they end.
float AddRun(ShapedText& shaped, FontFace* face, std::span<const std::uint32_t> codes, std::size_t first, float x)
{
    constexpr float HighestAccent = 0.5f; // of the font size: no letter needs more, and a pile of accents stays on its line
    const float scale = shaped.characters[first].style.scale;
    std::size_t placed = first;
    for (const FontFace::Shaped& glyph : face ? face->Shape(codes) : std::vector<FontFace::Shaped>()) {
        const std::size_t character = first + glyph.character;
        for (; placed <= character; ++placed)
            shaped.characters[placed].x = x;
        if (!shaped.characters[character].isBlank)
            shaped.glyphs.push_back({face, glyph.glyph, int(character), x + glyph.x * scale,
                                     std::clamp(glyph.y, -HighestAccent, HighestAccent) * scale});
        x += glyph.advance * scale;
    }
    for (; placed < first + codes.size(); ++placed)
        shaped.characters[placed].x = x;
    return x;
}

TextLine MakeLine(const ShapedText& text, int first, int end, bool splitsWord = false)
{
    TextLine line{first, end, end, first < end ? 0.0f : 1.0f, splitsWord};
    while (line.inkEnd > first && text.characters[line.inkEnd - 1].isBlank)
        --line.inkEnd;
    for (int index = first; index < end; ++index)
        line.scale = std::max(line.scale, text.characters[index].style.scale);
    return line;
}

std::vector<TextLine> FillLines(const ShapedText& text, int first, int end, float width)
{
    std::vector<TextLine> lines;
    int lastChance = first; // where the line may end, if that is behind `first`
    for (int index = first; index < end; ++index) {
        const ShapedText::Character& character = text.characters[index];
        while (!character.isBlank && index > first && text.Width(first, index + 1) > width) {
            const bool splitsWord = lastChance <= first;
            lines.push_back(MakeLine(text, first, splitsWord ? index : lastChance, splitsWord));
            first = lines.back().end;
        }
        if (character.breakAfter == Break::Allowed)
            lastChance = index + 1;
    }
    lines.push_back(MakeLine(text, first, end));
    return lines;
}

// Fills the lines, unless that leaves a word or a syllable alone at the end: then all are a little shorter, if that helps.
std::vector<TextLine> ShareLines(const ShapedText& text, int first, int end, float width)
{
    constexpr float LeastShare = 0.5f;
    constexpr float LeastShareOfLast = 0.25f;
    const auto hasLoneWord = [&](const std::vector<TextLine>& lines) {
        return lines.size() > 1 && std::ranges::any_of(lines, [&](const TextLine& line) {
                   const float least = width * (&line == &lines.back() ? LeastShareOfLast : LeastShare);
                   return text.Width(line.first, line.inkEnd) < least;
               });
    };
    std::vector<TextLine> filled = FillLines(text, first, end, width);
    for (float share = 0.95f; share > 0.6f && hasLoneWord(filled); share -= 0.05f) {
        std::vector<TextLine> shorter = FillLines(text, first, end, width * share);
        if (shorter.size() > filled.size() || std::ranges::any_of(shorter, &TextLine::splitsWord))
            break;
        if (!hasLoneWord(shorter))
            return shorter;
    }
    return filled;
}

} // namespace

ShapedText ShapedText::Of(const std::vector<StyledCharacter>& text, const Font& font)
{
    ShapedText shaped;
    if (text.empty())
        return shaped;

    shaped.characters.resize(text.size() + 1);
    std::vector<std::uint32_t> codes(text.size());
    for (std::size_t index = 0; index < text.size(); ++index) {
        const char32_t code = text[index].code == U'\t' ? U' ' : text[index].code;
        codes[index] = code;
        shaped.characters[index] = {.style = text[index], .isBlank = code == U' ' || code == U'\u3000' || IsControl(code)};
    }
    FindBreaks(shaped, codes);

    const std::vector<FontFace*> faces = ChooseFaces(text, codes, font);
    float x = 0;
    for (std::size_t first = 0, end = 0; first < text.size(); first = end) {
        while (end < text.size() && faces[end] == faces[first] && text[end].scale == text[first].scale)
            ++end;
        x = AddRun(shaped, faces[first], std::span(codes).subspan(first, end - first), first, x);
    }
    shaped.characters.back().x = x;
    return shaped;
}

std::vector<TextLine> BreakLines(const ShapedText& text, float width, bool avoidsLoneEnds)
{
    std::vector<TextLine> lines;
    for (int first = 0, end = 0; end <= text.Count(); ++end) {
        if (end < text.Count() && text.characters[end].breakAfter != Break::Forced)
            continue;
        const int next = std::min(end + 1, text.Count());
        std::ranges::copy((avoidsLoneEnds ? ShareLines : FillLines)(text, first, next, width), std::back_inserter(lines));
        first = next;
    }
    return lines;
}
