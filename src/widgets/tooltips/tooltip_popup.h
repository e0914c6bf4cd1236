#pragma once

#include "engine/scene/template.h"
#include "framework/popups/popup_box_base.h"

// A popup that covers the canvas unseen, and shows one panel beside a touch. The panels are anchored at the lower left.
class TooltipPopup : public PopupBoxBase {
public:
    FIELDS_OF(PopupBoxBase)

protected:
    template<class Contents> Link<Contents> MakeTooltip(const Ref<Template>& panel)
    {
        tooltipObj = panel->Instantiate(Object());
        return tooltipObj->Get<Contents>();
    }

    Sequence PlaceTooltip(Vec3 screenPoint);
    // Lies behind the panel and takes every touch beside it.
    Link<Button> MakeTouchCatcher();
    Link<SceneObject> CanvasObject() const;

    Link<SceneObject> tooltipObj;
};
