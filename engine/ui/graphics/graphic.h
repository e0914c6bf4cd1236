#pragma once

#include "engine/core/color.h"
#include "engine/draw/affine.h"
#include "engine/draw/material.h"
#include "engine/scene/scene_object.h"

// Where and how a graphic is to be drawn in this frame.
struct DrawContext {
    Affine place; // from the object's own space to screen pixels
    Rect rect;    // its rectangle in that space
    Color color;  // its colour, with the fading and shading of everything above it
};

// What is seen on a canvas; one to an object.
class Graphic : public Component {
public:
    Color GetColor() const { return color; }
    void SetColor(const Color& value) { color = value; }
    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }

    // None is the plain one.
    const Ref<Material>& GetMaterial() const { return material; }
    void SetMaterial(Ref<Material> value) { material = std::move(value); }
    // A private copy to write properties to.
    Material& OwnMaterial() { return Material::Own(material); }

    // None does unless it is told to. A control catches them on its rectangle anyway.
    bool CatchesTouches() const { return catchesTouches; }
    void SetCatchesTouches(bool on) { catchesTouches = on; }

    // What a fitter gives it. The height is that at its present width.
    virtual float PreferredWidth() const { return 0; }
    virtual float PreferredHeight() const { return 0; }

    // Hands it to the painter; it must not change the object tree.
    virtual void Draw(const DrawContext& context) = 0;

    // What the state of a control shows in place of the graphic's own colour and sprite.
    struct Overrides {
        std::optional<Color> color{};
        Ref<Sprite> sprite{};
    };
    Overrides overrides;
    // The own alpha counts under an override too, so that fades work in every state.
    Color ShownColor() const;

protected:
    void Attached() override;
    void Detached() override;
    void PreferredSizeChanged();

    Color color{1, 1, 1, 1};
    Ref<Material> material;
    bool catchesTouches = false;
    FIELDS_OF(Component, color, material, catchesTouches)
};
