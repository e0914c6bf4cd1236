/*
 * Plays clips through a VideoPlayer component and checks what it shows and which signals it gives.
 * The fixture writes the player's error and finished signals into one list, so a test can wait
 * until something has arrived and then check kind, order and number together. Short clips are
 * encoded on the spot by the ffmpeg command line tool, which has to be installed. Where sound
 * matters, a loopback mixer takes the place of the device and hears only what a test renders.
 */
#include "engine/core/files.h"
#include "engine/ui/graphics/video_player.h"
#include "support/drawing_test.h"

namespace {

using testing::ElementsAre;

class VideoPlayerTest : public DrawingTest {
protected:
    VideoPlayerTest()
    {
        player = Build(R"({"VideoPlayer": {"clip": "res:movies/intro"}})")->Get<VideoPlayer>();
        player->OnError().Subscribe(&lifetime, [this] { events.push_back("error"); });
        player->OnFinished().Subscribe(&lifetime, [this] { events.push_back("finished"); });
    }

    // Its sound loses a channel on the way.
    static Ref<VideoClip> OneSecond()
    {
        // The sound is 0.5 s in stereo and 0.5 s in mono, joined byte by byte, which makes the 1 s
        // that the ten pictures also last. The tag and Xing headers are left out so that nothing
        // but sound frames lies at the joint.
        const std::string make =
            "cd " + Files::DataFolder() +
            " && bare='-write_xing 0 -id3v2_version 0'"
            " && ffmpeg -v error -nostdin -f lavfi -i sine=d=0.5 -ac 2 $bare two.mp3 -ac 1 $bare one.mp3"
            " && ffmpeg -v error -nostdin -f lavfi -i color=red:s=32x32:r=10:d=1 -i 'concat:two.mp3|one.mp3' -c:a copy tiny.mp4";
        EXPECT_EQ(std::system(make.c_str()), 0);
        return Ref<VideoClip>::Of({"tiny", Files::Read(Files::DataFolder() + "/tiny.mp4").value()});
    }

    bool ShowsAPicture()
    {
        Paint([this] { player->Draw({{}, {0, 0, 16, 16}, Color::White()}); });
        return At(8, 8) != black;
    }

    Link<VideoPlayer> player;
    std::vector<std::string> events;
};

TEST_F(VideoPlayerTest, PlaysToItsEndInRealTimeAndStopsSilentlyWhenHidden)
{
    player->SetClip(OneSecond());
    // The game's clock stands still, so only real time can bring the clip to its end.
    Clock::SetPaused(true);
    const Micros began = Clock::RealTime();
    player->Play();
    ASSERT_TRUE(PassUntil([this] { return ShowsAPicture(); }));
    EXPECT_TRUE(player->IsPlaying());
    ASSERT_TRUE(PassUntil([this] { return !events.empty(); }));
    EXPECT_GE(ToSeconds(Clock::RealTime() - began), 0.99);

    player->Play();
    Frames();
    // Hiding ends the second run without a signal: the list still holds just the "finished" of the
    // first.
    player->Object()->Show(false);
    player->Object()->Show(true);
    Pass(10);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_THAT(events, ElementsAre("finished"));
}

TEST_F(VideoPlayerTest, AfterAHitchThePictureIsWhereTheSoundIs)
{
    ASSERT_TRUE(Mixer::OpenLoopback());
    player->SetClip(OneSecond());
    player->Play();
    ASSERT_TRUE(PassUntil([this] { return ShowsAPicture(); }));

    const Micros began = Clock::RealTime();
    // 0.9 s and 0.3 s of sound are rendered without waiting, 1.2 s in all and more than the clip
    // has. A picture that follows the sound therefore ends in less than 0.9 s of real time.
    for (const double heard : {0.9, 0.3}) {
        Mixer::Render(static_cast<int>(heard * Mixer::LoopbackRate));
        Frames();
    }
    ASSERT_TRUE(PassUntil([this] { return !events.empty(); }));
    EXPECT_LT(ToSeconds(Clock::RealTime() - began), 0.9);
}

TEST_F(VideoPlayerTest, OnASuspendedDeviceThePictureGoesOn)
{
    // The loopback is opened but never rendered, so the sound does not move at all.
    ASSERT_TRUE(Mixer::OpenLoopback());
    player->SetClip(OneSecond());
    player->Play();
    ASSERT_TRUE(PassUntil([this] { return ShowsAPicture(); }));
    EXPECT_TRUE(PassUntil([this] { return !events.empty(); }));
}

TEST_F(VideoPlayerTest, ADamagedPieceOfSoundCostsNoMoreThanItself)
{
    constexpr std::string_view HeaderOfSound = "\xFF\xFB";
    std::string data = OneSecond()->data;
    // The search starts in the middle, so that sound has been played before the damaged place.
    // Four bytes replace four, which keeps the offsets in the container valid.
    const std::size_t header = data.find(HeaderOfSound, data.size() / 2);
    ASSERT_NE(header, data.npos);
    data.replace(header, 4, 4, '\0');
    player->SetClip(Ref<VideoClip>::Of({"damaged", data}));
    player->Play();
    ASSERT_TRUE(PassUntil([this] { return !events.empty(); }));
    EXPECT_THAT(events, ElementsAre("finished"));
}

TEST_F(VideoPlayerTest, WhatCannotBePlayedFailsAndThenFinishes)
{
    const std::string movie = Pack::Find(Pack::BuiltIn)->Read("movies/intro.mp4").value();
    const std::string whole = Files::DataFolder() + "/whole.mp4";
    Files::Write(whole, movie);
    // Nothing at all, a movie cut off after 600 bytes, and a text that merely names a playable
    // file. The wait ends at the first signal, so by then both must have come.
    for (const std::string& data : {std::string(), movie.substr(0, 600), "ffconcat version 1.0\nfile " + whole + "\n"}) {
        events.clear();
        player->SetClip(Ref<VideoClip>::Of({"damaged", data}));
        player->Play();
        ASSERT_TRUE(PassUntil([this] { return !events.empty(); }));
        EXPECT_THAT(events, ElementsAre("error", "finished")) << data.size();
    }
}

} // namespace
