#include "screens/dialogs/popupbox_confirm.h"

#include "content/texts/bm_string.h"
#include "framework/sound/bm_sound.h"

COMPONENT(PopupboxConfirm)

void PopupboxConfirm::Start()
{
    BMSound::Instance()->PlayAudioClipErrorSound();
    CloseOnPress(ConfirmBtn);
    textDesc->SetText(arg->strDesc.empty() ? BMString::GetString(arg->strDescID) : arg->strDesc);
    arg->startBox.Publish(0);
}
