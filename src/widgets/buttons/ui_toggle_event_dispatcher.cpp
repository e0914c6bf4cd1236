/*
 * Mirrors a toggle's value onto other objects: each change it reports runs ShowState, which shows
 * or hides one list and recolours the other.
 */
#include "engine/ui/controls/toggle.h"
#include "engine/ui/graphics/graphic.h"

// Shows objects and colours graphics with the state of the toggle on its object.
class UIToggleEventDispatcher : public Component {
public:
    std::vector<Link<SceneObject>> clickVisibleObj;
    Color disableColor;
    Color pressColor;
    std::vector<Link<Graphic>> colorChangeableObj;
    FIELDS_OF(Component, clickVisibleObj, disableColor, pressColor, colorChangeableObj)

protected:
    void Start() override
    {
        // On an object without a toggle nothing is subscribed, and the parts keep their template
        // look.
        if (const auto toggle = Object()->Get<Toggle>())
            toggle->OnValue().Subscribe(this, [this](bool isOn) { ShowState(isOn); });
    }

private:
    // On gives pressColor and off gives disableColor; empty entries among the graphics are
    // skipped.
    void ShowState(bool isOn) const
    {
        for (const auto& object : clickVisibleObj)
            ShowPart(object, isOn);
        for (const auto& graphic : colorChangeableObj)
            if (graphic)
                graphic->SetColor(isOn ? pressColor : disableColor);
    }
};
COMPONENT(UIToggleEventDispatcher)
