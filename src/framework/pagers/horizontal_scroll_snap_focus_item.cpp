/*
 * Scales a page by what its pager publishes. When a glide has ended, each item compares the page
 * reached with its own object and grows to 1 or shrinks to 0.9; the start of a drag shrinks it
 * too.
 */
#include "engine/ui/tweens.h"
#include "framework/pagers/scroll_snap_rect.h"

// A page that has its full size only while its pager rests on it.
class HorizontalScrollSnapFocusItem : public Component {
public:
    Link<HorizontalScrollSnapRect> snapScript;
    FIELDS_OF(Component, snapScript)

protected:
    void Created() override;

private:
    void ShowFocus(bool hasFocus);
};
COMPONENT(HorizontalScrollSnapFocusItem)

namespace {

constexpr float UnfocusedScale = 0.9f;
constexpr double ScaleSeconds = 0.15;

} // namespace

void HorizontalScrollSnapFocusItem::Created()
{
    snapScript->OnFocusObject().Subscribe(this, [this](Link<SceneObject> page) { ShowFocus(page == Object()); });
    // A glide that begins without a drag publishes nothing here, so the old page keeps its size
    // until the new one is reached.
    snapScript->OnDetachFocus().Subscribe(this, [this] { ShowFocus(false); });
}

void HorizontalScrollSnapFocusItem::ShowFocus(bool hasFocus)
{
    Tweens::Scale(Object(), hasFocus ? 1 : UnfocusedScale, ScaleSeconds);
}
