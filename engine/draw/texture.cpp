#include "engine/draw/texture.h"

#include "engine/core/log.h"
#include "engine/draw/renderer.h"
#include "engine/scene/pack.h"
#include "engine/scene/pack_entry.h"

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

template<class Decode> std::future<std::optional<Pixels>> OnAnotherThread(Decode decode)
{
    ++beingDecoded;
    return std::async(std::launch::async, [decode = std::move(decode)] {
        const struct Counted {
            ~Counted() { --beingDecoded; }
        } counted;
        return decode();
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
        decoding = OnAnotherThread([this] { return DecodeForCard(this->encoded); });
}

Texture::~Texture()
{
    if (handle && context == Renderer::Context())
        glDeleteTextures(1, &handle);
}

// Only its beginning is read at once. `encoded` belongs to the other thread until `decoding` is ready.
Ref<Texture> Texture::Read(Pack& pack, std::string_view name)
{
    const std::string file = fmt::format("{}.png", name);
    const auto entry = PackEntry::Find(pack, file);
    if (!entry)
        return nullptr;
    auto size = Pixels::Measure(entry->Beginning());
    if (!size) {
        // A JPEG may begin with long notes.
        const auto whole = pack.Read(file);
        if (!whole)
            return nullptr;
        size = Pixels::Measure(*whole);
    }
    if (!size)
        throw std::runtime_error("it is no picture, or too large");

    auto texture = Ref<Texture>::Make(Pixels());
    texture->name = fmt::format("{}:{}", pack.Name(), file);
    texture->width = size->width;
    texture->height = size->height;
    texture->encoded = entry->Beginning();
    const auto decode = [read = texture.Get(), entry = *entry] {
        if (auto whole = entry.Read())
            read->encoded = std::move(*whole);
        return DecodeForCard(read->encoded);
    };
    texture->decoding = Renderer::Context() ? OnAnotherThread(decode) : std::async(std::launch::deferred, decode);
    return texture;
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
    return !areAwaited && decoding.valid() && decoding.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}

Pixels Texture::ReadPixels() const
{
    if (decoding.valid())
        decoding.wait();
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

    const auto decode = [this] { return decoding.valid() ? decoding.get() : DecodeForCard(encoded); };
    const bool isPacked = decoding.valid() || !encoded.empty();
    const Pixels rows = isPacked ? OrTransparent(decode()) : Premultiplied(pixels.Rows(staleFrom, staleTo));
    isOpaque &= std::ranges::all_of(rows.data, [](Rgba pixel) { return pixel.a == Opaque; });
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, staleFrom, width, rows.height, GL_RGBA, GL_UNSIGNED_BYTE, rows.data.data());
    staleFrom = staleTo = 0;
    hasSmallerCopies = false;
}
