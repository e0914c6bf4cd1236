/*
 * Reads colours from text and JSON and prints them as hex digits. Parse splits a text at its first
 * space into a colour and an opacity; the colour goes to ParseDigits after a "#" and otherwise to
 * ParseName. Parse answers bad text with none, while Named and FromJson build on it and throw.
 */
#include "engine/core/color.h"

#include "engine/core/geometry.h"
#include "engine/core/json/json.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <charconv>
#include <fmt/core.h>

namespace {

// Names must be in lower case, as ParseName lowers the text before it compares. The values have no
// opacity, which is why "clear" is handled apart.
constexpr std::pair<std::string_view, int> NamedColors[] = {
    {"red", 0xFF0000},   {"green", 0x008000},  {"blue", 0x0000FF},   {"white", 0xFFFFFF},    {"black", 0x000000},
    {"grey", 0x808080},  {"gray", 0x808080},   {"silver", 0xC0C0C0}, {"yellow", 0xFFFF00},   {"orange", 0xFFA500},
    {"cyan", 0x00FFFF},  {"aqua", 0x00FFFF},   {"teal", 0x008080},   {"magenta", 0xFF00FF},  {"fuchsia", 0xFF00FF},
    {"lime", 0x00FF00},  {"olive", 0x808000},  {"navy", 0x000080},   {"darkblue", 0x0000A0}, {"lightblue", 0xADD8E6},
    {"brown", 0xA52A2A}, {"maroon", 0x800000}, {"purple", 0x800080},
};

// The defaults stand for channels left out, so a list of three numbers is opaque.
struct Channels {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    FIELDS(r, g, b, a)
};

std::optional<Color> ParseDigits(std::string_view digits)
{
    if (digits.size() != 3 && digits.size() != 4 && digits.size() != 6 && digits.size() != 8)
        return std::nullopt;
    const std::size_t width = digits.size() > 4 ? 2 : 1;
    // Starting at 255 keeps a text without opacity digits opaque.
    unsigned bytes[] = {255, 255, 255, 255};
    for (std::size_t i = 0; i < digits.size() / width; ++i) {
        const char* first = digits.data() + i * width;
        // from_chars stops quietly at a strange character, so "1g" is caught only by where it
        // stopped.
        if (std::from_chars(first, first + width, bytes[i], 16).ptr != first + width)
            return std::nullopt;
        // Doubles a single digit: "#f80" becomes FF, 88, 00.
        bytes[i] *= width == 1 ? 0x11 : 1;
    }
    return Color::Bytes(int(bytes[0]), int(bytes[1]), int(bytes[2]), int(bytes[3]));
}

std::optional<Color> ParseName(std::string_view name)
{
    const auto wanted = ToLower(name);
    if (wanted == "clear")
        return Color::Clear();
    for (const auto& [known, rgb] : NamedColors)
        if (known == wanted)
            return Color::Hex(rgb);
    // The palette comes last and can't replace a built-in name. It gets the name as written, not
    // lowered.
    return Color::findInPalette && !name.empty() ? Color::findInPalette(name) : std::nullopt;
}

} // namespace

std::optional<Color> Color::Parse(std::string_view text)
{
    const auto name = text.substr(0, text.find(' '));
    const auto color = name.starts_with('#') ? ParseDigits(name.substr(1)) : ParseName(name);
    if (!color || name == text)
        return color;
    const auto opacity = text.substr(name.size() + 1);
    // A missing percent sign or a bad number becomes -1, which the range check then refuses.
    // "night 55%" gives the palette's colour an opacity of 0.55, in place of its own.
    const float percent = opacity.ends_with('%') ? ParseFloat(opacity.substr(0, opacity.size() - 1)).value_or(-1) : -1;
    return percent >= 0 && percent <= 100 ? std::optional(color->WithAlpha(percent / 100)) : std::nullopt;
}

Color Color::Named(std::string_view text)
{
    if (const auto color = Parse(text))
        return *color;
    throw std::invalid_argument(fmt::format("there is no colour \"{}\"", text));
}

Color Color::FromJson(Json in)
{
    if (!in.IsText()) {
        const auto channels = ::FromJson<Channels>(in);
        return {channels.r, channels.g, channels.b, channels.a};
    }
    const auto color = Parse(in.AsText());
    if (!color)
        throw JsonError(in.Print() + " is not a colour");
    return *color;
}

std::string Color::ToHex() const
{
    // Clamping keeps each channel to two digits: 1.5 prints as FF, and 0.5 rounds to 80.
    const auto byte = [](float channel) { return std::lround(Clamp01(channel) * 255); };
    return fmt::format("#{:02X}{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b), byte(a));
}
