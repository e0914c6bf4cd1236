/*
 * Presents the old and the new class with a sound, waits, fades out and closes without input from
 * the player. With the default times it is gone after about 2.2 seconds.
 */
#include "engine/flow/sequence.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/awakening.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "widgets/heroes/unit_class_ui.h"

// Shows a hero's change of class for a moment, and closes by itself.
class PopupboxUnitRarenessUpgradeResult : public PopupBoxBase {
public:
    Link<UnitClassUI> beforeClass, resultClass;
    Link<CanvasGroup> canvasGroup;
    float delayTime = 2;
    float fadeTime = 0.2f;
    FIELDS_OF(PopupBoxBase, beforeClass, resultClass, canvasGroup, delayTime, fadeTime)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBUnitRarenessUpgradeResult>(boxArg); }

protected:
    void Start() override
    {
        beforeClass->Init(arg->before);
        resultClass->Init(arg->result);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitTierUp");
        Run(FadeAway());
    }

private:
    Sequence FadeAway()
    {
        co_await Seconds(delayTime);
        // Starting the fade doesn't hold up the sequence. The wait after it must last as long as
        // the fade, or the popup would close while still visible.
        Tweens::Fade(canvasGroup, 0, fadeTime);
        co_await Seconds(fadeTime);
        CloseSelf();
    }

    Ref<PBUnitRarenessUpgradeResult> arg;
};
COMPONENT(PopupboxUnitRarenessUpgradeResult)
