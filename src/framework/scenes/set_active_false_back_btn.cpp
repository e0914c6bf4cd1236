/*
 * Puts an invisible button as large as the canvas behind a panel and shows and hides it together
 * with the panel. A press on it restores the listed objects and toggles, then hides the panel,
 * which in turn hides the button.
 */
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/layout/layout_element.h"

// A panel that a touch anywhere outside it hides.
class SetActiveFalseBackBtn : public Component {
public:
    // What that touch shows again, and switches on.
    std::vector<Link<SceneObject>> initObjects;
    std::vector<Link<Toggle>> initToggles;
    FIELDS_OF(Component, initObjects, initToggles)

protected:
    void Start() override
    {
        const auto catcher = Object()->Parent()->AddChild("TouchCatcher");
        // Otherwise a layout on the parent would give the catcher a place among the panels.
        catcher->Add<LayoutElement>()->SetIgnored(true);
        // Takes the panel's own index and so moves just before it, which leaves the panel in
        // front.
        catcher->SetSiblingIndex(Object()->SiblingIndex());
        btn = catcher->Add<Button>();
        btn->EveryPress().Subscribe(this, [this] { Dismiss(); });
        CoverCanvas();
    }

    void Shown() override
    {
        // The panel can be shown before Start has made the button.
        if (!btn)
            return;
        btn->Object()->Show(true);
        CoverCanvas();
    }

    void Hidden() override { ShowPart(btn, false); }

private:
    void CoverCanvas() const
    {
        const Transform& canvas = Object()->GetAbove<Canvas>()->Object()->transform;
        Transform& catcher = btn->Object()->transform;
        catcher.SetSize(canvas.Size());
        // The centre of the rectangle, since the canvas's origin needn't lie in its middle.
        const Vec2 middle = canvas.LocalRect().Center();
        catcher.SetWorldPosition(canvas.ToWorld({middle.x, middle.y, 0}));
    }

    void Dismiss() const
    {
        for (const auto& object : initObjects)
            object->Show(true);
        for (const auto& toggle : initToggles)
            toggle->SetOn(true);
        Object()->Show(false);
    }

    Link<Button> btn;
};
COMPONENT(SetActiveFalseBackBtn)
