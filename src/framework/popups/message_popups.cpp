/*
 * Each function makes a record, puts the text in it, hands it to ShowPopupBox and returns that
 * same record. Whatever else the record holds keeps its default unless the caller changes it
 * afterwards.
 */
#include "framework/popups/message_popups.h"

#include "framework/popup_args/confirm.h"
#include "framework/popup_args/notices.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"

Ref<PBConfirm> BMPopupBox::ShowMessage(std::string text, PopupboxStackOrder order)
{
    const auto message = Ref<PBConfirm>::Make();
    message->strDesc = std::move(text);
    ShowPopupBox(message, {.order = order});
    return message;
}

Ref<PBYesNo> BMPopupBox::ShowQuestion(std::string text, Owner* asker, std::function<void()> onYes)
{
    const auto question = Ref<PBYesNo>::Make();
    question->strDesc = std::move(text);
    // Only yes is listened to. A caller that also needs the other answer subscribes to the
    // returned record.
    question->subjectYes.Subscribe(asker, std::move(onYes));
    ShowPopupBox(question);
    return question;
}

Ref<PBPush> BMPopupBox::ShowToast(std::string text)
{
    const auto toast = Ref<PBPush>::Make();
    toast->strDesc = std::move(text);
    ShowPopupBox(toast, {.hasOverlay = !BMScene::ingameScene()});
    return toast;
}
