/*
 * Opens with the error sound, shows the given text or else the one looked up by id, and then
 * publishes its start.
 */
#include "framework/dialogs/popupbox_confirm.h"

#include "framework/sound/bm_sound.h"
#include "framework/text/bm_string.h"

COMPONENT(PopupboxConfirm)

void PopupboxConfirm::Start()
{
    BMSound::Instance()->PlayAudioClipErrorSound();
    CloseOnPress(ConfirmBtn);
    textDesc->SetText(arg->strDesc.empty() ? BMString::GetString(arg->strDescID) : arg->strDesc);
    arg->startBox.Publish(0);
}
