#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/confirm.h"
#include "framework/popups/popup_box_base.h"

// A message with one button. However it closes, it answers once. Popups that add to it call its InitPopupbox and Start first.
class PopupboxConfirm : public PopupBoxBase {
public:
    Link<Button> ConfirmBtn;
    Link<Label> textDesc;
    FIELDS_OF(PopupBoxBase, ConfirmBtn, textDesc)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBConfirm>(boxArg); }
    void ClosePopup() override { arg->subjectConfirm.Publish(0); }

protected:
    void Start() override;

    Ref<PBConfirm> arg;
};
