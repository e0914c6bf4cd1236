#include "engine/draw/texture.h"

#include "engine/core/log.h"
#include "engine/draw/renderer.h"
#include "engine/scene/pack.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <atomic>

namespace {

// Smaller copies than these would mix neighbouring sprites of an atlas.
constexpr int SmallerCopies = 3;
constexpr std::uint8_t Opaque = 255;

bool areAwaited = true;
std::atomic<int> beingDecoded = 0;

// The card's copy is premultiplied, so that filtering leaves no dark fringes.
Pixels Premultiplied(Pixels pixels)
{
    for (Rgba& pixel : pixels.data)
        if (pixel.a != Opaque)
            pixel = pixel.Premultiplied();
    return pixels;
}

std::optional<Pixels> DecodeForCard(std::string_view encoded)
{
    auto decoded = Pixels::Decode(encoded);
    return decoded ? std::optional(Premultiplied(std::move(*decoded))) : std::nullopt;
}

std::future<std::optional<Pixels>> DecodeOnAnotherThread(std::string_view encoded)
{
    ++beingDecoded;
    return std::async(std::launch::async, [encoded] {
        const struct Counted {
            ~Counted() { --beingDecoded; }
        } counted;
        return DecodeForCard(encoded);
    });
}

} // namespace

Texture::Texture(Pixels pixels)
{
    Replace(std::move(pixels));
}

Texture::Texture(std::string name, std::string encoded, const PixelRect& size)
    : name(std::move(name)), width(size.width), height(size.height), encoded(std::move(encoded))
{
    if (Renderer::Context())
        decoding = DecodeOnAnotherThread(this->encoded);
}

Texture::~Texture()
{
    if (handle && context == Renderer::Context())
        glDeleteTextures(1, &handle);
}

Ref<Texture> Texture::Read(Pack& pack, std::string_view name)
{
    auto encoded = pack.Read(fmt::format("{}.png", name));
    if (!encoded)
        return nullptr;
    const auto size = Pixels::Measure(*encoded);
    if (!size)
        throw std::runtime_error("it is no picture, or too large");
    return Ref<Texture>::Make(fmt::format("{}:{}.png", pack.Name(), name), std::move(*encoded), *size);
}

Ref<Texture> Texture::Resolve(Json source)
{
    return ResolveAsset<Texture>(source);
}

Ref<Texture> Texture::FromPixels(Pixels pixels)
{
    return Ref<Texture>::Make(std::move(pixels));
}

void Texture::SetAwaited(bool on)
{
    areAwaited = on;
}

bool Texture::AnyIsLate()
{
    return !areAwaited && beingDecoded > 0;
}

bool Texture::IsLate() const
{
    return !areAwaited && decoding.valid() && decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

Pixels Texture::ReadPixels() const
{
    return encoded.empty() ? pixels : OrTransparent(Pixels::Decode(encoded));
}

void Texture::Replace(Pixels next)
{
    decoding = {};
    encoded.clear();
    isAllocated &= next.width == width && next.height == height;
    width = next.width;
    height = next.height;
    pixels = std::move(next);
    staleFrom = 0;
    staleTo = height;
}

void Texture::Write(int x, int y, const Pixels& part)
{
    if (x < 0 || y < 0 || x + part.width > pixels.width || y + part.height > pixels.height)
        throw std::out_of_range("Texture::Write outside the texture");
    for (int row = 0; row < part.height; ++row)
        std::copy_n(part.data.begin() + row * part.width, part.width, pixels.data.begin() + (y + row) * width + x);
    staleFrom = staleFrom < staleTo ? std::min(staleFrom, y) : y;
    staleTo = std::max(staleTo, y + part.height);
}

Pixels Texture::OrTransparent(std::optional<Pixels> decoded) const
{
    if (decoded)
        return std::move(*decoded);
    Log::Error("{} is broken", name);
    return Pixels::Filled(width, height);
}

void Texture::Bind(bool shrunk)
{
    if (context != Renderer::Context()) {
        context = Renderer::Context();
        isAllocated = false;
        glGenTextures(1, &handle);
    }
    glBindTexture(GL_TEXTURE_2D, handle);
    if (!isAllocated || staleFrom < staleTo)
        Upload();
    if (shrunk && !std::exchange(hasSmallerCopies, true)) {
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, SmallerCopies);
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, shrunk ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wraps ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wraps ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

void Texture::Upload()
{
    if (!std::exchange(isAllocated, true)) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        staleFrom = 0;
        staleTo = height;
        isOpaque = true;
    }

    const Pixels rows = encoded.empty() ? Premultiplied(pixels.Rows(staleFrom, staleTo))
                                        : OrTransparent(decoding.valid() ? decoding.get() : DecodeForCard(encoded));
    isOpaque &= std::ranges::all_of(rows.data, [](Rgba pixel) { return pixel.a == Opaque; });
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, staleFrom, width, rows.height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data.data());
    staleFrom = staleTo = 0;
    hasSmallerCopies = false;
}
