#pragma once

#include "engine/core/color.h"
#include "engine/core/geometry.h"
#include "engine/draw/affine.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite.h"

#include <array>
#include <optional>
#include <span>

struct Vertex {
    Vec2 position; // screen pixels from the lower left
    Vec2 uv;       // 0..1 from the lower left of the texture
    Rgba color;
};

// The batcher. It collects a frame back to front, merges what needs the same state, and draws it all at End.
// A texture that is none is plain white, a material that is none the plain one.
namespace Painter {

// Without a window a frame is collected all the same, and dropped at End.
void Begin(const Color& background = {0, 0, 0, 1});
void End();

// Four vertices for each quad: lower left, upper left, upper right, lower right.
// The mask of a material is stretched over `whole` (screen pixels), or else over the vertices.
void DrawQuads(std::span<const Vertex> vertices, const Ref<Texture>& texture, const Material* material = nullptr,
               const std::optional<Rect>& whole = std::nullopt);
std::array<Vertex, 4> MakeQuad(const Affine& place, const Rect& rect, const Rect& uv, Rgba color);
// Three vertices for each triangle.
void DrawTriangles(std::span<const Vertex> vertices, const Ref<Texture>& texture, const Material* material = nullptr);

// `place` leads from the units of `rect` to screen pixels.
void DrawTexture(const Affine& place, const Rect& rect, const Ref<Texture>& texture, const Rect& uv, const Color& color,
                 const Material* material = nullptr);
// Stretches the sprite over `rect`; its slices keep their size as far as they fit. None gives a plain rectangle.
// `shown` is the share of `rect` that is drawn, for bars that fill.
void DrawSprite(const Affine& place, const Rect& rect, const Sprite* sprite, const Color& color,
                const Material* material = nullptr, const Rect& shown = {0, 0, 1, 1});

// Until the matching pop, only what lies inside this rectangle of the screen, and inside the outer ones, is drawn.
void PushClip(const Rect& screenRect);
void PopClip();
// False for what the screen and the clips would hide wholly.
bool IsVisible(const Rect& screenRect);

// What is drawn between BeginMask and EndMask is not seen: its opaque part is the shape that cuts all that follows,
// until PopMask. Masks nest.
void BeginMask();
void EndMask();
void PopMask();

// Ends a frame without drawing it, and keeps what it holds. Later frames can show that, outside masks, moved on the screen.
struct Recording;
Ref<const Recording> EndAsRecording();
void DrawRecording(const Ref<const Recording>& recording, const Affine& move, float alpha);

struct Counts {
    int triangles = 0;
    int batches = 0;
};
// Of the frame that ended last.
Counts LastFrame();

} // namespace Painter
