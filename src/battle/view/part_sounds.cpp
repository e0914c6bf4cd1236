/*
 * Hands each sound to the player at once, and passes the delay on only from a tenth of a second
 * up, so one of 0.05 starts without any.
 */
#include "battle/view/part_sounds.h"

#include "content/rows/battle/skill_rows.h"
#include "framework/sound/bm_sound.h"

void PlayPartSounds(const std::vector<Ref<SountEffectPartData>>& sounds)
{
    constexpr float shortestDelay = 0.1f;
    for (const auto& sound : sounds) {
        if (sound->startSoundTime < shortestDelay)
            BMSound::Instance()->PlayAudioClipUnitEffectSound(sound->soundID);
        else
            BMSound::Instance()->PlayAudioClipUnitEffectSound(sound->soundID, sound->startSoundTime);
    }
}
