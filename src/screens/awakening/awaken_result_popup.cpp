#include "screens/awakening/awaken_result_popup.h"

#include "content/texts/bm_string.h"
#include "engine/ui/tweens.h"
#include "framework/sound/bm_sound.h"

namespace {

constexpr double TitleSeconds = 0.5;

} // namespace

void AwakenResultPopup::PlayAwakenSound()
{
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_Awaken");
}

void AwakenResultPopup::ShowResult(std::int32_t titleID)
{
    PlayAwakenSound();
    closeBtn->Object()->Show(true);
    descText->Object()->Show(true);
    glory->Show(true);
    Tweens::Type(titleText, BMString::GetString(titleID), TitleSeconds);
}
