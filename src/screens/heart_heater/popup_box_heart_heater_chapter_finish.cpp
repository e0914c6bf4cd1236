#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "screens/heart_heater/effects.h"

// Celebrates the end of a run, and goes by itself.
class PopupBoxHeartHeaterChapterFinish : public PopupBoxBase {
public:
    Link<SceneObject> anis; // optional: holds tween animations
    float delay = 2.5f;
    FIELDS_OF(PopupBoxBase, anis, delay)

protected:
    void Start() override { Run(Close()); }

private:
    Sequence Close()
    {
        HeartHeater::PlayEffect(anis);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_dungeonWin");
        co_await Seconds(delay);
        CloseSelf();
    }
};
COMPONENT(PopupBoxHeartHeaterChapterFinish)
