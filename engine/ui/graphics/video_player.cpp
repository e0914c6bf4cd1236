#include "engine/ui/graphics/video_player.h"

#include "engine/core/log.h"
#include "engine/draw/painter.h"
#include "engine/draw/video/movie.h"
#include "engine/flow/clock.h"
#include "engine/sound/audio_channel.h"

struct VideoPlayer::Playback {
    explicit Playback(const VideoClip& clip) : name(clip.name), movie(clip.data) {}

    // Picture and sound begin together, once both have been decoded.
    void Begin(MixerGroup group)
    {
        began = Clock::RealTime();
        AudioClip::Samples samples{movie.TakeSound().samples, Movie::Sound::channels, Movie::Sound::rate};
        if (samples.values.empty())
            return;
        sound.SetOptions({.group = group});
        sound.Play(Ref<AudioClip>::Make(name, std::move(samples)));
    }

    std::string name;
    Movie movie;
    AudioChannel sound;
    std::optional<Micros> began;
};

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::Play()
{
    picture = nullptr;
    playback = std::make_unique<Playback>(clip ? *clip : VideoClip());
}

void VideoPlayer::Stop()
{
    playback.reset();
}

void VideoPlayer::Shown()
{
    if (playWhenShown)
        Play();
}

void VideoPlayer::Hidden()
{
    Stop();
}

void VideoPlayer::Update()
{
    if (!playback)
        return;
    // Whoever pulls the mix faster than real time would hear silence while the movie is being decoded.
    while (Mixer::IsLoopback() && !playback->movie.IsReady())
        std::this_thread::yield();
    if (!playback->movie.IsReady())
        return;
    if (!playback->began)
        playback->Begin(group);

    // A hitch holds up the clock, but not the sound. A sound that gets nowhere, as on a suspended device, holds up nothing.
    if (const auto heard = playback->sound.HeardSeconds())
        playback->began = std::min(*playback->began, Clock::RealTime() - ToMicros(*heard));
    const double seconds = ToSeconds(Clock::RealTime() - *playback->began);
    if (auto next = playback->movie.TakePicture(seconds))
        Show(std::move(*next));
    if (playback->movie.IsOver(seconds))
        Finish(playback->movie.Error());
}

void VideoPlayer::Show(Pixels next)
{
    if (picture)
        picture->Replace(std::move(next));
    else
        picture = Texture::FromPixels(std::move(next));
}

void VideoPlayer::Finish(const std::string& error)
{
    if (!error.empty())
        Log::Warning("the movie \"{}\" can't be played: {}", playback->name, error);
    Stop();
    if (!error.empty())
        failed.Publish(error);
    finished.Publish();
}

void VideoPlayer::Draw(const DrawContext& context)
{
    if (!picture || context.rect.IsEmpty())
        return;
    const Vec2 room = context.rect.Size();
    const Vec2 own = picture->Size();
    const auto [fitting, covering] = std::minmax({room.x / own.x, room.y / own.y});
    const Vec2 size = own * (cover ? covering : fitting);
    const Rect whole = Rect::Between(context.rect.Center() - size / 2, context.rect.Center() + size / 2);
    const Rect seen = whole.Intersection(context.rect);
    const Rect uv{(seen.x - whole.x) / size.x, (seen.y - whole.y) / size.y, seen.width / size.x, seen.height / size.y};
    Painter::DrawTexture(context.place, seen, picture, uv, context.color, material.Get());
}

COMPONENT(VideoPlayer)
