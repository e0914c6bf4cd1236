/*
 * Asks a yes or no question; presses only set flags, and ClosePopup publishes the answer.
 */
#include "screens/dialogs/popupbox_yes_no.h"

#include "engine/ui/graphics/image.h"

COMPONENT(PopupboxYesNo)

void PopupboxYesNo::Start()
{
    AnswerOnPress(OkBtn, [this] { clickYes = true; });
    AnswerOnPress(CancelBtn, [this] { clickNo = true; });
    ShowQuestion(*arg);
    if (arg->isYesALoss) {
        OkBtn->Object()->Get<Image>()->SetColor(Color::Named("coral"));
        textOkBtn->SetColor(Color::White());
    }
}

void PopupboxYesNo::ClosePopup()
{
    // Closed with neither flag set, the popup publishes Dismissed, so subscribers can tell it from
    // a pressed no.
    if (clickYes)
        arg->subjectYes.Publish(0);
    else
        arg->subjectNo.Publish(clickNo ? PBYesNo::NoButton : PBYesNo::Dismissed);
}
