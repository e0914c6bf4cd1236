#pragma once

#include "engine/core/enum.h"
#include "engine/draw/sprite.h"
#include "engine/flow/stream.h"
#include "engine/ui/graphics/graphic.h"

// Stretch keeps a sprite's slices; Contain and Cover keep its shape, by leaving room or by cutting.
ENUM(ImageFit, Stretch, Contain, Cover)

// The way in which an image grows with its fill amount. The round ones begin at the top.
ENUM(FillDirection, Right, Left, Up, Down, Clockwise, Anticlockwise)

// A sprite in a rectangle; without one, a plain rectangle of its colour. With a blur material it blurs what lies below.
class Image : public Graphic {
public:
    const Ref<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(Ref<Sprite> value);
    // The old picture stays until the new one arrives, and for good if that is none. The last request or SetSprite wins.
    void SetSpriteWhenLoaded(const Stream<Ref<Sprite>>& load);
    // Gives the rectangle the sprite's own size.
    void SetNativeSize();

    ImageFit Fit() const { return fit; }
    void SetFit(ImageFit value) { fit = value; }

    float FillAmount() const { return fillAmount; }
    // Clamped to 0..1; not-a-number counts as 0.
    void SetFillAmount(float amount);

    float PreferredWidth() const override;
    float PreferredHeight() const override;
    void Draw(const DrawContext& context) override;

private:
    void ShowSprite(Ref<Sprite> value);
    void DrawStraight(const DrawContext& context, const Rect& rect, const Sprite* shown) const;
    void DrawRound(const DrawContext& context, const Rect& rect, const Sprite* shown) const;

    Ref<Sprite> sprite;
    ImageFit fit = ImageFit::Stretch;
    Vec2 focus{0.5f, 0.5f}; // the side to which Contain and Cover hold the picture: [0.5, 1] keeps its top
    float fillAmount = 1;
    FillDirection fillDirection = FillDirection::Right;
    FIELDS_OF(Graphic, sprite, fit, focus, fillAmount, fillDirection)

    Slot request;
};
