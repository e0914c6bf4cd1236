#include "widgets/speech/npc_s_behavior_speech_ui.h"

#include "base/record_lists.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "engine/ui/tweens.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"

COMPONENT(NPCSBehaviorSpeechUI)

namespace {

constexpr double PopSeconds = 0.5;
constexpr double SecondsPerCharacter = 0.05;
constexpr double SecondsToRead = 2;
constexpr double FadeSeconds = 0.5;

void Hide(const Link<CanvasGroup>& box)
{
    if (box)
        box->SetAlpha(0);
}

} // namespace

void NPCSBehaviorSpeechUI::Created()
{
    for (const auto& bubble : speechUI)
        Hide(bubble.box);
}

void NPCSBehaviorSpeechUI::PlaySpeech(const NPCSpeechInfo& info)
{
    saveSeq.Kill();
    if (speechUI.empty())
        return;
    const NPCSpeechUI& bubble = speechUI[BMUserInfo::GetLocalPlayRand(0, CountOf(speechUI))];
    if (!bubble.box)
        return;

    bubble.box->SetAlpha(1);
    bubble.speechUI->Object()->transform.SetLocalScale(0);
    bubble.text->SetText(BMString::GetString(info.stringID));
    bubble.text->SetVisibleCharacters(0);
    saveSeq = BMScene::Sequence();
    if (saveSeq) {
        const int characters = bubble.text->CharacterCount();
        saveSeq.Append(Tweens::Scale(bubble.speechUI->Object(), 1, PopSeconds).SetEase(Ease::OutBounce))
            .Append(Tweens::Reveal(bubble.text, characters, characters * SecondsPerCharacter).SetEase(Ease::Linear))
            .AppendInterval(SecondsToRead)
            .Append(Tweens::Fade(bubble.box, 0, FadeSeconds))
            .OnKilled([box = bubble.box] { Hide(box); });
    }

    if (info.clipName.empty())
        BMSound::Instance()->PlayAudioClipVoice(info.unitImgID, info.voiceType);
    else
        BMSound::Instance()->PlayAudioClipEffectSound(info.clipName);
}
