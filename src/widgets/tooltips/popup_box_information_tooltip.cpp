/*
 * Shows a speech bubble as a popup. InitPopupbox keeps the argument, and Start hands its text,
 * position and hiding rule to the bubble. Playing comes last, because the bubble measures its text
 * as it unfolds.
 */
#include "content/texts/bm_string.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/tooltips/information_tooltip_ui.h"

namespace {

constexpr float SecondsToRead = 5;

} // namespace

// A speech bubble over whatever is on the screen.
class PopupBoxInformationTooltip : public PopupBoxBase {
public:
    Link<InformationTooltipUI> tooltipUI;
    FIELDS_OF(PopupBoxBase, tooltipUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBInformationTooltip>(boxArg); }

protected:
    void Start() override
    {
        tooltipUI->text->SetText(BMString::GetString(arg->strID));
        tooltipUI->Object()->transform.SetLocalPosition({arg->pos.x, arg->pos.y, 0});
        // Replaces the bubble's own 3 seconds, and matters only when autoDestory is set below.
        tooltipUI->destoryDelayTime = SecondsToRead;
        tooltipUI->autoDestory = arg->autoDestory;
        tooltipUI->PlayAnimation();
    }

private:
    Ref<PBInformationTooltip> arg;
};
COMPONENT(PopupBoxInformationTooltip)
