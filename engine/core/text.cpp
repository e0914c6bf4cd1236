/*
 * Reads and writes UTF-8 one character at a time. TakeCodePoint cuts a character off the front of
 * a view, AppendCodePoint adds one to the end of a string, and the changes of case, width and
 * encoding are loops of the two. Broken input is therefore dealt with in those two, and the loops
 * simply go on. Trim, Split and Replace work on bytes instead. Trim and Utf16Prefix answer views
 * into the text they were given, which must outlive them.
 */
#include "engine/core/text.h"

#include <bit>

namespace {

constexpr char32_t Replacement = 0xFFFD;
constexpr char32_t FirstHigh = 0xD800;
constexpr char32_t FirstLow = 0xDC00;
constexpr char32_t PastLow = 0xE000;
constexpr char32_t FirstPaired = 0x10000;
constexpr char32_t LastCharacter = 0x10FFFF;

// Runs of capitals whose small letters lie at a fixed distance.
struct CaseRun {
    char32_t first;
    char32_t last;
    char32_t distance;
};
// The runs leave out × and ÷, which lie 32 apart like a pair of letters but have no case.
constexpr CaseRun CaseRuns[] = {{U'A', U'Z', 32}, {U'À', U'Ö', 32}, {U'Ø', U'Þ', 32}, {U'Œ', U'Œ', 1},   {U'Α', U'Ρ', 32},
                                {U'Σ', U'Ω', 32}, {U'Ѐ', U'Џ', 80}, {U'А', U'Я', 32}, {U'Ａ', U'Ｚ', 32}};

bool IsSurrogate(char32_t c)
{
    return c >= FirstHigh && c < PastLow;
}
std::size_t UnitsOf(char32_t c)
{
    return c < FirstPaired ? 1 : 2;
}

std::string ChangeCase(std::string_view text, bool toLower)
{
    std::string changed;
    changed.reserve(text.size());
    while (!text.empty()) {
        auto c = TakeCodePoint(text);
        for (const auto& run : CaseRuns) {
            // Going up, a character below the distance wraps round to a huge number and matches no
            // run. 'a' gives 97 - 32 = 65, which lies in A to Z.
            const auto capital = toLower ? c : c - run.distance;
            if (capital >= run.first && capital <= run.last) {
                c = toLower ? c + run.distance : capital;
                break;
            }
        }
        AppendCodePoint(changed, c);
    }
    return changed;
}

} // namespace

char32_t TakeCodePoint(std::string_view& text)
{
    constexpr char32_t leastOfLength[] = {0, 0, 0x80, 0x800, FirstPaired};
    const auto lead = static_cast<unsigned char>(text.front());
    const auto length = std::countl_one(lead);
    text.remove_prefix(1);
    if (length == 0)
        return lead;
    if (length == 1 || length > 4)
        return Replacement;

    char32_t c = lead & (0x7F >> length);
    for (int i = 1; i < length; ++i) {
        // The byte that breaks the character stays in the text and starts the next one, so a cut
        // character swallows nothing after it.
        if (text.empty() || (text.front() & 0xC0) != 0x80)
            return Replacement;
        // The euro sign, E2 82 AC, grows from 2 to 0x82 to 0x20AC.
        c = c << 6 | (text.front() & 0x3F);
        text.remove_prefix(1);
    }
    // Longer spellings than needed are refused: C0 80 gives 0, but two bytes begin at 0x80.
    return c < leastOfLength[length] || c > LastCharacter || IsSurrogate(c) ? Replacement : c;
}

void AppendCodePoint(std::string& text, char32_t c)
{
    if (c > LastCharacter || IsSurrogate(c))
        c = Replacement;
    const int following = c < 0x80 ? 0 : c < 0x800 ? 1 : c < FirstPaired ? 2 : 3;
    constexpr char32_t leads[] = {0, 0xC0, 0xE0, 0xF0};
    text += static_cast<char>(leads[following] | c >> 6 * following);
    for (int i = following - 1; i >= 0; --i)
        text += static_cast<char>(0x80 | (c >> 6 * i & 0x3F));
}

std::string ToPlainWidth(std::string_view text)
{
    std::string plain;
    while (!text.empty()) {
        const char32_t c = TakeCodePoint(text);
        AppendCodePoint(plain, c >= U'！' && c <= U'～' ? c - U'！' + U'!' : c);
    }
    return plain;
}

std::u16string ToUtf16(std::string_view text)
{
    std::u16string units;
    while (!text.empty()) {
        const auto c = TakeCodePoint(text);
        if (c >= FirstPaired)
            units += static_cast<char16_t>(FirstHigh + ((c - FirstPaired) >> 10));
        // 0x1F600 becomes D83D DE00. The low half needs no subtraction, as the last ten bits of
        // 0x10000 are 0.
        units += static_cast<char16_t>(c >= FirstPaired ? FirstLow + (c & 0x3FF) : c);
    }
    return units;
}

std::string ToUtf8(std::u16string_view units)
{
    std::string text;
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t c = units[i];
        // A half without its partner goes on as it is, and AppendCodePoint replaces it.
        if (c >= FirstHigh && c < FirstLow && i + 1 < units.size() && units[i + 1] >= FirstLow && units[i + 1] < PastLow)
            c = FirstPaired + ((c - FirstHigh) << 10) + (units[++i] - FirstLow);
        AppendCodePoint(text, c);
    }
    return text;
}

std::size_t Utf16Length(std::string_view text)
{
    std::size_t length = 0;
    while (!text.empty())
        length += UnitsOf(TakeCodePoint(text));
    return length;
}

std::string_view Utf16Prefix(std::string_view text, std::size_t units)
{
    std::size_t length = 0;
    for (auto rest = text; !rest.empty();) {
        const auto before = text.size() - rest.size();
        length += UnitsOf(TakeCodePoint(rest));
        if (length > units)
            return text.substr(0, before);
    }
    return text;
}

std::string ToLower(std::string_view text)
{
    return ChangeCase(text, true);
}
std::string ToUpper(std::string_view text)
{
    return ChangeCase(text, false);
}

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view blanks = " \t\n\v\f\r";
    constexpr std::string_view wideBlank = "\u3000"; // what the space bar gives in Japanese
    // Both kinds of blank may alternate, so this goes on until a round finds no wide one at either
    // end.
    for (;;) {
        const auto first = text.find_first_not_of(blanks);
        text = first == text.npos ? text.substr(0, 0) : text.substr(first, text.find_last_not_of(blanks) - first + 1);
        if (text.starts_with(wideBlank))
            text.remove_prefix(wideBlank.size());
        else if (text.ends_with(wideBlank))
            text.remove_suffix(wideBlank.size());
        else
            return text;
    }
}

std::vector<std::string> Split(std::string_view text, char separator)
{
    std::vector<std::string> pieces;
    for (auto end = text.find(separator); end != text.npos; end = text.find(separator)) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    // What follows the last separator, even if empty: "a," gives two pieces and an empty text
    // gives one.
    pieces.emplace_back(text);
    return pieces;
}

std::string Replace(std::string_view text, std::string_view from, std::string_view to)
{
    std::string replaced;
    // The search goes on behind each match, so what was put in is not searched again. An empty
    // `from` would match without end.
    for (auto at = text.find(from); at != text.npos && !from.empty(); at = text.find(from)) {
        replaced.append(text.substr(0, at)).append(to);
        text.remove_prefix(at + from.size());
    }
    return replaced.append(text);
}
