#pragma once

#include "engine/core/fields.h"

// Where an effect sound is found.
struct EffectSoundInfo {
    std::int32_t soundID = 0;
    std::string assetbundle;
    std::string filename;

    FIELDS(soundID, assetbundle, filename)
};

// A line that a skin's voice speaks in one language.
struct VoiceSoundInfo {
    std::int32_t skinID = 0;
    std::int32_t selectVoiceLanguage = 0;
    std::string voiceType;
    std::string filename;
    float delay = 0;
    std::int32_t speed2xNoPlay = -1;

    FIELDS(skinID, selectVoiceLanguage, voiceType, filename, delay, speed2xNoPlay)
};

// A skin that has a voice in one language.
struct VoiceLanguageInfo {
    std::int32_t voiceLanguage = 0;
    std::int32_t skinID = 0;

    FIELDS(voiceLanguage, skinID)
};
