#include "screens/dialogs/popupbox_yes_no.h"

COMPONENT(PopupboxYesNo)

void PopupboxYesNo::Start()
{
    CloseOnPress(OkBtn, [this] { clickYes = true; });
    CloseOnPress(CancelBtn, [this] { clickNo = true; });
    ShowQuestion(*arg);
}

void PopupboxYesNo::ClosePopup()
{
    if (clickYes)
        arg->subjectYes.Publish(0);
    else
        arg->subjectNo.Publish(clickNo ? PBYesNo::NoButton : PBYesNo::Dismissed);
}
