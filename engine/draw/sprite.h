#pragma once

#include "engine/core/color.h"
#include "engine/core/geometry.h"
#include "engine/draw/texture.h"

#include <string>

// The rims of a sprite that keep their size when it is stretched, in pixels of its texture.
struct Slice {
    float left = 0, top = 0, right = 0, bottom = 0;

    bool operator==(const Slice&) const = default;
};

// A named part of a texture.
struct Sprite {
    std::string name{};
    Ref<Texture> texture{};
    PixelRect area{};
    Slice slice{};
    float density = 1;      // pixels for each unit of the interface
    Vec2 pivot{0.5f, 0.5f}; // as a share of the size, from the lower left
    bool isHollow = false;  // nothing is painted between the slices, so that part need not be drawn
    // Those of the nine parts between the slices that are `flatColor` all over: a bit each, row by row from the lower left.
    std::uint16_t flatParts = 0;
    Color flatColor{};

    // The whole of the picture "<name>.png", or with "<atlas>/<sprite>" a sprite of an atlas.
    static Ref<Sprite> Read(Pack& pack, std::string_view name);
    // "pack:picture" or "pack:atlas/sprite"
    static Ref<Sprite> Resolve(Json source);
    // The whole texture; none for none.
    static Ref<Sprite> FromTexture(Ref<Texture> texture, std::string name = {});

    // Its own size in units of the interface.
    Vec2 Size() const { return {float(area.width) / density, float(area.height) / density}; }
    bool IsSliced() const { return slice != Slice{}; }
    // Its place in the texture, as Vertex::uv counts.
    Rect Uv() const;
    // A new texture with only this sprite's pixels.
    Ref<Texture> ToTexture() const;
};
