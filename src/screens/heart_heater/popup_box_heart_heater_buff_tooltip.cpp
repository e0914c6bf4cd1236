#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/heart_heater.h"
#include "framework/popups/popup_box_base.h"
#include "screens/heart_heater/heart_heater_buff_ui.h"
#include "widgets/small/bm_touch.h"

namespace {

constexpr float Overlap = 10; // by which the box reaches over its point

} // namespace

// What a buff does, in a box beside its cell.
class PopupBoxHeartHeaterBuffTooltip : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<SceneObject> tooltip; // anchored to the lower left corner
    Link<HeartHeaterBuffUI> buffUI;
    FIELDS_OF(PopupBoxBase, closeBtn, tooltip, buffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBHeartHeaterBuffTooltip>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        buffUI->Init(arg->info);
        tooltip->Show(false);
        Run(Place());
    }

private:
    // Up and to the right of the point, unless the screen ends there.
    Sequence Place()
    {
        co_await NextFrame();
        const auto canvas = Object()->GetAbove<Canvas>()->Object();
        const Vec2 point = BMTouch::Instance()->ConvertScreenPointToCanvasPoint(arg->position, canvas);
        const Vec2 room = canvas->transform.Size();
        const Vec2 size = tooltip->transform.Size();
        const bool opensLeft = point.x - Overlap + size.x > room.x;
        const bool opensDown = point.y - Overlap + size.y > room.y;
        tooltip->transform.SetPivot({opensLeft ? 1.0f : 0.0f, opensDown ? 1.0f : 0.0f});
        tooltip->transform.SetAnchoredPosition(
            {point.x + (opensLeft ? Overlap : -Overlap), point.y + (opensDown ? Overlap : -Overlap)});
        tooltip->Show(true);
    }

    Ref<PBHeartHeaterBuffTooltip> arg;
};
COMPONENT(PopupBoxHeartHeaterBuffTooltip)
