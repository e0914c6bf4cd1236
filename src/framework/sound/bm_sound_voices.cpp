/*
 * Picks, loads and plays the spoken lines of heroes. Callers name a picture directly or a hero,
 * whose picture comes from the skin or the hero's row; MaySpeak then filters the request, the
 * tempo is set, and PlayVoice puts the clip on the voice pool. Lines in battle first consult the
 * voice table, which can delay, silence or replace them, and fall back to the plain line if it has
 * no match. The language decides the folder a clip is loaded from.
 */
#include "account/auth.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/sound_rows.h"
#include "content/texts/language.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/text.h"
#include "engine/sound/audio_source.h"
#include "framework/scenes/bm_scene.h"
#include "framework/sound/bm_sound.h"

namespace {

constexpr std::int32_t NoPicture = -1;

// How fast lines are spoken, and how the mixer's pitch shifter brings them back to their own pitch.
struct Tempo {
    float speed;
    float shift;
    float window;
};
// The shift is the inverse of the speed: 1.2 times 0.8333333 is about 1, so fast lines keep their
// pitch.
constexpr Tempo NormalTempo{1, 1, 1024};
constexpr Tempo FastTempo{1.2f, 0.8333333f, 256};

bool IsDoubleSpeed()
{
    return Clock::TimeScale() >= 2;
}

// Until the player chooses, it follows the country.
Language VoiceLanguage()
{
    AuthState& options = BMAuth::Unsaved();
    // The outcome is written back, so the first call settles it: a later change of selectNationID
    // has no effect unless the field returns to -1.
    if (options.selectVoiceLanguage == -1) {
        const bool isJapan = options.selectNationID == ToInt(Language::Japanese);
        options.selectVoiceLanguage = ToInt(isJapan ? Language::Japanese : Language::Korean);
    }
    return static_cast<Language>(options.selectVoiceLanguage);
}

std::int32_t PictureOf(std::int32_t unitID, std::int32_t skinIndex)
{
    const auto hero = BMUnit::GetUnitInfo(unitID);
    if (!hero)
        return NoPicture;
    // An index without a skin falls back to the hero's own picture, just as -1 does.
    const auto skin = skinIndex == -1 ? nullptr : BMUnit::GetSkinInfoByUnitIDAndIndex(hero->UnitID, skinIndex);
    return skin ? skin->skinDetailID : hero->DetailIMG;
}

// These screens show one hero, so a new line cuts the old one short.
bool HasOneSpeaker(SceneType scene)
{
    using enum SceneType;
    return scene == EMenu || scene == EUnitDetail || scene == ESkinShop || scene == EUnitDetailSkin;
}

} // namespace

Load<Ref<AudioClip>> BMSound::LoadAudioClipVoice(std::int32_t unitImgID, VoiceType strVoice) const
{
    return LoadAudioClipVoice(unitImgID, EnumName(strVoice));
}

Load<Ref<AudioClip>> BMSound::LoadAudioClipVoice(std::int32_t unitImgID, std::string_view strVoice) const
{
    const Language language = VoiceLanguage();
    // For picture 101, Korean gives "sound/voice/ch101" and Japanese "sound/japanese/voice/ch101".
    // A shout of a picture listed for the language uses the first folder as well.
    const bool isDefault = language == Language::Korean || (CheckShootHitVoice(strVoice) && CheckSimpleVoiceLanguage(unitImgID));
    const std::string folder = isDefault ? "sound" : "sound/" + ToLower(EnumName(language));
    return BMAsset::LoadAudioClipAsObservable(fmt::format("{}/voice/ch{}", folder, unitImgID), strVoice);
}

void BMSound::PlayAudioClipVoice(std::int32_t unitImgID, VoiceType strVoice)
{
    if (!MaySpeak(unitImgID, EnumName(strVoice)))
        return;
    // A battle may have left the sources fast. It comes after the check, so a refused line doesn't
    // change the tempo of those being spoken.
    SetVoicesFast(false);
    PlayVoice(LoadAudioClipVoice(unitImgID, strVoice));
}

void BMSound::PlayAudioClipVoiceByAni(std::int32_t unitImgID, UnitDetailSpineAniType animation)
{
    PlayAudioClipVoice(unitImgID, GetVoiceType(animation));
}

void BMSound::PlayAudioClipVoiceByUnitID(std::int32_t unitID, VoiceType strVoice, std::int32_t skinIndex)
{
    PlayAudioClipVoice(PictureOf(unitID, skinIndex), strVoice);
}

void BMSound::PlayAudioClipInGameVoiceByUnitID(std::int32_t unitID, VoiceType strVoice, std::int32_t skinIndex)
{
    const std::int32_t picture = PictureOf(unitID, skinIndex);
    // A copy, because the filter below erases from it and the table must stay whole.
    auto lines = voiceSoundInfo.Get(picture);
    std::erase_if(lines, [strVoice](const auto& line) {
        return line->selectVoiceLanguage != ToInt(VoiceLanguage()) || line->voiceType != EnumName(strVoice);
    });
    // Only a missing row leads to the plain line. Rows that match but are skipped below still
    // count, so a single row with a delay of -1 keeps the hero silent.
    if (lines.empty())
        return PlayAudioClipVoice(picture, strVoice);

    for (const auto& line : lines) {
        if (line->delay < 0 || (IsDoubleSpeed() && line->speed2xNoPlay > 0))
            continue;
        // Captures by value, since it may run long after this method has returned. The checks in
        // PlayAudioClipInGameVoice are made at that moment.
        const auto speak = [picture, line] { Instance()->PlayAudioClipInGameVoice(picture, line->filename); };
        if (line->delay == 0)
            speak();
        else if (const TweenSequence later = BMScene::Sequence())
            later.AppendInterval(line->delay).AppendCallback(speak);
    }
}

void BMSound::PlayAudioClipInGameVoice(std::int32_t unitImgID, std::string_view strVoice)
{
    if (!MaySpeak(unitImgID, strVoice))
        return;
    // While this function is switched off, the tempo stays as it was last set.
    if (!BMEvent::CheckSystemFunctionOff(SystemFunction::FastVoices))
        SetVoicesFast(IsDoubleSpeed());
    PlayVoice(LoadAudioClipVoice(unitImgID, strVoice));
}

bool BMSound::IsPlayingVoice() const
{
    // Counts sources that sound now, not clips that are still loading.
    return std::ranges::any_of(voiceSound, &AudioSource::IsPlaying);
}

// Also those that have yet to begin.
void BMSound::StopVoices()
{
    // Ends the subscriptions of clips still loading, which would otherwise start after the stop.
    awaitedVoices.EndAll();
    std::ranges::for_each(voiceSound, &AudioSource::Stop);
}

bool BMSound::CheckShootHitVoice(VoiceType type)
{
    using enum VoiceType;
    return type == vIngameAssultBig || type == vIngameAssultSmall || type == vShout_1 || type == vShout_2 || type == vShout_3;
}

bool BMSound::CheckShootHitVoice(std::string_view type)
{
    // A file name that is no VoiceType counts as None and so is not a shout.
    return CheckShootHitVoice(ParseEnum<VoiceType>(type).value_or(VoiceType::None));
}

bool BMSound::CheckSimpleVoiceLanguage(std::int32_t skinID) const
{
    return std::ranges::count(voiceLanguageInfo.Get(ToInt(VoiceLanguage())), skinID) > 0;
}

VoiceType BMSound::GetVoiceType(UnitDetailSpineAniType animation)
{
    using enum UnitDetailSpineAniType;
    // Basic and awakened variants share the line of their mood. Animations without one give None,
    // which MaySpeak turns away.
    switch (animation) {
    case S_Tired:
    case S_Aawaken_Tired: return VoiceType::S_Tired;
    case S_Embarrassed:
    case S_Awaken_Embarrassed: return VoiceType::S_Embarrassed;
    case S_Angry:
    case S_Awaken_Angry: return VoiceType::S_Angry;
    case S_Sigh:
    case S_Aawaken_Sigh: return VoiceType::S_Sigh;
    case S_Smile:
    case S_Aawaken_Smile: return VoiceType::S_Smile;
    case S_Special: return VoiceType::S_Special;
    case BasicTired:
    case Tired: return VoiceType::vDialogTired;
    case BasicEmbarrassed:
    case Embarrassed: return VoiceType::vDialogEmbarrassed;
    case BasicAngry:
    case Angry: return VoiceType::vDialogAngry;
    case BasicSigh:
    case Sigh: return VoiceType::vDialogSigh;
    case BasicSmile:
    case Smile: return VoiceType::vDialogSmile;
    default: return VoiceType::None;
    }
}

bool BMSound::MaySpeak(std::int32_t unitImgID, std::string_view strVoice) const
{
    return unitImgID != NoPicture && strVoice != EnumName(VoiceType::None) && MayPlay(AudioSoundVolumeType::Voice);
}

void BMSound::SetVoicesFast(bool fast)
{
    const Tempo tempo = fast ? FastTempo : NormalTempo;
    // Acts on the whole pool, so lines already being spoken change speed too. The mixer's shift
    // has to change along with it, or the voices would sound too high or too low.
    for (const auto& source : voiceSound)
        source->SetPitch(tempo.speed);
    Mixer::SetValue("FFTsize", tempo.window);
    Mixer::SetValue("Pitch", tempo.shift);
}

void BMSound::PlayVoice(const Load<Ref<AudioClip>>& load)
{
    // Has to come before the new subscription, which StopVoices would otherwise end as well.
    if (HasOneSpeaker(BMScene::CurrentScene()))
        StopVoices();
    // Owned by awaitedVoices rather than by this object, so that StopVoices can cancel it.
    InTime(load).Subscribe(&awaitedVoices, [this](const Ref<AudioClip>& clip) { PlayInPool(clip, voiceSound, voice); });
}
