/*
 * Turns numbers, dates and texts into display text under a form. FormatList walks the format once
 * and passes each placeholder to FormatNumber, whose Printer picks the way by the argument's type.
 * Decimal forms turn a number into a Decimal, PictureOf spells letter forms out as a picture, and
 * Picture rounds the digits and lays them out. Hexadecimal forms, plain whole numbers, texts and
 * dates skip these steps. Korean particles are chosen by the text already put out, so the output
 * must be built from left to right.
 */
#include "engine/core/format.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <algorithm>
#include <cmath>
#include <fmt/core.h>

namespace {

constexpr int FloatDigits = 7;
constexpr int DoubleDigits = 15;
// A letter followed by a larger number is no longer read as a precision; the form is then taken as
// a picture.
constexpr int MostPrecision = 99;

// A number as decimal digits, so that rounding sees what a person would write: 0.digits x 10^point.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;

    // The sign is cut from the text instead of negating the number, so the least 64-bit value
    // works too. 120 becomes digits "120" with point 3.
    static Decimal Of(std::int64_t number)
    {
        const auto digits = std::to_string(number).substr(number < 0);
        return {number < 0, digits, static_cast<int>(digits.size())};
    }

    static Decimal Of(double number, int significant)
    {
        // Scientific notation has one digit before the point and Decimal has none, so the exponent
        // grows by one: 1234.5 with 7 digits is 1.234500e+03, giving "1234500" with point 4.
        const auto text = fmt::format("{:.{}e}", std::abs(number), significant - 1);
        const auto mark = text.find('e');
        return {number < 0, text[0] + text.substr(2, mark - 2), *ParseInt(text.substr(mark + 1)) + 1};
    }

    // No digits at all also count as zero, which lets Print pass an empty Decimal for it.
    bool IsZero() const { return digits.find_first_not_of('0') == digits.npos; }
    // Places outside the stored digits read as zero, so callers may run past both ends: point -2
    // has two zeros before the first digit.
    char DigitAt(int place) const { return place >= 0 && place < std::ssize(digits) ? digits[place] : '0'; }

    Decimal Rounded(int decimals) const
    {
        auto rounded = *this;
        // The index of the first digit to drop. It is negative when the number is too small to
        // matter, and beyond the digits when there is nothing to cut.
        int place = point + decimals;
        rounded.digits.resize(std::clamp<std::ptrdiff_t>(place, 0, std::ssize(digits)));
        if (DigitAt(place) < '5')
            return rounded;
        // Carries leftwards through nines. 0.995 to two decimals keeps "99", turns both to zero
        // and runs off the front, so a 1 is put there and the point moves: "100" with point 1, or
        // 1.00.
        while (--place >= 0 && rounded.digits[place] == '9')
            rounded.digits[place] = '0';
        if (place >= 0)
            ++rounded.digits[place];
        else
            rounded = {negative, '1' + rounded.digits, point + 1};
        return rounded;
    }

    // Leading zeros are dropped before padding, so zero with no least digits gives an empty text.
    std::string Whole(std::size_t leastDigits) const
    {
        std::string text;
        for (int place = 0; place < point; ++place)
            if (!text.empty() || DigitAt(place) != '0')
                text += DigitAt(place);
        return std::string(leastDigits - std::min(leastDigits, text.size()), '0') + text;
    }

    std::string Fraction(std::size_t leastDigits, int mostDigits) const
    {
        std::string text;
        for (int place = point; place < point + mostDigits; ++place)
            text += DigitAt(place);
        // Trailing zeros go, but not below the least digits. For all zeros the search gives npos,
        // and adding one wraps it to 0.
        text.resize(std::max(leastDigits, text.find_last_not_of('0') + 1));
        return text;
    }
};

// One section of a picture such as "+#,##0.0#%".
struct Picture {
    explicit Picture(std::string_view form)
    {
        // The digit part runs from the first of 0, # or point to the first character that can't
        // belong to it. In "+#,##0.0#%" that is "#,##0.0#", with "+" before it and "%" behind. The
        // min calls turn a failed search into the end of the text.
        const auto first = std::min(form.size(), form.find_first_of("0#."));
        const auto end = std::min(form.size(), form.find_first_not_of("0#.,", first));
        const auto body = form.substr(first, end - first);
        const auto whole = body.substr(0, body.find('.'));
        const auto fraction = body.substr(std::min(body.size(), whole.size() + 1));
        // From the first 0 on, each place is obligatory, even a #, while commas don't count:
        // "0,000" asks for four digits.
        const auto padding = whole.substr(std::min(whole.size(), whole.find('0')));
        prefix = Replace(form.substr(0, first), "\\", "");
        suffix = Replace(form.substr(end), "\\", "");
        hasDigits = !body.empty();
        isGrouped = whole.find(',') != whole.npos;
        // An escaped percent sign is printed without scaling: 5 gives 500% with "0%", but 5% with
        // "0\%".
        isPercent = Replace(form, "\\%", "").find('%') != std::string::npos;
        leastWhole = padding.size() - std::ranges::count(padding, ',');
        leastFraction = fraction.rfind('0') + 1;
        mostFraction = static_cast<int>(fraction.size());
    }

    Decimal Round(Decimal number) const
    {
        // Moving the point multiplies by 100 without binary error, and must come before rounding:
        // 0.125 with "0%" becomes 12.5 and then 13.
        number.point += isPercent ? 2 : 0;
        return number.Rounded(mostFraction);
    }

    std::string Print(const Decimal& number, bool withSign) const
    {
        // Without digit places the whole section has landed in the prefix, so it is printed as
        // plain words.
        if (!hasDigits)
            return prefix;
        const auto rounded = Round(number);
        auto whole = rounded.Whole(leastWhole);
        // Goes from the right so that earlier insertions don't shift later places: 1234567 gets
        // commas at 4 and then 1. The index is signed because it ends at or below zero.
        for (auto place = std::ssize(whole) - 3; isGrouped && place > 0; place -= 3)
            whole.insert(place, 1, ',');
        const auto fraction = rounded.Fraction(leastFraction, mostFraction);
        const auto* sign = withSign && rounded.negative && !rounded.IsZero() ? "-" : "";
        return sign + prefix + whole + (fraction.empty() ? "" : ".") + fraction + suffix;
    }

    std::string prefix;
    std::string suffix;
    bool hasDigits;
    bool isGrouped;
    bool isPercent;
    std::size_t leastWhole;
    std::size_t leastFraction;
    int mostFraction;
};

// The picture that a letter with a precision stands for; any other form is one already.
std::string PictureOf(std::string_view form, const Decimal& number)
{
    // One optional place for each digit behind the point, so large and small values are written
    // out without an exponent. 1234.5 as a float has 7 digits and point 4, hence "0.###".
    if (form.empty())
        return "0." + std::string(std::max<std::ptrdiff_t>(0, std::ssize(number.digits) - number.point), '#');
    const auto precision = ParseInt(form.substr(1));
    // A rest that is no precision marks a picture. "000" may pass here as a precision of 0, but
    // its first character then leads to the default case.
    if (form.size() > 1 && (!precision || *precision < 0 || *precision > MostPrecision))
        return std::string(form);
    // With precision 0 a bare point remains; Picture finds no fraction behind it and prints no
    // point.
    const auto decimals = "." + std::string(precision.value_or(2), '0');
    switch (std::toupper(static_cast<unsigned char>(form[0]))) {
    case 'D': return std::string(std::max(1, precision.value_or(1)), '0');
    case 'N': return "#,##0" + decimals;
    case 'F': return "0" + decimals;
    case 'P': return "#,##0" + decimals + " %";
    default: return std::string(form);
    }
}

std::string Print(const Decimal& number, std::string_view form)
{
    const auto sections = Split(PictureOf(form, number), ';');
    // An empty second section counts as absent, so the first one serves with a minus.
    const bool bySecond = number.negative && sections.size() > 1 && !sections[1].empty();
    const Picture picture(sections[bySecond]);
    // Zero is judged after rounding: -0.4 with "0;(0)" prints 0 and not (0). A third section, if
    // given, takes over here.
    if (picture.Round(number).IsZero())
        return Picture(sections[sections.size() > 2 ? 2 : 0]).Print({}, false);
    // The second section brings its own sign, so -5 with "+#;-#" gets no further minus.
    return picture.Print(number, !bySecond);
}

// The visitor for FormatArg's variant: it needs an overload for each alternative. It holds only a
// view of the form, which must outlive the call.
struct Printer {
    std::string operator()(std::int64_t number) const
    {
        if (!form.starts_with('X') && !form.starts_with('x'))
            return form.empty() ? std::to_string(number) : Print(Decimal::Of(number), form);
        // A number that Saturate32 leaves unchanged is cut to 32 bits, so that a small negative
        // one takes eight digits instead of sixteen.
        const auto bits = number == Saturate32(number) ? static_cast<std::uint32_t>(number) : static_cast<std::uint64_t>(number);
        const auto text = fmt::format("{:0{}x}", bits, std::clamp(ParseInt(form.substr(1)).value_or(1), 1, MostPrecision));
        return form.starts_with('X') ? ToUpper(text) : text;
    }
    // Widening 0.1f to double exposes digits such as 0.10000000149; asking for 7 digits hides them
    // again.
    std::string operator()(float number) const { return Real(number, FloatDigits); }
    std::string operator()(double number) const { return Real(number, DoubleDigits); }
    std::string operator()(const std::string& text) const { return text; }
    std::string operator()(DateTime date) const { return form.empty() ? date.ToString() : date.ToString(form); }

    std::string Real(double number, int significant) const
    {
        // These have no decimal digits to work on, so the form is ignored.
        if (!std::isfinite(number))
            return std::isnan(number) ? "NaN" : number < 0 ? "-Infinity" : "Infinity";
        return Print(Decimal::Of(number, significant), form);
    }

    std::string_view form;
};

// How a word ends when it is read in Korean.
enum class LastSound { Unknown, Vowel, R, Consonant };

LastSound LastSoundOf(std::string_view text)
{
    using enum LastSound;
    // Indexed by digit, after its Korean name: 1 is read 일 and ends in R, 3 is 삼 and ends in a
    // consonant.
    constexpr LastSound OfDigits[] = {Consonant, R, Vowel, Consonant, Vowel, Vowel, Consonant, R, R, Vowel};
    constexpr char32_t FirstSyllable = U'가', LastSyllable = U'힣', EndsOfSyllables = 28, EndR = 8;
    char32_t last = 0;
    // TakeCodePoint shortens the text, which ends the loop. A closing quote is passed over so that
    // the quoted word itself decides; an empty text leaves 0 and so Unknown.
    while (!text.empty())
        if (const char32_t next = TakeCodePoint(text); next != U'’')
            last = next;
    if (last >= U'0' && last <= U'9')
        return OfDigits[last - U'0'];
    if (last < FirstSyllable || last > LastSyllable)
        return Unknown;
    // Unicode orders the syllables in runs of 28 by final sound, the first without any. 물 lies
    // 3900 behind 가, and 3900 % 28 is 8, so it ends in R.
    const char32_t end = (last - FirstSyllable) % EndsOfSyllables;
    return end == 0 ? Vowel : end == EndR ? R : Consonant;
}

// A Korean particle depends on the sound before it. Texts give both of its forms, as in "{0}을(를)".
struct Particle {
    std::string_view After(std::string_view text) const
    {
        switch (LastSoundOf(text)) {
        case LastSound::Vowel: return afterVowel;
        case LastSound::R: return afterR;
        case LastSound::Consonant: return afterConsonant;
        default: return bothForms;
        }
    }

    std::string_view bothForms;
    std::string_view afterVowel;
    std::string_view afterR;
    std::string_view afterConsonant;
};
// The column for R matters for the last row: there it goes with the vowels, in the others with the
// consonants.
constexpr Particle Particles[] = {{"을(를)", "를", "을", "을"}, {"이(가)", "가", "이", "이"}, {"(으)로", "로", "로", "으로"}};

const Particle* ParticleAt(std::string_view text)
{
    const auto found = std::ranges::find_if(Particles, [text](const auto& one) { return text.starts_with(one.bothForms); });
    return found == std::end(Particles) ? nullptr : found;
}

} // namespace

std::string FormatNumber(const FormatArg& value, std::string_view form)
{
    return std::visit(Printer{form}, value.value);
}

std::string FormatList(std::string_view format, std::span<const FormatArg> arguments)
{
    std::string text;
    for (std::size_t at = 0; at < format.size(); ++at) {
        // The particle follows what has been put out, inserted arguments included: "{0}을(를)" with
        // 책 gives 책을. The step is one short because the loop adds one.
        if (const auto* particle = ParticleAt(format.substr(at))) {
            text += particle->After(text);
            at += particle->bothForms.size() - 1;
            continue;
        }
        const char c = format[at];
        const bool isBrace = c == '{' || c == '}';
        // Of a doubled brace one is printed and the second skipped.
        if (!isBrace || (at + 1 < format.size() && format[at + 1] == c)) {
            text += c;
            at += isBrace;
            continue;
        }
        const auto close = format.find('}', at);
        if (c == '}' || close == format.npos)
            return std::string(format);
        const auto place = format.substr(at + 1, close - at - 1);
        // Without a colon this is the length of the place, which leaves the form empty.
        const auto colon = std::min(place.size(), place.find(':'));
        const auto index = ParseInt(place.substr(0, colon));
        if (!index || *index < 0)
            return std::string(format);
        if (*index < std::ssize(arguments))
            text += FormatNumber(arguments[*index], place.substr(std::min(place.size(), colon + 1)));
        at = close;
    }
    return text;
}
