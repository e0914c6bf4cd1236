#include "engine/platform/window.h"
#include "engine/ui/screen.h"

// A map that is painted for screens of the reference shape. On a wider or a higher one it grows, so that no edge comes in sight.
class Backdrop : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Shown() override { Fit(); }
    void LateUpdate() override { Fit(); }

private:
    void Fit()
    {
        const Vec2 screen = Screen::CanvasSize();
        const float growth = std::max(screen.x / Window::ReferenceWidth, screen.y / Window::ReferenceHeight);
        Object()->transform.SetLocalScale(growth);
    }
};
COMPONENT(Backdrop)
