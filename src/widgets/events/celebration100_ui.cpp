/*
 * Plays the waiting animation of two heroes and wires a button that swaps the event popup for the
 * hero road. Both are set up once, in Start.
 */
#include "engine/ui/controls/button.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/bm_popup_box.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

constexpr std::int32_t LeftHero = 6;
constexpr std::int32_t RightHero = 26;

} // namespace

// A panel of the action event's popup: two heroes celebrate, and lead to the hero road.
class Celebration100UI : public Component {
public:
    Link<Button> moveHeroadBtn;
    Link<UnitDetailSkeletonHelper> leftUnit, rightUnit;
    FIELDS_OF(Component, moveHeroadBtn, leftUnit, rightUnit)

protected:
    void Start() override
    {
        // The handler captures nothing, so it does not touch this panel after closing the popup.
        // The event popup is closed before the hero road is asked for.
        moveHeroadBtn->OnPress().Subscribe(this, [] {
            BMPopupBox::ClosePopupBox("PopupBoxCBTActionEvent"_popup);
            BMPopupBox::ShowPopupBox(Ref<PBTutorialArg>::Make("PopupBoxHeroRoad"_popup));
        });
        leftUnit->SetUnitAnimation(LeftHero, UnitDetailSkeletonHelper::Animation::Wait, /*shadow=*/false);
        rightUnit->SetUnitAnimation(RightHero, UnitDetailSkeletonHelper::Animation::Wait, /*shadow=*/false);
    }
};
COMPONENT(Celebration100UI)
