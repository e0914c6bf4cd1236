#pragma once

#include "engine/core/color.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/input/pointer_handler.h"

// What one graphic shows while a control is in some state: {"graphic": "Label", "color": "#E0E6E9"}.
// The graphic's own colour and sprite stay as they are, and return with the normal state.
struct StateLook {
    struct OptionalColor {
        std::optional<Color> value{};
        static OptionalColor FromJson(Json json);
    };

    Link<Graphic> graphic{}; // none: the control's target
    OptionalColor color{};
    Ref<Sprite> sprite{};
    FIELDS(graphic, color, sprite)
};

// What buttons, toggles, sliders and input fields share. A control catches touches on its rectangle, with a graphic or not.
class Control : public PointerHandler {
public:
    // Its own flag and those of the canvas groups above it.
    bool IsUsable() const;
    void SetUsable(bool on);

    // The graphic that "target" names, else the one on its object.
    Link<Graphic> Target() const;
    // For the target; none leaves the state with the target's own sprite.
    void SetStateSprites(Ref<Sprite> highlighted, Ref<Sprite> pressed, Ref<Sprite> disabled);
    void RefreshLook();

    bool Takes(Gesture gesture) const override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPressLost(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

protected:
    void Shown() override;
    void Hidden() override;

    // The looks of a derived control's own states, over which those of pointer and usability are laid.
    virtual void ApplyOwnLooks() {}
    void Apply(const std::vector<StateLook>& looks);

private:
    void Sink(bool down);
    void ShowSunk(float share);

    bool usable = true;
    Link<Graphic> target;
    std::vector<StateLook> highlightedLook, pressedLook, disabledLook;
    float pressDepth = 0;     // units by which it and all below it sink while pressed
    float pressShade = 0.88f; // and the factor on their colours
    float touchMargin = 0;    // widens the area that catches touches
    FIELDS_OF(PointerHandler, usable, target, highlightedLook, pressedLook, disabledLook, pressDepth, pressShade, touchMargin)

    bool isHeld = false, isHovered = false, isSunk = false;
    float sunkShare = 0;
    std::vector<Link<Graphic>> overridden;
};
