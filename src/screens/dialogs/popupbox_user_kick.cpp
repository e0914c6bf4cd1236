#include "content/texts/bm_string.h"
#include "data/player/server_time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"

// Tells the player that a server has put them out, and counts down to the end of a ban. Every way out of it quits.
class PopupboxUserKick : public PopupBoxBase {
public:
    Link<Button> ConfirmBtn;
    Link<Button> noticePageBtn;
    Link<Label> textDesc;
    Link<BCTMPro> textTime;
    Link<SceneObject> timeObj;
    FIELDS_OF(PopupBoxBase, ConfirmBtn, noticePageBtn, textDesc, textTime, timeObj)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUserKick>(boxArg); }
    void ClosePopup() override { arg->subjectConfirm.Publish(0); }

protected:
    void Start() override
    {
        BMSound::Instance()->PlayAudioClipErrorSound();
        CloseOnPress(ConfirmBtn);
        noticePageBtn->OnPress().Subscribe(this, [this] { arg->subjectNoticePage.Publish(0); });
        textDesc->SetText(arg->strDesc.empty() ? BMString::GetString(arg->strDescID) : arg->strDesc);
        bGetEndTime = arg->endTime >= BMUserInfo::GetTime();
        Interval(1).StartWith().Subscribe(this, [this] { UpdateText(); });
        arg->startBox.Publish(0);
    }

private:
    // Zero stands for one tick before the countdown goes.
    void UpdateText()
    {
        timeObj->Show(bGetEndTime);
        if (!bGetEndTime)
            return;
        const DateTime now = BMUserInfo::GetTime();
        bGetEndTime = arg->endTime >= now;
        const TimeSpan left = bGetEndTime ? arg->endTime - now : TimeSpan();
        textTime->SetText(left.TotalHours(), left.Minutes(), left.Seconds());
    }

    Ref<PBUserKick> arg;
    bool bGetEndTime = false; // the countdown runs
};
COMPONENT(PopupboxUserKick)
