#pragma once

#include "engine/core/color.h"

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>
#include <vector>

// A colour in four bytes, alpha straight.
struct Rgba {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;

    static Rgba From(const Color& color);
    Rgba Premultiplied() const;
    bool operator==(const Rgba&) const = default;
};

// A rectangle of whole pixels, from the top left of a picture.
struct PixelRect {
    int x = 0, y = 0, width = 0, height = 0;

    bool operator==(const PixelRect&) const = default;
};

// A picture in memory, top row first.
struct Pixels {
    static constexpr int LargestSide = 8192;

    int width = 0, height = 0;
    std::vector<Rgba> data;

    static Pixels Filled(int width, int height, Rgba color = {});
    // From PNG or JPEG data; none when it is neither, broken or too large. Safe on any thread.
    static std::optional<Pixels> Decode(std::string_view encoded);
    // The size that the header of PNG or JPEG data states, without decoding the rest.
    static std::optional<PixelRect> Measure(std::string_view encoded);

    Rgba& At(int x, int y) { return data[std::size_t(y) * width + x]; }
    Rgba At(int x, int y) const { return data[std::size_t(y) * width + x]; }
    // What lies outside the picture is transparent.
    Pixels Cut(const PixelRect& area) const;
    bool WritePng(const std::filesystem::path& file) const;
};

// A shape in memory, top row first: how much of each pixel it covers. It can be drawn in any colour.
struct Coverage {
    int width = 0, height = 0;
    std::vector<std::uint8_t> data;

    static Coverage Empty(int width, int height);
};
