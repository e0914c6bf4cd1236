#pragma once

#include "engine/draw/video/video_clip.h"
#include "engine/flow/stream.h"
#include "engine/sound/mixer.h"
#include "engine/ui/graphics/graphic.h"

#include <memory>

// Shows a movie in its rectangle, in real time, and stops when it is hidden. The last picture stays after the end.
class VideoPlayer : public Graphic {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    void SetClip(Ref<VideoClip> value) { clip = std::move(value); }

    // From the beginning. Events come in later frames, never inside this call.
    void Play();
    // No event follows.
    void Stop();
    bool IsPlaying() const { return playback != nullptr; }

    Stream<> OnFinished() const { return finished; }
    // With the reason. OnFinished follows, so that nobody waits for ever.
    Stream<std::string> OnError() const { return failed; }

    void Draw(const DrawContext& context) override;

protected:
    void Shown() override;
    void Hidden() override;
    void Update() override;

private:
    struct Playback;

    void Show(Pixels next);
    void Finish(const std::string& error);

    Ref<VideoClip> clip;
    bool playWhenShown = false;
    bool cover = true; // fills the rectangle and loses two rims; otherwise all of it is seen, between bars
    MixerGroup group = MixerGroup::Background;
    FIELDS_OF(Graphic, clip, playWhenShown, cover, group)

    std::unique_ptr<Playback> playback;
    Ref<Texture> picture;
    Subject<> finished;
    Subject<std::string> failed;
};
