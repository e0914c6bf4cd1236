/*
 * Wires the buttons of the start-up dialogs and fills their labels. Created makes the
 * subscriptions, and Shown copies into the labels what the scene has put in the fields, so the
 * fields must be set before the dialog is shown. Buttons and the back key end in Close, which
 * hides the dialog first and runs the action after that.
 */
#include "screens/startup/patch_dialogs.h"

#include "account/auth.h"
#include "engine/platform/application.h"
#include "engine/ui/input/input.h"
#include "framework/sound/bm_sound.h"
#include "screens/startup/build_texts.h"

COMPONENT(PopupboxPatchError)
COMPONENT(PopupboxPatchDownload)
COMPONENT(PopupboxRecomUpdate)
COMPONENT(PopupboxExternalStorageUseQuestion)

Stream<> PatchDialog::OnBack()
{
    // The condition is tested at each press, not when subscribing, so a subscription made in
    // Created ignores the back key while the dialog is hidden.
    return Input::BackPresses().Where([this] { return IsShown(); });
}

void PatchDialog::Close()
{
    Object()->Show(false);
    // On a copy, since the action may show the dialog again with another.
    if (const auto next = action)
        next();
}

void PopupboxPatchError::Created()
{
    btnOK->OnPress().Merge(OnBack()).Subscribe(this, [this] { Close(); });
}

void PopupboxPatchError::Shown()
{
    BMSound::Instance()->PlayAudioClipErrorSound();
    patchTitle->SetText(TextOf(BuildText::NoticeTitle));
    patchInfo->SetText(strError);
}

void PopupboxPatchDownload::Created()
{
    btnOK->OnPress().Merge(OnBack()).Subscribe(this, [this] { Close(); });
}

void PopupboxPatchDownload::Shown()
{
    patchConfome->SetText(TextOf(BuildText::DownloadTitle));
    patchInfo->SetText(TextOf(BuildText::DownloadQuestion, strPatchMB));
}

void PopupboxRecomUpdate::Created()
{
    OkBtn->OnPress().Merge(OnBack()).Subscribe(this, [this] { Answer(subjectYes); });
    CancelBtn->OnPress().Subscribe(this, [this] { Answer(subjectNo); });
}

void PopupboxRecomUpdate::Shown()
{
    textTitle->SetText(strTitle);
    textDesc->SetText(strDesc);
}

void PopupboxRecomUpdate::Answer(const Subject<std::int32_t>& subject)
{
    // The box must be hidden before the answer is published: the scene's handler for yes shows
    // this same box again, and closing afterwards would hide it at once.
    Close();
    subject.Publish(0);
}

void PopupboxExternalStorageUseQuestion::Created()
{
    btnOK->OnPress().Subscribe(this, [this] { Run(Allow()); });
    btnCancle->OnPress().Merge(OnBack()).Subscribe(this, [this] { Close(); });
}

// The system's answers are not waited for.
Sequence PopupboxExternalStorageUseQuestion::Allow()
{
    for (const char* permission : {"android.permission.WRITE_EXTERNAL_STORAGE", "android.permission.READ_EXTERNAL_STORAGE"})
        Application::RequestPermission(permission).Subscribe(this, [] {});
    BMAuth::Unsaved().ExternalStorageUseQuestion = true;
    co_await Seconds(0.3);
    Close();
}
