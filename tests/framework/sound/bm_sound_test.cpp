/*
 * Checks BMSound from outside, by the clips that its audio sources are playing and by the values
 * of the mixer parameters. One fixture runs in a plain test world. The other first serves sound
 * packs and patches them in, so that music may still be on its way while the next request comes.
 * Both call InitSound before a test body starts. Playing is the common yardstick: its text depends
 * on the order of the sources below the sound object, so the expected lists are sensitive to that
 * order too.
 */
#include "framework/sound/bm_sound.h"

#include "account/auth.h"
#include "content/patch/asset_path.h"
#include "data/player/player_state.h"
#include "engine/core/files.h"
#include "engine/sound/audio_source.h"
#include "framework/scenes/bm_scene.h"
#include "support/screens_test.h"
#include "support/world_test.h"

using enum AudioSoundVolumeType;

namespace {

// The names of the clips that play in a group, in the order of its sources.
std::string Playing(MixerGroup group)
{
    Trace names;
    for (const auto& source : BMSound::Instance()->Object()->GetAllBelow<AudioSource>())
        if (source->Group() == group && source->IsPlaying())
            names(source->Clip()->Name());
    return names.Take();
}

class Sound : public WorldTest {
protected:
    Sound() { BMSound::Instance()->InitSound(); }

    Link<BMSound> sound = BMSound::Instance();
};

TEST_F(Sound, OptionsOutlastALaunchAndABrokenFileIsSetAside)
{
    // The options file must not exist yet, so that the values after the relaunch can only come
    // from what SaveData wrote.
    const std::string path = BMAssetPath::downloadTargetBromworks() + "soundoption.json";
    EXPECT_NEAR(Mixer::Value("BackgroundVolume"), -8.4, 0.1);
    EXPECT_FALSE(Files::Exists(path));

    sound->SetSound(Voice, 0.25f);
    sound->SetSoundOn(Master, SoundOptionType::Off);
    sound->SaveData();
    Relaunch();
    // The link and InitSound are needed again, because the fixture's constructor did both for the
    // launch that has just ended.
    sound = BMSound::Instance();
    sound->InitSound();
    // Voice shows that a volume was kept, and the silent effect below shows that Master was kept
    // as off.
    EXPECT_FLOAT_EQ(Mixer::Value("VoiceVolume"), -40);
    sound->PlayAudioClipEffectSound("sfx_Error");
    EXPECT_EQ(Playing(MixerGroup::Effect), "");

    // Broken content must not fail the load: the options return to On, and the old bytes are kept
    // beside the file under ".unreadable".
    Files::Write(path, "{broken");
    sound->LoadData();
    EXPECT_EQ(sound->GetSoundOn(Effect), SoundOptionType::On);
    EXPECT_EQ(Files::Read(path + ".unreadable"), "{broken");
}

TEST_F(Sound, DuckedMusicComesBackEvenInTheSameFrame)
{
    const float level = Mixer::Value("BackgroundVolume");
    sound->SetBGM(0);
    Pass(0.6);
    EXPECT_FLOAT_EQ(Mixer::Value("BackgroundVolume"), -80);
    // No time passes between SetBGM(0) and InitBGM, so the way back starts before the fade has
    // moved. The first round begins at -80 and the second at the full level. Both must end at the
    // level noted at the start.
    for (int round = 0; round < 2; ++round) {
        sound->SetBGM(0);
        sound->InitBGM();
        Pass(1.1);
        EXPECT_FLOAT_EQ(Mixer::Value("BackgroundVolume"), level);
    }
}

TEST_F(Sound, AFullPoolGivesItsSourcesUpInTurn)
{
    for (std::int32_t id = 1; id <= 6; ++id)
        sound->PlayAudioClipUnitEffectSound(id);
    // An unknown id adds neither a clip nor a warning, while an unknown clip name adds the one
    // warning expected below.
    sound->PlayAudioClipUnitEffectSound(999);
    sound->PlayAudioClipEffectSound("no such clip");
    EXPECT_THAT(TakeWarnings(), testing::ElementsAre("the sound sound/effectsound:no such clip is missing"));
    sound->PlayAudioShootEffectSound(DamageAttackSoundType::slash, DamageAttackSoundIntensityType::strong, 3);
    BMUserInfo::State().tagArenaSkipAni = true;
    sound->PlayAudioClipEffectSound("sfx_Error");
    // Ten requests leave six names. sfx_Error is not among them, since effects stay silent once
    // tagArenaSkipAni is set.
    EXPECT_EQ(Playing(MixerGroup::Effect), "sfx_heal sfx_water sfx_tree sfx_light sfx_dark slash_3_2");
}

TEST_F(Sound, BattleVoicesFollowTheirTableAndTheSpeed)
{
    SetTable(ResourceTables, "voiceSound", R"([
        {"skinID": 1, "selectVoiceLanguage": 23, "voiceType": "vShout_1", "filename": "vShout_2", "speed2xNoPlay": 1},
        {"skinID": 1, "selectVoiceLanguage": 23, "voiceType": "vShout_1", "filename": "vShout_3", "delay": 0.1},
        {"skinID": 2, "selectVoiceLanguage": 22, "voiceType": "vShout_1", "filename": "vShout_3"}])");
    Clock::SetTimeScale(2);
    sound->PlayAudioClipInGameVoiceByUnitID(1, VoiceType::vShout_1);
    // At time scale 2 the row with speed2xNoPlay drops out, which leaves vShout_3. Its delay of
    // 0.1 means that nothing plays yet.
    EXPECT_FALSE(sound->IsPlayingVoice());
    Pass(0.1);
    EXPECT_EQ(Playing(MixerGroup::Voice), "vShout_3");
    EXPECT_FLOAT_EQ(Mixer::Value("FFTsize"), 256);

    // The row for skin 2 is for language 22, while the rows that counted above are for 23, so it
    // does not apply.
    sound->PlayAudioClipInGameVoiceByUnitID(2, VoiceType::vShout_1);
    EXPECT_EQ(Playing(MixerGroup::Voice), "vShout_3 vShout_1") << "without a row the voice's own clip plays";
    EXPECT_FLOAT_EQ(Mixer::Value("Pitch"), 1);
}

TEST_F(Sound, OtherLanguagesShareOnlyTheShoutsOfListedHeroes)
{
    SetTable(ResourceTables, "voiceLanguage", R"([{"voiceLanguage": 10, "skinID": 1}])");
    BMAuth::Unsaved().selectVoiceLanguage = 10; // which nobody speaks
    // Skin 1 is in the voiceLanguage table for language 10 and so still gets a clip. Skin 2 is
    // not, and its load ends without one.
    EXPECT_TRUE(sound->LoadAudioClipVoice(1, VoiceType::vShout_1).Value());
    EXPECT_FALSE(sound->LoadAudioClipVoice(2, VoiceType::vShout_1).Value());

    BMAuth::Unsaved().selectVoiceLanguage = -1;
    BMAuth::Unsaved().selectNationID = 22;
    for (const VoiceType line : {VoiceType::vDialogMain_1, VoiceType::vGrowUp, VoiceType::vEquipItem, VoiceType::vIngameWin_1})
        EXPECT_TRUE(sound->LoadAudioClipVoice(2, line).Value()) << EnumName(line);
    // With -1 as the choice the nation decides, and loading a voice stores the language found as
    // the player's choice.
    EXPECT_EQ(BMAuth::State().selectVoiceLanguage, 22);
}

class SoundOnScreens : public ScreensTest {
protected:
    SoundOnScreens()
    {
        // The same wave serves for each clip, because the tests tell clips apart by name alone.
        const std::string wave = *Pack::Find("res")->Read("sounds/error.wav");
        ServePack("sound/bgsound/near", "LEVEL0", {{"near.wav", wave}});
        ServePack("sound/bgsound/far", "DEFAULT", {{"far.wav", wave}});
        ServePack("sound/voice/ch1", "LEVEL0", {{"s_sad.wav", wave}, {"s_smile.wav", wave}});
        EXPECT_EQ(Patch(), "complete");
        sound->InitSound();
    }

    Link<BMSound> sound = BMSound::Instance();
};

TEST_F(SoundOnScreens, TheLastRequestForMusicWinsWhicheverClipArrivesLast)
{
    sound->PlayAudioClipBackground("near");
    sound->PlayAudioClipBackground("far");
    sound->PlayAudioClipBackground("near");
    // This second request for the clip is only a handle that tells when "far" has arrived.
    // Checking earlier would miss a late arrival that pushes "near" aside.
    const auto far = BMSound::LoadAudioClipBackground("far");
    ASSERT_TRUE(PassUntil([&] { return far.IsDone(); }));
    EXPECT_EQ(Playing(MixerGroup::Background), "near");

    sound->StopAudioBGM();
    EXPECT_EQ(Playing(MixerGroup::Background), "");
    sound->PlayAudioBGM();
    EXPECT_EQ(Playing(MixerGroup::Background), "near");

    sound->StopAudioBGM();
    sound->PlayAudioClipBackground("near");
    EXPECT_EQ(Playing(MixerGroup::Background), "near") << "paused music that is asked for again goes on";
}

TEST_F(SoundOnScreens, MusicThatArrivesWhileItIsPausedWaitsUntilItGoesOn)
{
    sound->PlayAudioClipBackground("far");
    sound->StopAudioBGM();
    const auto far = BMSound::LoadAudioClipBackground("far");
    ASSERT_TRUE(PassUntil([&] { return far.IsDone(); }));
    EXPECT_EQ(Playing(MixerGroup::Background), "");
    sound->PlayAudioBGM();
    EXPECT_EQ(Playing(MixerGroup::Background), "far");
}

TEST_F(SoundOnScreens, MusicAskedForWhileItIsOffBeginsWhenItIsOnAgain)
{
    sound->PlayAudioClipBackground("near");
    sound->SetSoundOn(Master, SoundOptionType::Off);
    sound->PlayAudioClipBackground("far");
    Pass(1);
    // Switching off silences the music without stopping its source, and "far" is only remembered
    // until the sound is on again.
    EXPECT_EQ(Playing(MixerGroup::Background), "near") << "muted";
    sound->SetSoundOn(Master, SoundOptionType::On);
    EXPECT_TRUE(PassUntil([] { return Playing(MixerGroup::Background) == "far"; }));
}

TEST_F(SoundOnScreens, OnTheMenuANewLineCutsTheOldOneShort)
{
    sound->PlayAudioClipVoice(1, VoiceType::S_Sad);
    // The animation S_Aawaken_Smile leads to the clip S_Smile. In the scene where the test starts
    // it replaces S_Sad, while in EUnitList below both sound together.
    sound->PlayAudioClipVoiceByAni(1, UnitDetailSpineAniType::S_Aawaken_Smile);
    EXPECT_EQ(Playing(MixerGroup::Voice), "S_Smile");

    BMScene::LoadScene(SceneType::EUnitList);
    sound->PlayAudioClipVoice(1, VoiceType::S_Sad);
    EXPECT_EQ(Playing(MixerGroup::Voice), "S_Smile S_Sad");
}

} // namespace
