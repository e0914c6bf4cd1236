/*
 * Keeps the sound options and turns them into mixer levels and mutes, and builds the audio sources
 * that the effect, music and voice code plays on. InitSound must come first: it makes the sources,
 * reads the options file and pushes the stored values to the mixer. After that the setters change
 * the options in memory and the mixer together, while SaveData alone writes the file. The table
 * loaders fill the maps by which effects and voices are looked up, and PlayInPool is the shared
 * last step for pooled clips.
 */
#include "framework/sound/bm_sound.h"

#include "content/patch/asset_path.h"
#include "content/rows/sound_rows.h"
#include "content/tables/table_loader.h"
#include "data/player/player_state.h"
#include "engine/core/files.h"
#include "engine/sound/audio_source.h"
#include "framework/built_in_singleton.h"

COMPONENT(BMSound)

namespace {

using enum AudioSoundVolumeType;

constexpr int VoiceSources = 5;
constexpr int EffectSources = 5;
constexpr int HitSources = 2;
constexpr float LoudestLevel = 20;
constexpr double VolumeFadeSeconds = 1;
constexpr double DuckingSeconds = 0.5;

// A channel's two fields in the options.
struct ChannelOptions {
    float SoundOptionSave::* volume;
    SoundOptionType SoundOptionSave::* on;
};

// Pairs a channel with pointers to its two members, so the getters and setters need no switch of
// their own. A value outside the four channels gives nullopt, which callers must test for.
std::optional<ChannelOptions> OptionsOf(AudioSoundVolumeType type)
{
    switch (type) {
    case Master: return {{&SoundOptionSave::masterVolume, &SoundOptionSave::masterVolumeOn}};
    case Background: return {{&SoundOptionSave::backgroundVolume, &SoundOptionSave::backgroundVolumeOn}};
    case Voice: return {{&SoundOptionSave::voiceVolume, &SoundOptionSave::voiceVolumeOn}};
    case Effect: return {{&SoundOptionSave::effectVolume, &SoundOptionSave::effectVolumeOn}};
    }
    return std::nullopt;
}

std::string OptionsPath()
{
    return BMAssetPath::downloadTargetBromworks() + "soundoption.json";
}

std::string LevelName(AudioSoundVolumeType type)
{
    return EnumName(type) + "Volume";
}

// In decibels. The root keeps the lower half of a slider audible.
float LevelOf(float volume)
{
    // Volume 0 gives Silence, 0.25 gives half of it (the root is 0.5) and 1 gives 0. Negative
    // volumes count as 0, and one above 1 can't exceed LoudestLevel.
    return std::min(Mixer::Silence * (1 - std::sqrt(std::max(0.0f, volume))), LoudestLevel);
}

Tween FadeLevel(AudioSoundVolumeType type, float volume, double seconds)
{
    // Without this, an older fade could go on writing the level while the new one runs.
    Mixer::KillTweens();
    return Mixer::TweenValueTo(LevelName(type), LevelOf(volume), seconds);
}

} // namespace

Link<BMSound> BMSound::Instance()
{
    return BuiltInSingleton<BMSound>();
}

void BMSound::InitSound()
{
    // The music source doubles as the sign that InitSound has run; IsOn tests it too.
    if (backgroundSound)
        return;
    Object()->KeepAcrossScenes();

    const auto sourceIn = [this](MixerGroup group, Ref<AudioClip> clip = nullptr) {
        const auto source = CreateAudioSource();
        source->SetGroup(group);
        source->SetClip(std::move(clip));
        return source;
    };
    backgroundSound = sourceIn(MixerGroup::Background);
    backgroundSound->SetLoop(true);
    touchSound = sourceIn(MixerGroup::Effect, touchEffectSound);
    errorSound = sourceIn(MixerGroup::Effect, errorEffectSound);
    std::generate_n(std::back_inserter(voiceSound), VoiceSources, [&] { return sourceIn(MixerGroup::Voice); });
    std::generate_n(std::back_inserter(effSound), EffectSources, [&] { return sourceIn(MixerGroup::Effect); });
    std::generate_n(std::back_inserter(shootEffSound), HitSources, [&] { return sourceIn(MixerGroup::Effect); });

    // Must precede the loop, which hands the stored values to the mixer.
    LoadData();
    // Master stays out, as SetSoundOn would copy its switch over the other three. Music that was
    // asked for before InitSound starts here, through SetSoundOn(Background).
    for (const auto type : {Background, Voice, Effect}) {
        SetSound(type, GetSoundVolume(type));
        SetSoundOn(type, GetSoundOn(type));
    }
}

Link<AudioSource> BMSound::CreateAudioSource()
{
    return Object()->AddChild("AudioSource")->Add<AudioSource>();
}

void BMSound::LoadData()
{
    // Defaults come first, so a missing or unreadable file leaves them in force.
    option = {};
    Files::CreateFolder(BMAssetPath::downloadTargetBromworks());
    // SaveData only queues its write, so a pending one has to land before the file is read.
    Files::FinishWrites();
    const auto text = Files::Read(OptionsPath());
    if (!text)
        return;
    try {
        option = FromJson<SoundOptionSave>(*text);
    } catch (const JsonError& error) {
        Log::Warning("the sound options can't be read: {}", error.what());
        Files::SetAside(OptionsPath());
    }
}

void BMSound::SaveData() const
{
    // The JSON is made now. Changes after this call need another one, since no setter saves by
    // itself.
    Files::WriteLater(OptionsPath(), ToJson(option));
}

void BMSound::SetSound(AudioSoundVolumeType type, float vol)
{
    if (const auto channel = OptionsOf(type)) {
        option.*channel->volume = vol;
        Mixer::SetValue(LevelName(type), LevelOf(vol));
    }
}

Tween BMSound::DoSetSound(AudioSoundVolumeType type, float vol)
{
    const auto channel = OptionsOf(type);
    if (!channel)
        return {};
    // The target is stored at once, so GetSoundVolume already returns it while the fade is still
    // running.
    option.*channel->volume = vol;
    return FadeLevel(type, vol, VolumeFadeSeconds);
}

float BMSound::GetSoundVolume(AudioSoundVolumeType type) const
{
    const auto channel = OptionsOf(type);
    return channel ? option.*channel->volume : 0;
}

void BMSound::SetSoundOn(AudioSoundVolumeType type, SoundOptionType on)
{
    const auto channel = OptionsOf(type);
    if (!channel)
        return;
    // Stored before the music is asked for below, because IsOn reads this field.
    option.*channel->on = on;

    // Overwrites the separate switches: with effects off, turning Master off and on again leaves
    // effects on.
    if (type == Master)
        for (const auto other : {Background, Voice, Effect})
            SetSoundOn(other, on);
    // The cast goes by number, so both enums must give a channel the same value.
    Mixer::SetMute(static_cast<MixerGroup>(type), on == SoundOptionType::Off);
    // When switched on, this resumes the current track or loads the one wanted meanwhile. When
    // switched off, it ends at the IsOn test.
    if (type == Background && !wantedBackground.empty())
        PlayAudioClipBackground(wantedBackground);
}

SoundOptionType BMSound::GetSoundOn(AudioSoundVolumeType type) const
{
    const auto channel = OptionsOf(type);
    return channel ? option.*channel->on : SoundOptionType::Off;
}

void BMSound::SetBGM(float vol)
{
    // With 0.8 stored, SetBGM(0.2) fades down while the option stays 0.8, which is what InitBGM
    // returns to.
    FadeLevel(Background, vol, DuckingSeconds);
}

// Also when the level is still the stored one: a ducking that has only just been asked for must not go on.
void BMSound::InitBGM()
{
    DoSetSound(Background, option.backgroundVolume);
}

Sequence BMSound::LoadEffectSound(bool)
{
    co_await UnitTables.Fetch();
    Guard("the effect sounds",
          [this] { UnitTables.Map("effectsound", effectSoundInfo, &EffectSoundInfo::soundID, RepeatedKey::KeepLast); });
}

void BMSound::LoadEffectSound()
{
    RunToEnd(LoadEffectSound(false));
}

Sequence BMSound::LoadVoiceSound(bool)
{
    co_await ResourceTables.Fetch();
    Guard("the voice lines", [this] {
        // Read before the clear, so that a failure here leaves the old map whole.
        const auto lines = ResourceTables.Read<VoiceSoundInfo>("voiceSound");
        voiceSoundInfo.clear();
        for (const auto& line : lines) {
            voiceSoundInfo[line->skinID].push_back(line);
            Log::Info("{}", line->voiceType);
        }
    });
}

Sequence BMSound::LoadVoiceLanguage(bool)
{
    co_await ResourceTables.Fetch();
    Guard("the voice languages", [this] {
        const auto rows = ResourceTables.Read<VoiceLanguageInfo>("voiceLanguage");
        voiceLanguageInfo.clear();
        for (const auto& row : rows)
            voiceLanguageInfo[row->voiceLanguage].push_back(row->skinID);
    });
}

bool BMSound::MayPlay(AudioSoundVolumeType type) const
{
    return IsOn(type) && !BMUserInfo::State().tagArenaSkipAni;
}

void BMSound::PlayInPool(const Ref<AudioClip>& clip, const Pool& pool, std::size_t& turn)
{
    if (!clip)
        return;
    // The turn moves on only when all sources are busy. With five busy ones and a turn of 7, the
    // source at index 2 is cut off and the turn becomes 8.
    const auto free = std::ranges::find(pool, false, &AudioSource::IsPlaying);
    const auto source = free != pool.end() ? *free : pool[turn++ % pool.size()];
    source->SetClip(clip);
    source->Play();
}
