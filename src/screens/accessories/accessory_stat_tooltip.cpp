#include "screens/accessories/accessory_stat_tooltip.h"

#include "base/records/items/br_accessory_effect_info.h"
#include "base/records/items/br_accessory_info.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "framework/element_holders.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/items/stat_rows.h"

COMPONENT(AccessoryStatTooltip)

namespace {

// From the touched point back to the box's nearest corner.
constexpr Vec2 Reach{80, 160};

} // namespace

void AccessoryStatTooltip::Fill(const BRAccessoryInfo& accessory)
{
    const auto rows = origin->Object()->Parent();
    StatRows::Clear(*rows);
    for (const auto& effect : accessory.vecEffectInfo)
        if (effect->AccessoryUID != -1)
            StatRows::Add(*origin, rows,
                          BMUnit::GetFixStatDef(static_cast<EUnitItemAbilityType>(effect->StatTypeID), effect->StatEffectValue));
}

// That box at a point of the screen, until the next touch.
class PopupboxAccessoryStatTooltipUI : public PopupBoxBase {
public:
    Link<AccessoryStatTooltip> tooltip;
    Link<Button> closeButton;
    FIELDS_OF(PopupBoxBase, tooltip, closeButton)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAccessoryStatTooltipUI>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeButton);
        tooltip->Fill(*arg->accessoryInfo);
        Object()->OnFrame().First().Subscribe(this, [this] { Place(); });
    }

private:
    // Where it would cross the right or the upper edge, it hangs on its other side.
    void Place()
    {
        Transform& box = tooltip->Object()->transform;
        const Vec2 canvas = Object()->transform.Size();
        const Vec2 corner = Vec2{arg->position.x, arg->position.y} - Reach;
        const Vec2 pivot{corner.x + box.Width() > canvas.x ? 1.0f : 0.0f, corner.y + box.Height() > canvas.y ? 1.0f : 0.0f};
        box.SetPivot(pivot);
        box.SetAnchoredPosition(corner + Vec2{2 * Reach.x * pivot.x, 2 * Reach.y * pivot.y});
        tooltip->Object()->Get<CanvasGroup>()->SetAlpha(1);
    }

    Ref<PBAccessoryStatTooltipUI> arg;
};
COMPONENT(PopupboxAccessoryStatTooltipUI)
