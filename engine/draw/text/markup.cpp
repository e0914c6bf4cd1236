/*
 * Turns text with tags into a flat list of characters that each carry their full style. Reader
 * eats the text from the front: Next first applies the tags that stand there, then hands out one
 * character with the style now in force. Colours and sizes are stacks and bold and italic are
 * depths, so nested tags return to what was around them. Parsing, counting and cutting all go
 * through Reader and so agree on what is a character.
 */
#include "engine/draw/text/markup.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <algorithm>

namespace {

// A word joiner behind the bracket: it begins no tag, and the joiner is not counted or shown.
constexpr std::string_view EscapedBracket = "<\u2060";
// In bytes, with both brackets. It also bounds the search for '>' after a lone '<'.
constexpr std::size_t LongestTag = 32;
constexpr float SmallestScale = 0.05f;
constexpr float LargestScale = 20;

// The value of "name=value", without quotes.
std::optional<std::string_view> ValueOf(std::string_view tag, std::string_view prefix)
{
    if (!tag.starts_with(prefix))
        return std::nullopt;
    const std::string_view value = tag.substr(prefix.size());
    return value.size() >= 2 && value.front() == '"' && value.back() == '"' ? value.substr(1, value.size() - 2) : value;
}

// The result is a factor of the label's size. At size 24, "36" gives 1.5, "+12" gives 12/24 + 1 =
// 1.5, "-12" gives 0.5 and "150%" gives 1.5. With a sign, a percentage is added to the whole, so
// "+50%" is 1.5 as well.
std::optional<float> ParseScale(std::string_view value, float size)
{
    const bool isPercent = value.ends_with('%');
    const bool isRelative = value.starts_with('+') || value.starts_with('-');
    const auto number = ParseFloat(value.substr(0, value.size() - (isPercent ? 1 : 0)));
    if (!number || !std::isfinite(*number))
        return std::nullopt;
    return std::clamp(*number / (isPercent ? 100 : size) + (isRelative ? 1 : 0), SmallestScale, LargestScale);
}

// Hands out the characters of a text one by one, with the tags before them applied.
class Reader {
public:
    Reader(std::string_view text, float size, bool readsTags) : rest(text), size(size), readsTags(readsTags) {}

    std::optional<StyledCharacter> Next()
    {
        // Several tags may stand in a row. Those at the very end are consumed too, though no
        // character follows them.
        while (readsTags && TakeTag()) {
        }
        if (rest.empty())
            return std::nullopt;

        // The code is already right for an escaped bracket; other characters replace it below.
        // Escapes are resolved even when tags are not read.
        StyledCharacter character{.code = U'<', .scale = scales.back(), .bold = boldDepth > 0, .italic = italicDepth > 0};
        if (!colors.empty())
            character.color = colors.back();
        if (rest.starts_with(EscapedBracket))
            rest.remove_prefix(EscapedBracket.size());
        else
            character.code = TakeCodePoint(rest);
        return character;
    }

    std::vector<StyledCharacter> All()
    {
        std::vector<StyledCharacter> characters;
        while (const auto character = Next())
            characters.push_back(*character);
        return characters;
    }

    std::size_t BytesLeft() const { return rest.size(); }

private:
    // When this gives false, neither `rest` nor the style has changed, so the '<' comes out as an
    // ordinary character.
    bool TakeTag()
    {
        if (!rest.starts_with('<'))
            return false;
        const std::size_t end = rest.substr(0, LongestTag).find('>');
        if (end == rest.npos)
            return false;
        const std::string_view tag = rest.substr(1, end - 1);
        if (!(tag.starts_with('/') ? Close(tag.substr(1)) : Open(tag)))
            return false;
        rest.remove_prefix(end + 1);
        return true;
    }

    bool Open(std::string_view tag)
    {
        if (tag == "b" || tag == "i") {
            ++(tag == "b" ? boldDepth : italicDepth);
            return true;
        }
        if (const auto value = ValueOf(tag, "size=")) {
            const auto scale = ParseScale(*value, size);
            if (scale)
                scales.push_back(*scale);
            // A value that can't be read makes the whole tag plain text.
            return scale.has_value();
        }
        // The short form has six or eight digits, so that "<#123>" can stand in a text.
        const bool isShortForm = tag.starts_with('#') && (tag.size() == 7 || tag.size() == 9);
        const auto color = Color::Parse(isShortForm ? tag : ValueOf(tag, "color=").value_or(""));
        if (color)
            colors.push_back(Rgba::From(*color));
        return color.has_value();
    }

    // Closing what isn't open does nothing.
    bool Close(std::string_view tag)
    {
        if (tag == "b")
            boldDepth = std::max(boldDepth - 1, 0);
        else if (tag == "i")
            italicDepth = std::max(italicDepth - 1, 0);
        else if (tag == "size" && scales.size() > 1)
            scales.pop_back();
        else if (tag == "color" && !colors.empty())
            colors.pop_back();
        // A known closing tag is swallowed even when nothing was open.
        return tag == "b" || tag == "i" || tag == "size" || tag == "color";
    }

    // A view into the caller's text, which must outlive the reader. It is always a tail of that
    // text, which FirstCharacters relies on.
    std::string_view rest;
    float size;
    bool readsTags;
    std::vector<Rgba> colors;
    // The first entry is the label's own size and is never popped, so back() is always valid.
    std::vector<float> scales{1};
    int boldDepth = 0, italicDepth = 0;
};

} // namespace

namespace Markup {

std::vector<StyledCharacter> Parse(std::string_view text, float size)
{
    return Reader(text, size, true).All();
}

std::vector<StyledCharacter> Plain(std::string_view text)
{
    return Reader(text, 1, false).All();
}

std::string Escape(std::string_view text)
{
    return Replace(text, "<", EscapedBracket);
}

int CountCharacters(std::string_view text)
{
    // The size changes only the scales, not which tags are accepted, so any will do for counting.
    return int(Parse(text, 1).size());
}

// Stops right behind the last counted character, so tags after it are left out: one character of
// "<b>ab</b>" gives "<b>a". A count beyond the end gives the whole text, and zero or less gives
// none.
std::string FirstCharacters(std::string_view text, int count)
{
    Reader reader(text, 1, true);
    while (count > 0 && reader.Next())
        --count;
    return std::string(text.substr(0, text.size() - reader.BytesLeft()));
}

} // namespace Markup
