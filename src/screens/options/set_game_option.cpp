/*
 * Binds one tab of controls to the saved settings. Start runs once and hands each control to a
 * small helper, which first puts the saved value on it and then subscribes, so that a later change
 * goes straight to BMAuth or BMSound. The tab keeps no copy of a setting; the toggles and sliders
 * are its state. The toggles for single kinds of push message also act on the one for all
 * messages, and notices about push settings come back as a stream that ends in a toast.
 */
#include "account/auth.h"
#include "content/texts/bm_string.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/message_popups.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"

// The options' first tab: sound, display, push messages, and what is shown while playing.
class SetGameOption : public Component {
public:
    Link<Toggle> btnBGM, btnEffect, btnVoice;
    Link<Slider> sliderBGM, sliderEffect, sliderVoice;
    // The three frame rates on offer.
    std::int32_t fps1 = 25, fps2 = 40, fps3 = 60;
    // Start pairs these with fps1, fps2 and fps3. The number, not the name of the toggle, decides
    // what is saved.
    Link<Toggle> toggleFPS25, toggleFPS40, toggleFPS60;
    Link<BCTMPro> fpstext1, fpstext2, fpstext3;
    Link<Toggle> btnLowMemoryMode, btnCameraFixAction, btnScenarioView, btnIngameChatOn, btnFlotingMenuHide;
    Link<Toggle> btnAllPush, btnEveningPush, btnGachaPush;
    // The choice of resolution is not on offer.
    Link<Toggle> btnResolutionType;
    Link<SceneObject> aspectRatioObj;
    FIELDS_OF(Component, btnBGM, btnEffect, btnVoice, sliderBGM, sliderEffect, sliderVoice, fps1, fps2, fps3, toggleFPS25,
              toggleFPS40, toggleFPS60, fpstext1, fpstext2, fpstext3, btnLowMemoryMode, btnCameraFixAction, btnScenarioView,
              btnIngameChatOn, btnFlotingMenuHide, btnAllPush, btnEveningPush, btnGachaPush, btnResolutionType, aspectRatioObj)

protected:
    void Start() override
    {
        WireSound(AudioSoundVolumeType::Background, btnBGM, sliderBGM);
        WireSound(AudioSoundVolumeType::Effect, btnEffect, sliderEffect);
        WireSound(AudioSoundVolumeType::Voice, btnVoice, sliderVoice);
        WireFps(fps1, toggleFPS25, fpstext1);
        WireFps(fps2, toggleFPS40, fpstext2);
        WireFps(fps3, toggleFPS60, fpstext3);
        WirePush();

        // Read only while wiring. The handlers don't hold on to it, but go through the setters.
        const AuthState& options = BMAuth::State();
        Wire(btnLowMemoryMode, options.LowMemoryMode, BMAuth::SetLowMemory);
        Wire(btnCameraFixAction, options.CameraFixAction, BMAuth::SetCameraFixAction);
        // Stored the other way round: a skipScenario of 1 shows the toggle off, and switching it
        // on stores 0.
        Wire(btnScenarioView, options.skipScenario != 1, [](bool on, bool save) { BMAuth::SetSkipScenario(on ? 0 : 1, save); });
        Wire(btnIngameChatOn, options.InGameChatUIOn, BMAuth::SetChatUiOn);
        Wire(btnFlotingMenuHide, options.flotingMenuHide, BMAuth::SetFlotingMenuOff);

        btnResolutionType->SetOn(BMAuth::GetResolutionType() == EResolutionType::FLEX);
        aspectRatioObj->Show(false);
    }

private:
    // Shows a value, and answers its changes.
    static Stream<bool> Showing(Link<Toggle> toggle, bool on)
    {
        // The value is set before the stream is taken, and the stream's first value is dropped.
        // Without both, merely opening the tab would count as a change and save the option again.
        toggle->SetOn(on);
        return toggle->OnValue().Skip(1);
    }

    // The setter is a plain function pointer, so a lambda given here can't capture anything.
    void Wire(Link<Toggle> toggle, bool on, void (*set)(bool on, bool save))
    {
        Showing(toggle, on).Subscribe(this, [set](bool changed) { set(changed, true); });
    }

    void WireSound(AudioSoundVolumeType channel, Link<Toggle> toggle, Link<Slider> slider)
    {
        const auto sound = BMSound::Instance();
        Showing(toggle, sound->GetSoundOn(channel) == SoundOptionType::On).Subscribe(this, [sound, channel](bool on) {
            sound->SetSoundOn(channel, on ? SoundOptionType::On : SoundOptionType::Off);
        });
        // The same order as in Showing: the saved volume first, then the subscription without its
        // first value.
        slider->SetValue(sound->GetSoundVolume(channel));
        slider->OnValue().Skip(1).Subscribe(this, [sound, channel](float volume) { sound->SetSound(channel, volume); });
    }

    void WireFps(std::int32_t fps, Link<Toggle> toggle, Link<BCTMPro> label)
    {
        label->SetText(fps);
        // The handler gets no value and would save its rate for an "off" as well, so NotNone has
        // to hold that back. Going from 25 to 60 should save 60 alone. A saved rate that is none
        // of the three leaves all the toggles off.
        Showing(toggle, BMAuth::State().FpsValue == fps).NotNone().Subscribe(this, [fps] { BMAuth::SetFps(fps, true); });
    }

    void WirePush()
    {
        const AuthState& options = BMAuth::State();
        Wire(btnAllPush, options.FirebaseMessageAll, BMAuth::SetFirebaseMessageAll);
        WireKind(btnEveningPush, options.FirebaseMessageEvening, BMAuth::SetFirebaseMessageEvening);
        WireKind(btnGachaPush, options.FirebaseMessageGachaOn, BMAuth::SetFirebaseMessageGacha);
        // The notice comes as the number of a text, which is looked up when it arrives.
        BMAuth::OnPushNotice().Subscribe(this, [](std::int32_t text) { BMPopupBox::ShowToast(BMString::GetString(text)); });
    }

    // A kind of message is of no use without messages as a whole. Its own notice comes last, and lies on top.
    void WireKind(Link<Toggle> toggle, bool on, void (*set)(bool on, bool save))
    {
        // Switching a kind on moves btnAllPush itself and doesn't call its setter, so the handler
        // that WirePush gave that toggle does the saving, and the display agrees with it.
        // Switching a kind off leaves btnAllPush as it is.
        Showing(toggle, on).Subscribe(this, [this, set](bool changed) {
            if (changed)
                btnAllPush->SetOn(true);
            set(changed, true);
        });
    }
};
COMPONENT(SetGameOption)
