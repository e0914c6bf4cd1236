#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/popup_box_base.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"

// The two animations between the stages of a climb. The battle waits for them, so each answers once however it closes.

namespace {

constexpr double ShowSeconds = 2;
constexpr double SecondsToSwell = 0.2;
constexpr float SwollenScale = 1.5;

} // namespace

// Announces a stage that is a check point.
class PopupboxTrainingTowerCheckPointStartAnimation : public PopupBoxBase {
public:
    FIELDS_OF(PopupBoxBase)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBTrainingTowerCheckPointStartAnimation>(boxArg); }
    void ClosePopup() override { arg->completeSubject.Publish(0); }

protected:
    void Start() override { Run(Play()); }

private:
    Sequence Play()
    {
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_pvpMatch");
        co_await Seconds(ShowSeconds);
        CloseSelf();
    }

    Ref<PBTrainingTowerCheckPointStartAnimation> arg;
};
COMPONENT(PopupboxTrainingTowerCheckPointStartAnimation)

// Celebrates a stage that is won.
class PopupboxTrainingTowerCheckPointEndAnimation : public PopupBoxBase {
public:
    Link<SceneObject> save, clear; // for a check point, and for any other stage
    Link<BCTMPro> clearText;
    Link<Image> effect;
    FIELDS_OF(PopupBoxBase, save, clear, clearText, effect)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBTrainingTowerCheckPointEndAnimation>(boxArg); }
    void ClosePopup() override { arg->completeSubject.Publish(0); }

    void TestFunction() { playing = Run(Play()); }
    METHODS(TestFunction)

protected:
    void Start() override
    {
        save->Show(arg->bSave);
        clear->Show(!arg->bSave);
        clearText->SetText(BMContents::DungeonName(arg->DungeonID));
        playing = Run(Play());
    }

private:
    Sequence Play()
    {
        co_await Seconds(SecondsToSwell);
        BMSound::Instance()->PlayAudioClipEffectSound(arg->bSave ? "sfx_Awaken" : "sfx_GetReward");
        Tweens::Scale(Object(), SwollenScale, ShowSeconds).SetEase(Ease::OutCirc);
        Tweens::Fade(effect, 1, ShowSeconds);
        co_await Seconds(ShowSeconds);
        CloseSelf();
    }

    Ref<PBTrainingTowerCheckPointEndAnimation> arg;
    RunSlot playing;
};
COMPONENT(PopupboxTrainingTowerCheckPointEndAnimation)
