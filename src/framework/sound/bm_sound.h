#pragma once

#include "base/enums/battle/damage_attack_sound_intensity_type.h"
#include "base/enums/battle/damage_attack_sound_type.h"
#include "base/enums/heroes/unit_detail_spine_ani_type.h"
#include "base/enums/heroes/voice_type.h"
#include "content/rows/rows.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/clock.h"
#include "engine/flow/load.h"
#include "engine/flow/tween.h"
#include "engine/scene/component.h"
#include "engine/sound/audio_clip.h"
#include "framework/sound/sound_option_save.h"

class AudioSource;
struct EffectSoundInfo;
struct VoiceSoundInfo;

ENUM(AudioBackgroundBGMType, None = 0, Update = 1, AssetBundleBGM = 2)

// Plays all music, effects and voices: BMSound::Instance()->PlayAudioClipEffectSound("sfx_Error").
// A clip plays when it has arrived; one that is missing, or whose channel is off, plays nothing. So does all before InitSound.
class BMSound : public Component {
public:
    static Link<BMSound> Instance();

    // Makes the sources and applies the saved options. Further calls do nothing.
    void InitSound();
    Link<AudioSource> CreateAudioSource();

    // The options file.
    void LoadData();
    void SaveData() const;

    // Store a volume from 0 to 1, and go there at once or within a second.
    void SetSound(AudioSoundVolumeType type, float vol);
    Tween DoSetSound(AudioSoundVolumeType type, float vol);
    float GetSoundVolume(AudioSoundVolumeType type) const;

    // The master switch sets the three others.
    void SetSoundOn(AudioSoundVolumeType type, SoundOptionType on);
    SoundOptionType GetSoundOn(AudioSoundVolumeType type) const;

    // Ducks the music without storing the volume, and brings it back.
    void SetBGM(float vol);
    void InitBGM();

    // The tables. One that can't be read is logged, and the old one stays. `sync` has no effect.
    Sequence LoadEffectSound(bool sync);
    Sequence LoadVoiceSound(bool sync);
    Sequence LoadVoiceLanguage(bool sync);
    void LoadEffectSound();

    // Music is fetched when it is asked for, so there is nothing to load ahead.
    void LoadMainThema() {}

    // Music. Asking for the last track again only lets it go on if it is paused. A track that is asked for while the music is
    // off begins when it is on again.
    void PlayAudioClipBackground(const std::string& strBG);
    const std::string& LastBackground() const { return wantedBackground; }
    void PlayAudioClipUpdateBGM();

    // Pause the music, and let it go on.
    void StopAudioBGM();
    void PlayAudioBGM();

    // Effects: by name, by their id in the table, and the sounds of hits.
    void PlayAudioClipTouchSound();
    void PlayAudioClipErrorSound();
    void PlayAudioClipEffectSound(std::string_view strEffect);
    void PlayAudioClipUnitEffectSound(std::int32_t soundID);
    void PlayAudioClipUnitEffectSound(std::int32_t soundID, float delay);
    void PlayAudioShootEffectSound(DamageAttackSoundType atkType, DamageAttackSoundIntensityType intensity,
                                   std::int32_t material);

    // Voices, by the id of a hero's large picture or by the hero's own id. A skin index of -1 is no skin.
    void PlayAudioClipVoice(std::int32_t unitImgID, VoiceType strVoice);
    void PlayAudioClipVoiceByAni(std::int32_t unitImgID, UnitDetailSpineAniType animation);
    void PlayAudioClipVoiceByUnitID(std::int32_t unitID, VoiceType strVoice, std::int32_t skinIndex = -1);

    // Voices in battle follow the voice table and the battle's speed.
    void PlayAudioClipInGameVoiceByUnitID(std::int32_t unitID, VoiceType strVoice, std::int32_t skinIndex = -1);
    void PlayAudioClipInGameVoice(std::int32_t unitImgID, std::string_view strVoice);

    bool IsPlayingVoice() const;
    void StopVoices();

    // Shouts have no words, so other languages may share them with the default voice.
    static bool CheckShootHitVoice(VoiceType type);
    static bool CheckShootHitVoice(std::string_view type);
    bool CheckSimpleVoiceLanguage(std::int32_t skinID) const;

    static VoiceType GetVoiceType(UnitDetailSpineAniType animation);

    static Load<Ref<AudioClip>> LoadAudioClipBackground(const std::string& name);
    static Load<Ref<AudioClip>> LoadAudioClipEffectSound(std::string_view name);
    static Load<Ref<AudioClip>> LoadAudioClipEffectSound(std::string_view pack, std::string_view name);
    static Load<Ref<AudioClip>> LoadAudioShootEffectSound(std::string_view name);
    Load<Ref<AudioClip>> LoadAudioClipVoice(std::int32_t unitImgID, VoiceType strVoice) const;
    Load<Ref<AudioClip>> LoadAudioClipVoice(std::int32_t unitImgID, std::string_view strVoice) const;

private:
    using Pool = std::vector<Link<AudioSource>>;

    bool IsOn(AudioSoundVolumeType type) const { return backgroundSound && GetSoundOn(type) == SoundOptionType::On; }

    // Effects and voices also rest while a battle is being skipped.
    bool MayPlay(AudioSoundVolumeType type) const;
    // A clip that had to be downloaded first has nothing to go with any more.
    static Stream<Ref<AudioClip>> InTime(const Load<Ref<AudioClip>>& load)
    {
        return load.Where([asked = Clock::RealTime()] { return Clock::RealTime() - asked <= ToMicros(1); });
    }
    void PlayMusic(Ref<AudioClip> clip);
    void PlayEffect(const Load<Ref<AudioClip>>& load);
    void PlayVoice(const Load<Ref<AudioClip>>& load);
    bool MaySpeak(std::int32_t unitImgID, std::string_view strVoice) const;
    void SetVoicesFast(bool fast);

    // On a free source of the pool, or else on the one whose turn it is.
    static void PlayInPool(const Ref<AudioClip>& clip, const Pool& pool, std::size_t& turn);

    Ref<AudioClip> touchEffectSound;
    Ref<AudioClip> errorEffectSound;
    Ref<AudioClip> bgSound; // the music of the start-up
    FIELDS_OF(Component, touchEffectSound, errorEffectSound, bgSound)

    AudioBackgroundBGMType currentBGMType = AudioBackgroundBGMType::None;
    Link<AudioSource> backgroundSound;
    Link<AudioSource> touchSound;
    Link<AudioSource> errorSound;
    Pool voiceSound;
    Pool effSound;
    Pool shootEffSound;
    OrderedMap<std::int32_t, Ref<const EffectSoundInfo>> effectSoundInfo;
    OrderedMap<std::int32_t, Rows<VoiceSoundInfo>> voiceSoundInfo;         // by picture id
    OrderedMap<std::int32_t, std::vector<std::int32_t>> voiceLanguageInfo; // picture ids by language code
    SoundOptionSave option;
    std::size_t eff = 0; // the turn in both pools of effects
    std::size_t voice = 0;
    std::string lastBackground;
    std::string wantedBackground; // the last that was asked for, also while the music is off
    bool isMusicPaused = false;
    Slot musicRequest;
    Owner awaitedVoices; // the lines whose clips are on their way
};
