#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

// Colours a label while the pointer is over the button on its object, and while that button can't be used.
class ButtonTextHighlighting : public PointerHandler {
public:
    Link<Label> text;
    Color defaultColor;
    Color highLightingColor;
    FIELDS_OF(PointerHandler, text, defaultColor, highLightingColor)

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Hover; }
    void OnPointerEnter(const PointerEvent&) override { hightlighting = true; }
    void OnPointerExit(const PointerEvent&) override { hightlighting = false; }

protected:
    void Created() override
    {
        button = Object()->Get<Button>();
        text->SetColor(defaultColor);
    }

    void Hidden() override { hightlighting = false; }
    void Update() override { text->SetColor(hightlighting || !button->IsUsable() ? highLightingColor : defaultColor); }

private:
    Link<Button> button;
    bool hightlighting = false;
};
COMPONENT(ButtonTextHighlighting)
