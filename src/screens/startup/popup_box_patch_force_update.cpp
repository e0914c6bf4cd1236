#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "screens/startup/build_texts.h"
#include "screens/startup/update_notice.h"

// Tells a player whom the game server has refused that the application must be updated. It never closes.
class PopupBoxPatchForceUpdate : public PopupBoxBase {
public:
    Link<Label> patchTitle;
    Link<Label> patchInfo;
    Link<Button> btnOK;
    FIELDS_OF(PopupBoxBase, patchTitle, patchInfo, btnOK)

protected:
    void Start() override
    {
        BMSound::Instance()->PlayAudioClipErrorSound();
        const UpdateNotice notice = UpdateNotice::Current();
        patchTitle->SetText(TextOf(BuildText::NoticeTitle));
        patchInfo->SetText(notice.text);
        btnOK->OnPress().Subscribe(this, [notice] { notice.OpenStore(); });
    }
};
COMPONENT(PopupBoxPatchForceUpdate)
