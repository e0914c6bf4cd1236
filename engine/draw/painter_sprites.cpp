#include "engine/draw/painter.h"

#include <algorithm>
#include <array>

namespace {

// Some of the nine parts of a sliced sprite: a bit each, row by row from the lower left.
using Parts = unsigned;
constexpr Parts AllParts = 0b111'111'111;
constexpr Parts MiddlePart = 0b000'010'000;

// Flat parts are drawn without the texture, at a third of the cost. Below so many square units that isn't worth a batch.
constexpr float LeastFlatArea = 64 * 64;

// Where the three strips of a sliced sprite begin and end along one axis: in the rectangle, and in the texture.
struct Cuts {
    std::array<float, 4> place;
    std::array<float, 4> uv;
};

struct Span {
    float from, length;
};

struct Rims {
    float before, after;
};

// `rims` are shares of the sprite's `ownLength`. Where they don't fit they shrink alike.
Cuts Cut(Span place, Span uv, Rims rims, float ownLength)
{
    // At its own length the strips would only be put together again.
    if (place.length == ownLength)
        rims = {};
    const float both = (rims.before + rims.after) * ownLength;
    const float unit = both > 0 ? ownLength * std::clamp(place.length / both, 0.0f, 1.0f) : 0;
    const float end = place.from + place.length;
    const float uvEnd = uv.from + uv.length;
    return {{place.from, place.from + rims.before * unit, end - rims.after * unit, end},
            {uv.from, uv.from + rims.before * uv.length, uvEnd - rims.after * uv.length, uvEnd}};
}

// Moves the cuts onto whole pixels of the screen, where edges are crisp.
void Snap(Cuts& cuts, float scale, float origin)
{
    if (scale == 0)
        return;
    for (float& place : cuts.place)
        place = (std::floor(place * scale + origin + 0.5f) - origin) / scale;
}

// Whether each pixel of the screen shows a whole number of the sprite's.
bool FitsPixels(const Sprite& sprite, const Affine& place, const Rect& rect)
{
    const float ratio = float(sprite.area.width) / std::abs(rect.width * place.right.x);
    return ratio > 0.5f && std::abs(ratio - std::round(ratio)) < 0.001f;
}

// Leaves only a share of the whole length, without stretching what remains.
void Keep(Cuts& cuts, Span share)
{
    if (share.from <= 0 && share.from + share.length >= 1)
        return;
    const Cuts whole = cuts;
    const float length = whole.place[3] - whole.place[0];
    const float from = whole.place[0] + length * share.from;
    const float to = from + length * share.length;
    const auto uvAt = [&](float place, std::size_t strip) {
        const float stripLength = whole.place[strip + 1] - whole.place[strip];
        return std::lerp(whole.uv[strip], whole.uv[strip + 1], (place - whole.place[strip]) / stripLength);
    };
    for (std::size_t strip = 0; strip < 3; ++strip) {
        if (whole.place[strip] < from && from < whole.place[strip + 1])
            cuts.uv[strip] = uvAt(from, strip);
        if (whole.place[strip] < to && to < whole.place[strip + 1])
            cuts.uv[strip + 1] = uvAt(to, strip);
    }
    for (float& place : cuts.place)
        place = std::min(std::max(place, from), to);
}

void DrawGrid(const Affine& place, const Cuts& across, const Cuts& up, const Ref<Texture>& texture, const Color& color,
              const Material* material, Parts parts)
{
    const Rgba tint = Rgba::From(color);
    const auto corner = [&](std::size_t x, std::size_t y) {
        return Vertex{place.Apply({across.place[x], up.place[y]}), {across.uv[x], up.uv[y]}, tint};
    };

    std::array<Vertex, 9 * 4> vertices;
    std::size_t count = 0;
    for (std::size_t y = 0; y < 3; ++y) {
        for (std::size_t x = 0; x < 3; ++x) {
            const bool hasArea = across.place[x] < across.place[x + 1] && up.place[y] < up.place[y + 1];
            if (!hasArea || !(parts >> (3 * y + x) & 1))
                continue;
            vertices[count++] = corner(x, y);
            vertices[count++] = corner(x, y + 1);
            vertices[count++] = corner(x + 1, y + 1);
            vertices[count++] = corner(x + 1, y);
        }
    }
    Painter::DrawQuads(std::span(vertices).first(count), texture, material);
}

} // namespace

namespace Painter {

std::array<Vertex, 4> MakeQuad(const Affine& place, const Rect& rect, const Rect& uv, Rgba color)
{
    const auto corner = [&](float x, float y) {
        return Vertex{
            place.Apply({rect.x + rect.width * x, rect.y + rect.height * y}), {uv.x + uv.width * x, uv.y + uv.height * y}, color};
    };
    return {corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)};
}

void DrawTexture(const Affine& place, const Rect& rect, const Ref<Texture>& texture, const Rect& uv, const Color& color,
                 const Material* material)
{
    if (color.a > 0)
        DrawQuads(MakeQuad(place, rect, uv, Rgba::From(color)), texture, material);
}

void DrawSprite(const Affine& place, const Rect& rect, const Sprite* sprite, const Color& color, const Material* material,
                const Rect& shown)
{
    if (color.a <= 0)
        return;
    static const Sprite plain{.area = {0, 0, 1, 1}};
    const Sprite& drawn = sprite ? *sprite : plain;
    const Rect uv = drawn.Uv();
    const Vec2 size = drawn.Size();
    const auto width = float(drawn.area.width);
    const auto height = float(drawn.area.height);
    Cuts across = Cut({rect.x, rect.width}, {uv.x, uv.width}, {drawn.slice.left / width, drawn.slice.right / width}, size.x);
    Cuts up = Cut({rect.y, rect.height}, {uv.y, uv.height}, {drawn.slice.bottom / height, drawn.slice.top / height}, size.y);

    if (place.IsUpright() && (drawn.IsSliced() || FitsPixels(drawn, place, rect))) {
        Snap(across, place.right.x, place.origin.x);
        Snap(up, place.up.y, place.origin.y);
    }
    Keep(across, {shown.x, shown.width});
    Keep(up, {shown.y, shown.height});

    const bool isCutBothWays = rect.width != size.x && rect.height != size.y;
    Parts textured = isCutBothWays && drawn.isHollow ? AllParts & ~MiddlePart : AllParts;
    if (isCutBothWays && drawn.flatParts && !material && rect.width * rect.height >= LeastFlatArea && !drawn.texture->IsLate()) {
        DrawGrid(place, across, up, nullptr, color * drawn.flatColor, nullptr, drawn.flatParts);
        textured &= ~drawn.flatParts;
    }
    DrawGrid(place, across, up, drawn.texture, color, material, textured);
}

} // namespace Painter
