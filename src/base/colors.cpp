/*
 * Writes colours as markup tags, without their alpha, and reads colours from text.
 */
#include "base/colors.h"

std::string BromExtentions::ColorToHexString(Color color)
{
    // The cast drops the fraction: 0.5 becomes 127.5, then 7F.
    const auto byte = [](float share) { return static_cast<int>(Clamp01(share) * 255); };
    return fmt::format("<#{:02X}{:02X}{:02X}>", byte(color.r), byte(color.g), byte(color.b));
}

Color BromExtentions::GetHexarColor(std::string_view text)
{
    return Color::Parse(text).value_or(Color::Clear());
}
