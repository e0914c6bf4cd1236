#include "engine/ui/graphics/label.h"
#include "framework/popup_args/notices.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"

// A short notice that closes itself.
class PopupboxPush : public PopupBoxBase {
public:
    Link<Label> textDesc;
    FIELDS_OF(PopupBoxBase, textDesc)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBPush>(boxArg); }

protected:
    void Start() override
    {
        BMSound::Instance()->PlayAudioClipErrorSound();
        textDesc->SetText(arg->strDesc);
        textDesc->SetColor(arg->colorDesc);
        RunWith(this, CloseLater());
    }

private:
    Sequence CloseLater()
    {
        co_await Seconds(arg->pushTime);
        CloseSelf();
    }

    Ref<PBPush> arg;
};
COMPONENT(PopupboxPush)
