/*
 * Holds a picture in main memory, or a function that decodes it, and brings it to the graphics
 * card when it is bound. Binding looks at the context, the allocation and the range of stale rows
 * to decide whether to upload. Pictures from packs are decoded ahead through a future and listed
 * in a set, so that those not drawn for a while can give up their copy and be decoded again later.
 */
#include "engine/draw/texture.h"

#include "engine/core/log.h"
#include "engine/draw/renderer.h"
#include "engine/scene/pack.h"
#include "engine/scene/pack_entry.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <atomic>
#include <set>

namespace {

// Smaller copies than these would mix neighbouring sprites of an atlas.
constexpr int SmallerCopies = 2;
constexpr std::uint8_t Opaque = 255;

// A picture drawn in one scene is at 1 when that scene ends and at 2 after the next, which frees
// it unless it was drawn there.
constexpr int ScenesKept = 1;

bool areAwaited = true;
std::atomic<int> beingDecoded = 0;

// Counts a picture until its decoding has ended, or could not begin.
struct Decoding {
    Decoding() { ++beingDecoded; }
    Decoding(const Decoding&) = delete;
    ~Decoding() { --beingDecoded; }
};

// The card's copy is premultiplied, so that filtering leaves no dark fringes.
Pixels Premultiplied(Pixels pixels)
{
    for (Rgba& pixel : pixels.data)
        if (pixel.a != Opaque)
            pixel = pixel.Premultiplied();
    return pixels;
}

// Those that come from packs.
std::set<Texture*>& PackedPictures()
{
    // Never deleted, so that textures destroyed as the program ends can still take themselves out.
    static auto& pictures = *new std::set<Texture*>;
    return pictures;
}

} // namespace

Texture::Texture(Pixels pixels)
{
    Replace(std::move(pixels));
}

Texture::Texture(Coverage shape) : width(shape.width), height(shape.height), shape(std::move(shape)) {}

Texture::Texture(std::string name, std::function<std::optional<Pixels>()> decode, const PixelRect& size)
    : name(std::move(name)), width(size.width), height(size.height), decode(std::move(decode))
{
    PackedPictures().insert(this);
    if (Renderer::Context())
        DecodeAhead();
}

Texture::~Texture()
{
    PackedPictures().erase(this);
    FreeCopy();
}

void Texture::FreeCopy()
{
    // In another context the same number could belong to a different texture, so there it is
    // forgotten and not deleted.
    if (handle && context == Renderer::Context())
        glDeleteTextures(1, &handle);
    handle = context = 0;
    isAllocated = false;
}

// Only its beginning is read at once.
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

    // Keeps its own copy of the entry, as it runs later and perhaps on another thread.
    const auto decode = [entry = *entry] {
        const auto whole = entry.Read();
        return whole ? Pixels::Decode(*whole) : std::nullopt;
    };
    return Ref<Texture>::Make(fmt::format("{}:{}", pack.Name(), file), decode, *size);
}

Ref<Texture> Texture::Resolve(Json source)
{
    return ResolveAsset<Texture>(source);
}

Ref<Texture> Texture::FromPixels(Pixels pixels)
{
    return Ref<Texture>::Make(std::move(pixels));
}

void Texture::FreeUndrawn()
{
    for (Texture* picture : PackedPictures())
        if (++picture->scenesUndrawn > ScenesKept && !picture->IsBeingDecoded()) {
            picture->decoding = {};
            picture->FreeCopy();
        }
}

bool Texture::SetAwaited(bool on)
{
    return std::exchange(areAwaited, on);
}

bool Texture::AnyIsLate()
{
    return !areAwaited && beingDecoded > 0;
}

bool Texture::IsBeingDecoded() const
{
    return decoding.valid() && decoding.wait_for(std::chrono::seconds(0)) == std::future_status::timeout;
}

bool Texture::IsLate()
{
    if (areAwaited || !decode)
        return false;
    // FreeCopy sets the context to 0, so a freed picture is decoded anew from here.
    if (!decoding.valid() && context != Renderer::Context())
        DecodeAhead();
    return IsBeingDecoded();
}

// When the system refuses a thread, the picture is decoded as it is drawn.
void Texture::DecodeAhead()
try {
    // The thread gets its own copy of the function and doesn't touch the texture. The count rises
    // before the thread starts, and falls again if none can be had.
    decoding = std::async(std::launch::async, [decode = decode, counted = std::make_unique<Decoding>()]() mutable {
        // Moved into a local, so that the count falls when the decoding ends and not when the
        // future is dropped.
        const auto untilDecoded = std::move(counted);
        auto decoded = decode();
        return decoded ? std::optional(Premultiplied(std::move(*decoded))) : std::nullopt;
    });
} catch (const std::system_error& error) {
    Log::WarningOnce(fmt::format("pictures can't be decoded ahead: {}", error.what()));
}

Pixels Texture::ReadPixels() const
{
    return decode ? OrTransparent(decode()) : pixels;
}

void Texture::Replace(Pixels next)
{
    PackedPictures().erase(this);
    decoding = {};
    decode = nullptr;
    // Compared before the size is overwritten: storage of the same size is used again.
    isAllocated &= next.width == width && next.height == height;
    width = next.width;
    height = next.height;
    pixels = std::move(next);
    // A shape's copy has one channel, and a swizzle that would spoil colours, so it can't be used
    // again.
    if (!std::exchange(shape, {}).data.empty())
        FreeCopy();
    staleFrom = 0;
    staleTo = height;
}

void Texture::Write(int x, int y, const Coverage& part)
{
    if (x < 0 || y < 0 || x + part.width > shape.width || y + part.height > shape.height)
        throw std::out_of_range("Texture::Write outside the shape");
    for (int row = 0; row < part.height; ++row)
        std::copy_n(part.data.begin() + row * part.width, part.width, shape.data.begin() + (y + row) * width + x);
    // The range grows to cover both writes: rows 10 to 14 and then 30 to 32 give 10 to 32. An
    // empty range starts at `y`, as its 0 would pull in the rows above.
    staleFrom = staleFrom < staleTo ? std::min(staleFrom, y) : y;
    staleTo = std::max(staleTo, y + part.height);
}

Pixels Texture::OrTransparent(std::optional<Pixels> decoded) const
{
    if (decoded)
        return std::move(*decoded);
    Log::Error("{} is broken", name);
    // Has the size that was announced, which the upload relies on.
    return Pixels::Filled(width, height);
}

void Texture::Bind(bool shrunk)
{
    scenesUndrawn = 0;
    if (context != Renderer::Context()) {
        context = Renderer::Context();
        isAllocated = false;
        glGenTextures(1, &handle);
    }
    glBindTexture(GL_TEXTURE_2D, handle);
    if (!isAllocated || staleFrom < staleTo)
        Upload();
    // Upload clears the flag, since new pixels make the smaller copies outdated.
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
    shape.data.empty() ? UploadPixels() : UploadShape();
    isAllocated = true;
    hasSmallerCopies = false;
    staleFrom = staleTo = 0;
}

void Texture::UploadPixels()
{
    // Pixels from the future are premultiplied already, the others are not. Taking them empties
    // the future, so a later upload decodes again.
    const Pixels all = decoding.valid() ? OrTransparent(decoding.get()) : Premultiplied(ReadPixels());
    isOpaque = std::ranges::all_of(all.data, [](Rgba pixel) { return pixel.a == Opaque; });
    if (!isAllocated)
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, all.data.data());
}

void Texture::UploadShape()
{
    if (!isAllocated) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, width, height, 0, GL_RED, GL_UNSIGNED_BYTE, nullptr);
        // All four channels read the stored one, so a coverage of 128 becomes premultiplied white
        // at about half strength.
        for (const GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
        staleFrom = 0;
        staleTo = height;
    }
    // Rows are packed without gaps; at the default alignment of 4, a row of 5 bytes would be taken
    // for 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, staleFrom, width, staleTo - staleFrom, GL_RED, GL_UNSIGNED_BYTE,
                    shape.data.data() + std::size_t(staleFrom) * width);
}
