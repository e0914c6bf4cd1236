#include "framework/pagers/horizontal_scroll_snap_focus_item.h"

#include "engine/ui/tweens.h"

COMPONENT(HorizontalScrollSnapFocusItem)

namespace {

constexpr float UnfocusedScale = 0.9f;
constexpr double ScaleSeconds = 0.15;

} // namespace

void HorizontalScrollSnapFocusItem::Created()
{
    snapScript->OnFocusObject().Subscribe(this, [this](Link<SceneObject> page) { ShowFocus(page == Object()); });
    snapScript->OnDetachFocus().Subscribe(this, [this] { ShowFocus(false); });
}

void HorizontalScrollSnapFocusItem::ShowFocus(bool hasFocus)
{
    Tweens::Scale(Object(), hasFocus ? 1 : UnfocusedScale, ScaleSeconds);
}
