#pragma once

#include "engine/core/json/json_view.h"

#include <optional>
#include <string>
#include <string_view>

// Red, green, blue and opacity from 0 to 1; white by default.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
    static constexpr Color Bytes(int r, int g, int b, int a = 255) { return {r / 255.0f, g / 255.0f, b / 255.0f, a / 255.0f}; }
    static constexpr Color Hex(int rgb) { return Bytes(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255); }
    // "#" with 3, 4, 6 or 8 digits, or a name such as "red" or the palette's "cream"; with an opacity: "night 55%".
    static std::optional<Color> Parse(std::string_view text);
    // The same for code that knows the name. An unknown one throws.
    static Color Named(std::string_view text);
    static inline std::optional<Color> (*findInPalette)(std::string_view name) = nullptr;
    // The text form, a list of three or four numbers, or {r, g, b, a}.
    static Color FromJson(Json in);

    std::string ToHex() const; // "#RRGGBBAA"
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    bool operator==(const Color&) const = default;
    constexpr Color operator+(Color other) const { return {r + other.r, g + other.g, b + other.b, a + other.a}; }
    constexpr Color operator-(Color other) const { return {r - other.r, g - other.g, b - other.b, a - other.a}; }
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a * factor}; }
};
