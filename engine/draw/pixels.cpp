/*
 * Reads PNG and JPEG data into pictures of four bytes a pixel, writes pictures out as PNG, and
 * fills and cuts them. Decoding takes the size from the header first, so data of another kind or
 * too large a size is turned away before SDL_image sees it. The surface that comes back must have
 * that same size, and is brought into the byte order of Rgba before it is copied. Decoding and
 * writing both load the codecs first.
 */
#include "engine/draw/pixels.h"

#include <SDL_image.h>

#include <algorithm>
#include <memory>

namespace {

constexpr std::string_view PngSignature = "\x89PNG\r\n\x1a\n";
constexpr std::string_view JpegSignature = "\xFF\xD8\xFF";

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

std::uint8_t ToByte(float share)
{
    // The comparison also sends NaN to 0, and the half rounds: 0.5 gives 127.5 + 0.5 = 128.
    return share > 0 ? std::uint8_t(std::min(share, 1.0f) * 255 + 0.5f) : 0;
}

// 0 behind the end of the data.
std::uint32_t BigEndian(std::string_view data, std::size_t at, std::size_t bytes)
{
    if (at + bytes > data.size())
        return 0;
    std::uint32_t value = 0;
    for (const char byte : data.substr(at, bytes))
        value = value << 8 | std::uint8_t(byte);
    return value;
}

std::optional<PixelRect> CheckedSize(std::uint32_t width, std::uint32_t height)
{
    // Compared while still unsigned, since a huge value could turn negative as an int.
    if (width == 0 || height == 0 || width > Pixels::LargestSide || height > Pixels::LargestSide)
        return std::nullopt;
    return PixelRect{0, 0, int(width), int(height)};
}

// Walks the segments up to the one that begins the frame.
std::optional<PixelRect> MeasureJpeg(std::string_view data)
{
    constexpr std::uint32_t baseline = 0xFFC0;
    constexpr std::uint32_t progressive = 0xFFC2;
    // Starts behind the two bytes of the signature's first marker. A segment's length counts its
    // own two bytes but not the marker, so a length of 16 leads 18 bytes on. Behind the end
    // BigEndian gives 0, which ends the loop.
    for (std::size_t at = 2; BigEndian(data, at, 1) == 0xFF; at += 2 + BigEndian(data, at + 2, 2)) {
        const std::uint32_t marker = BigEndian(data, at, 2);
        if (marker >= baseline && marker <= progressive)
            return CheckedSize(BigEndian(data, at + 7, 2), BigEndian(data, at + 5, 2));
    }
    return std::nullopt;
}

// SDL_image loads its codecs at first use, which two threads must not do at once.
void LoadCodecs()
{
    [[maybe_unused]] static const int loaded = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
}

} // namespace

Rgba Rgba::From(const Color& color)
{
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

Rgba Rgba::Premultiplied() const
{
    return {std::uint8_t((r * a + 127) / 255), std::uint8_t((g * a + 127) / 255), std::uint8_t((b * a + 127) / 255), a};
}

Pixels Pixels::Filled(int width, int height, Rgba color)
{
    return {width, height, std::vector<Rgba>(std::size_t(width) * height, color)};
}

std::optional<PixelRect> Pixels::Measure(std::string_view encoded)
{
    // Eight bytes of signature and eight of chunk length and type come before the width. A header
    // cut short reads as 0, which CheckedSize refuses.
    if (encoded.starts_with(PngSignature))
        return CheckedSize(BigEndian(encoded, 16, 4), BigEndian(encoded, 20, 4));
    if (encoded.starts_with(JpegSignature))
        return MeasureJpeg(encoded);
    return std::nullopt;
}

std::optional<Pixels> Pixels::Decode(std::string_view encoded)
{
    const auto size = Measure(encoded);
    if (!size)
        return std::nullopt;

    LoadCodecs();
    // SDL_TRUE lets SDL_image close the stream, also when loading fails.
    Surface read(IMG_Load_RW(SDL_RWFromConstMem(encoded.data(), int(encoded.size())), SDL_TRUE), SDL_FreeSurface);
    if (!read || read->w != size->width || read->h != size->height)
        return std::nullopt;
    if (read->format->format != SDL_PIXELFORMAT_RGBA32)
        read.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!read)
        return std::nullopt;

    const auto* first = static_cast<const Rgba*>(read->pixels);
    // Copies all rows as one block, which relies on rows without padding between them.
    return Pixels{size->width, size->height, {first, first + size->width * size->height}};
}

Pixels Pixels::Cut(const PixelRect& area) const
{
    Pixels part = Filled(area.width, area.height);
    // Visits only the overlap; the rest stays transparent from Filled. With area.x = -2, column 0
    // of the picture lands in column 2 of the part.
    for (int y = std::max(area.y, 0); y < std::min(area.y + area.height, height); ++y)
        for (int x = std::max(area.x, 0); x < std::min(area.x + area.width, width); ++x)
            part.At(x - area.x, y - area.y) = At(x, y);
    return part;
}

bool Pixels::WritePng(const std::filesystem::path& file) const
{
    LoadCodecs();
    // The surface borrows the pixels instead of copying them, so it must not outlive this picture.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Rgba*>(data.data()), width, height, 32,
                                                             width * int(sizeof(Rgba)), SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    return surface && !data.empty() && IMG_SavePNG(surface.get(), file.c_str()) == 0;
}

Coverage Coverage::Empty(int width, int height)
{
    return {width, height, std::vector<std::uint8_t>(std::size_t(width) * height)};
}
