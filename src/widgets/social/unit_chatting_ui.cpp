#include "engine/ui/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/screen.h"
#include "framework/scenes/main_camera_object.h"

namespace {

// A bubble this high on its canvas, or higher, has half its size.
constexpr float Horizon = 250;

} // namespace

// A speech bubble that follows a walking figure, and is the larger the nearer that is to the lower edge.
class UnitChattingUI : public Component {
public:
    Link<Canvas> canvas;
    Link<SceneObject> unit; // the figure; may be none
    Link<SceneObject> box;
    Link<Label> chatText;
    std::int32_t accountID = 0;
    FIELDS_OF(Component, canvas, unit, box, chatText, accountID)

protected:
    void Update() override
    {
        if (!unit)
            return;
        const Vec2 onScreen = MainCameraObject::mainCamera()->WorldToScreen(unit->transform.WorldPosition()).XY();
        const Vec2 pos = Screen::ToLocal(canvas->Object()->transform, onScreen).value_or(Vec2{});
        Transform& own = Object()->transform;
        const float scale = std::max(0.0f, Horizon - own.AnchoredPosition().y) / (2 * Horizon) + 0.5f;
        own.SetLocalPosition({pos.x, pos.y, 0});
        box->transform.SetLocalScale(scale);
        box->transform.SetAnchoredPosition({box->transform.AnchoredPosition().x, 100 * scale + 50});
    }
};
COMPONENT(UnitChattingUI)
