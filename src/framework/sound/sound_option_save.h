#pragma once

#include "engine/core/fields.h"

// A channel's name is also that of its mixer group and, with "Volume", of its level.
ENUM(AudioSoundVolumeType, Master = 0, Background = 1, Voice = 2, Effect = 3)

ENUM(SoundOptionType, Off = 0, On = 1)

// The player's sound options, as their file holds them. Volumes go from 0 to 1.
struct SoundOptionSave {
    float masterVolume = 1;
    SoundOptionType masterVolumeOn = SoundOptionType::On;
    float backgroundVolume = 0.8f;
    SoundOptionType backgroundVolumeOn = SoundOptionType::On;
    float voiceVolume = 1;
    SoundOptionType voiceVolumeOn = SoundOptionType::On;
    float effectVolume = 1;
    SoundOptionType effectVolumeOn = SoundOptionType::On;

    FIELDS(masterVolume, masterVolumeOn, backgroundVolume, backgroundVolumeOn, voiceVolume, voiceVolumeOn, effectVolume,
           effectVolumeOn)
};
