/*
 * Draws a sprite, or a plain rectangle, fitted to the object's rectangle and filled to a given
 * share. Draw chooses the sprite, works out where the whole picture lies, and passes on to
 * DrawRound for a partial clock-like fill or to DrawStraight for the rest. Sprites set directly
 * and those loaded through a stream both end in ShowSprite, which reports the new preferred size.
 */
#include "engine/ui/graphics/image.h"

#include "engine/draw/painter.h"
#include "engine/scene/scene_object.h"

#include <numbers>

COMPONENT(Image)

namespace {

constexpr Rect Whole{0, 0, 1, 1};

// The part of `rect` that `share` names.
Rect PartOf(const Rect& rect, const Rect& share)
{
    // Shares run from 0 to 1 along each side: the right half of a rectangle from x 10 to 30 runs
    // from 20 to 30.
    return Rect::Between(rect.Min() + share.Min() * rect.Size(), rect.Min() + share.Max() * rect.Size());
}

// Where the whole picture lies when it keeps its shape; for Cover that is more than `rect`.
Rect PictureRect(const Rect& rect, Vec2 picture, ImageFit fit, Vec2 focus)
{
    // The picture's sides must not be zero; Draw sees to that. A 100 by 50 picture in a 100 by 100
    // rectangle has scales 1 and 2. Contain takes 1 and leaves 50 of height free; Cover takes 2,
    // becomes 200 wide and, at focus 0.5, sticks out by 50 on either side.
    const Vec2 scales{rect.width / picture.x, rect.height / picture.y};
    const Vec2 size = picture * (fit == ImageFit::Contain ? std::min(scales.x, scales.y) : std::max(scales.x, scales.y));
    const Vec2 min = rect.Min() + (rect.Size() - size) * focus;
    return Rect::Between(min, min + size);
}

Rect FilledShare(FillDirection direction, float amount)
{
    switch (direction) {
    case FillDirection::Left: return {1 - amount, 0, amount, 1};
    case FillDirection::Up: return {0, 0, 1, amount};
    case FillDirection::Down: return {0, 1 - amount, 1, amount};
    // Right, and also the round directions, which get here only when full.
    default: return {0, 0, amount, 1};
    }
}

// Where a clock's hand meets the rim of the unit square.
Vec2 RimPoint(float turns)
{
    const float angle = turns * 2 * std::numbers::pi_v<float>;
    const Vec2 way{std::sin(angle), std::cos(angle)};
    // Dividing by twice the larger part stretches the direction until it touches a side: 0 turns
    // gives the top centre (0.5, 1), and 0.125 turns the corner (1, 1).
    return Vec2{0.5f, 0.5f} + way / (2 * std::max(std::abs(way.x), std::abs(way.y)));
}

} // namespace

void Image::SetSprite(Ref<Sprite> value)
{
    // A load still under way must not replace this sprite when it arrives.
    request.End();
    ShowSprite(std::move(value));
}

void Image::SetSpriteWhenLoaded(const Stream<Ref<Sprite>>& load)
{
    request = load.Subscribe(this, [this](const Ref<Sprite>& loaded) {
        if (loaded)
            ShowSprite(loaded);
    });
}

void Image::ShowSprite(Ref<Sprite> value)
{
    sprite = std::move(value);
    PreferredSizeChanged();
}

void Image::SetNativeSize()
{
    if (!sprite)
        return;
    Transform& transform = Object()->transform;
    // Both anchors move to their midpoint, so that the size no longer stretches with the parent.
    transform.SetAnchor(Lerp(transform.AnchorMin(), transform.AnchorMax(), 0.5f));
    transform.SetSize(sprite->Size());
}

void Image::SetFillAmount(float amount)
{
    fillAmount = Clamp01(amount);
}

float Image::PreferredWidth() const
{
    return sprite ? sprite->Size().x : 0;
}

float Image::PreferredHeight() const
{
    return sprite ? sprite->Size().y : 0;
}

void Image::Draw(const DrawContext& context)
{
    // Clamped here too, since a fill amount from a template does not pass through SetFillAmount.
    if (context.rect.IsEmpty() || Clamp01(fillAmount) == 0)
        return;
    const Sprite* shown = overrides.sprite ? overrides.sprite.Get() : sprite.Get();
    const bool keepsShape = shown && fit != ImageFit::Stretch && shown->Size().x > 0 && shown->Size().y > 0;
    const Rect rect = keepsShape ? PictureRect(context.rect, shown->Size(), fit, focus) : context.rect;
    const bool isRound = fillDirection == FillDirection::Clockwise || fillDirection == FillDirection::Anticlockwise;
    if (isRound && fillAmount < 1)
        DrawRound(context, rect, shown);
    else
        DrawStraight(context, rect, shown);
}

void Image::DrawStraight(const DrawContext& context, const Rect& rect, const Sprite* shown) const
{
    // Cover reaches beyond the rectangle, so even a full one has to be cut below.
    if (fillAmount >= 1 && fit != ImageFit::Cover) {
        Painter::DrawSprite(context.place, rect, shown, context.color, material.Get());
        return;
    }
    // The fill is a share of the visible part, so a half-filled Cover shows half of what would be
    // seen, not half of the whole picture.
    const Rect seen = PartOf(rect.Intersection(context.rect), FilledShare(fillDirection, Clamp01(fillAmount)));
    // A sliced bar shrinks instead of being cut, so that it keeps its far end.
    if (fit == ImageFit::Stretch && shown && shown->IsSliced()) {
        Painter::DrawSprite(context.place, seen, shown, context.color, material.Get());
        return;
    }
    // The visible part, expressed in shares of the whole picture: for a picture from -50 to 150
    // seen from 0 to 100, x is 0.25 and the width 0.5.
    const Rect share{(seen.x - rect.x) / rect.width, (seen.y - rect.y) / rect.height, seen.width / rect.width,
                     seen.height / rect.height};
    Painter::DrawSprite(context.place, rect, shown, context.color, material.Get(), share);
}

// A fan of triangles about the centre, one for each side of the rectangle that the hand has reached.
void Image::DrawRound(const DrawContext& context, const Rect& rect, const Sprite* shown) const
{
    // The turns at which the hand passes a corner, then the top again. The rim is straight between
    // them, so one triangle each is exact. A fill of 0.25 gives two triangles, ending at 0.125 and
    // 0.25.
    constexpr float cornerTurns[] = {0.125f, 0.375f, 0.625f, 0.875f, 1};
    const Rect uv = shown ? shown->Uv() : Whole;
    const Rgba tint = Rgba::From(context.color);
    const auto vertexAt = [&](Vec2 share) {
        return Vertex{context.place.Apply(rect.Min() + share * rect.Size()), uv.Min() + share * uv.Size(), tint};
    };
    // Negative turns mirror the hand from right to left, still starting at the top.
    const float sense = fillDirection == FillDirection::Clockwise ? 1 : -1;

    std::array<Vertex, 3 * std::size(cornerTurns)> vertices;
    std::size_t count = 0;
    float from = 0;
    for (float corner : cornerTurns) {
        if (from >= fillAmount)
            break;
        vertices[count++] = vertexAt({0.5f, 0.5f});
        vertices[count++] = vertexAt(RimPoint(sense * from));
        vertices[count++] = vertexAt(RimPoint(sense * std::min(corner, fillAmount)));
        from = corner;
    }
    Painter::DrawTriangles({vertices.data(), count}, shown ? shown->texture : nullptr, material.Get());
}
