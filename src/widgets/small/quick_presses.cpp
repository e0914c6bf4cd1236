/*
 * Plays the sound inside a filter that lets every press through.
 */
#include "widgets/small/quick_presses.h"

#include "engine/ui/controls/button.h"
#include "framework/sound/bm_sound.h"

Stream<> QuickPresses(const Button& button)
{
    return button.EveryPress().Where([] {
        BMSound::Instance()->PlayAudioClipTouchSound();
        return true;
    });
}
