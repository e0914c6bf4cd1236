#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/yes_no.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/popups/question_popup.h"

// A question. Popups that add to it call its InitPopupbox and Start first.
class PopupboxYesNo : public QuestionPopup {
public:
    FIELDS_OF(QuestionPopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBYesNo>(boxArg); }
    void ClosePopup() override;

protected:
    void Start() override;

    Ref<PBYesNo> arg;
    bool clickYes = false;
    bool clickNo = false;
};
