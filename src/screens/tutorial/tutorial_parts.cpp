// Small parts of the tutorials' scenes.
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/input/input.h"
#include "engine/ui/input/pointer_handler.h"
#include "screens/tutorial/tutorial_skip_ui.h"

COMPONENT(TutorialSkipUI)

// Covers the edges beside the part of the screen that is safe to draw on.
class TutorialMask : public Component {
public:
    Link<Canvas> tutorialCanvas;
    Link<SceneObject> leftPanel, rightPanel, bottomPanel, background;
    FIELDS_OF(Component, tutorialCanvas, leftPanel, rightPanel, bottomPanel, background)

    void SetVisibleSafeAreaPanel(bool visible)
    {
        for (const auto& panel : {leftPanel, rightPanel, bottomPanel})
            panel->Get<Image>()->SetAlpha(visible ? 0.5f : 0);
        background->transform.SetLocalScale(visible ? 1 : 0.99f);
    }
    METHODS(SetVisibleSafeAreaPanel)
};
COMPONENT(TutorialMask)

// A press or a drag that comes into its area is over.
class TutorialDungeonDragCanceler : public PointerHandler {
public:
    FIELDS_OF(PointerHandler)

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Hover; }
    void OnPointerEnter(const PointerEvent&) override { Input::CancelPointers(); }
};
COMPONENT(TutorialDungeonDragCanceler)

// Marks a camera that outlasts the tutorial's scenes.
class TutorialCamera : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override { Object()->KeepAcrossScenes(); }
};
COMPONENT(TutorialCamera)
