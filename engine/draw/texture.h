#pragma once

#include "engine/core/geometry.h"
#include "engine/core/json/json.h"
#include "engine/core/ref.h"
#include "engine/draw/pixels.h"

#include <functional>
#include <future>
#include <string>

class Pack;

// A picture to draw with. It goes to the graphics card when it is first drawn, so it needs no window before that.
class Texture {
public:
    explicit Texture(Pixels pixels);
    // A white picture, opaque where the shape covers it. It needs a quarter of the memory.
    explicit Texture(Coverage shape);
    // Of a size that is known before it is decoded, on any thread and perhaps more than once.
    Texture(std::string name, std::function<std::optional<Pixels>()> decode, const PixelRect& size);
    Texture(const Texture&) = delete;
    ~Texture();

    // The entry "<name>.png"; none when it is absent. Throws when it is no picture.
    static Ref<Texture> Read(Pack& pack, std::string_view name);
    // "pack:name"
    static Ref<Texture> Resolve(Json source);
    static Ref<Texture> FromPixels(Pixels pixels);
    // A scene has ended. The pictures of packs that were not drawn for some scenes free their memory; drawn again, they
    // are read again.
    static void FreeUndrawn();

    // Whether drawing waits for a picture that is still being decoded, as tests and tools want it and as it does at
    // first. If not, the picture is left out of the frames until it is there. Answers what was so before.
    static bool SetAwaited(bool on);
    // Whether any picture would be left out just now.
    static bool AnyIsLate();
    // Begins to decode it if need be.
    bool IsLate();

    int Width() const { return width; }
    int Height() const { return height; }
    Vec2 Size() const { return {float(width), float(height)}; }

    // Whether the picture repeats outside 0..1, instead of stretching its rim.
    void SetWraps(bool on) { wraps = on; }

    // None of a shape.
    Pixels ReadPixels() const;
    // Another picture, of any size.
    void Replace(Pixels next);
    // Writes over a part of a shape.
    void Write(int x, int y, const Coverage& part);

private:
    friend class Renderer;

    // Brings the card's copy up to date and binds it. `shrunk` asks for the smaller copies too.
    void Bind(bool shrunk);
    void Upload();
    void UploadPixels();
    void UploadShape();
    void FreeCopy();
    void DecodeAhead();
    bool IsBeingDecoded() const;
    Pixels OrTransparent(std::optional<Pixels> decoded) const;

    std::string name;
    int width = 0, height = 0;
    bool wraps = false;

    // A picture from a pack has no pixels of its own. If a window will show it, it is decoded ahead on another thread.
    std::function<std::optional<Pixels>()> decode;
    std::future<std::optional<Pixels>> decoding;
    Pixels pixels;
    Coverage shape; // in place of pixels
    int scenesUndrawn = 0;

    unsigned handle = 0;
    unsigned context = 0;           // the number of the context that `handle` belongs to
    int staleFrom = 0, staleTo = 0; // rows that the card lacks
    bool isAllocated = false, hasSmallerCopies = false, isOpaque = false;
};
