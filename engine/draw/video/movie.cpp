/*
 * Decodes a movie on a worker thread and hands its sound and pictures to the thread that plays it.
 * The worker publishes the whole sound track first, then queues pictures one by one and sleeps
 * while the queue is full. TakePicture empties the queue up to the present time and wakes it. One
 * mutex guards everything the two threads share. A failure ends the worker and stays behind as
 * text.
 */
#include "engine/draw/video/movie.h"

#include "engine/draw/video/movie_track.h"

extern "C" {
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace {

// Limits the memory for pictures. The worker converts the next one before it waits, so a fifth may
// exist beside the queue.
constexpr std::size_t PicturesAhead = 4;

// A frame may have another rate, and fewer channels to read, than the one before.
class SoundConverter {
public:
    void Append(AVFrame& frame, std::vector<std::int16_t>& samples)
    {
        Adapt(frame);
        const std::size_t filled = samples.size();
        // An upper bound per channel, including what the resampler still holds back. For 1024
        // samples at 22050 Hz it is at least about 2048, so twice that many values are reserved
        // and the surplus is cut off below.
        const int room = MovieTrack::Check(swr_get_out_samples(resampler.get(), frame.nb_samples));
        samples.resize(filled + std::size_t(room) * Movie::Sound::channels);
        // Taken only after the resize, which may move the storage.
        auto* into = reinterpret_cast<std::uint8_t*>(samples.data() + filled);
        const auto** from = const_cast<const std::uint8_t**>(frame.extended_data);
        const int made = MovieTrack::Check(swr_convert(resampler.get(), &into, room, from, frame.nb_samples));
        samples.resize(filled + std::size_t(made) * Movie::Sound::channels);
    }

private:
    void Adapt(AVFrame& frame)
    {
        const std::array form{frame.format, frame.sample_rate, frame.ch_layout.nb_channels};
        if (resampler && form == lastForm)
            return;
        AVChannelLayout layout;
        av_channel_layout_default(&layout, Movie::Sound::channels);
        SwrContext* made = nullptr;
        swr_alloc_set_opts2(&made, &layout, AV_SAMPLE_FMT_S16, Movie::Sound::rate, &frame.ch_layout, AVSampleFormat(frame.format),
                            frame.sample_rate, 0, nullptr);
        // Owned before the check, so that a failing swr_init does not leak it.
        resampler.reset(made);
        MovieTrack::Check(made ? swr_init(made) : AVERROR(EINVAL));
        lastForm = form;
    }

    FfmpegOwned<SwrContext, swr_free> resampler;
    std::array<int, 3> lastForm{};
};

// Opens a track of its own on the same data. Without a sound track Next gives null at once and the
// sound stays empty; a stop leaves it cut short.
Movie::Sound DecodeSound(const std::string& data, const std::stop_token& stop)
{
    Movie::Sound sound;
    MovieTrack track(data, AVMEDIA_TYPE_AUDIO);
    SoundConverter converter;
    while (AVFrame* frame = stop.stop_requested() ? nullptr : track.Next())
        converter.Append(*frame, sound.samples);
    return sound;
}

class PictureConverter {
public:
    Pixels Convert(const AVFrame& frame)
    {
        // The call either reuses the old context or frees it, so ownership is released to it
        // first.
        scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height, AVPixelFormat(frame.format), frame.width,
                                          frame.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!scaler)
            throw std::runtime_error("the pictures have an unknown format");
        // Set for each frame, since colour space and range belong to the frame. The output has
        // full range; 1 << 16 is 1.0 in fixed point, which leaves contrast and saturation alone.
        sws_setColorspaceDetails(scaler.get(), sws_getCoefficients(frame.colorspace), frame.color_range == AVCOL_RANGE_JPEG,
                                 sws_getCoefficients(SWS_CS_DEFAULT), /*dstRange=*/1, 0, 1 << 16, 1 << 16);

        // The scaler writes whole blocks, also past the end of the last row.
        constexpr int overrun = 64;
        Pixels pixels{frame.width, frame.height, std::vector<Rgba>(std::size_t(frame.width) * frame.height + overrun)};
        std::uint8_t* const planes[4] = {&pixels.data.front().r};
        const int strides[4] = {frame.width * int(sizeof(Rgba))};
        sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, planes, strides);
        pixels.data.resize(pixels.data.size() - overrun);
        return pixels;
    }

private:
    std::unique_ptr<SwsContext, decltype(&sws_freeContext)> scaler{nullptr, sws_freeContext};
};

} // namespace

// The closure owns the data, which the tracks only view. An exception that left the thread would
// end the program, so it is kept as text.
Movie::Movie(std::string data)
    : decoder([this, data = std::move(data)](const std::stop_token& stop) {
          std::string failure;
          try {
              Decode(data, stop);
          } catch (const std::exception& thrown) {
              failure = thrown.what();
          }
          // Both change under one lock, so whoever sees the end also finds its reason.
          const std::lock_guard lock(mutex);
          error = failure;
          isDecoded = true;
      })
{
}

void Movie::Decode(const std::string& data, const std::stop_token& stop)
{
    MovieTrack track(data, AVMEDIA_TYPE_VIDEO);
    if (!track.Exists())
        throw std::runtime_error("it has no pictures");
    {
        // Decoded outside the lock, which would otherwise block the player for the whole track.
        Sound decoded = DecodeSound(data, stop);
        const std::lock_guard lock(mutex);
        sound = std::move(decoded);
    }

    PictureConverter converter;
    while (const AVFrame* frame = stop.stop_requested() ? nullptr : track.Next()) {
        Picture picture{track.Seconds(), converter.Convert(*frame)};
        std::unique_lock lock(mutex);
        // Also returns on a stop, so that the destructor's join does not hang on a full queue.
        roomMade.wait(lock, stop, [this] { return pictures.size() < PicturesAhead; });
        // The end of the newest picture: at 25 per second, one that begins at 3.96 makes it 4.
        length = picture.seconds + track.FrameSeconds();
        pictures.push_back(std::move(picture));
    }
    if (length == 0 && !stop.stop_requested())
        throw std::runtime_error("none of its pictures can be read");
}

bool Movie::IsReady() const
{
    const std::lock_guard lock(mutex);
    // The sound is published before any picture, so a picture vouches for both. The length still
    // tells of it once the queue is emptied; the queue counts when the frame rate is unknown and
    // the length still 0.
    return length > 0 || !pictures.empty() || isDecoded;
}

Movie::Sound Movie::TakeSound()
{
    const std::lock_guard lock(mutex);
    return std::move(sound);
}

std::optional<Pixels> Movie::TakePicture(double seconds)
{
    const std::lock_guard lock(mutex);
    std::optional<Pixels> latest;
    // Late pictures are skipped: with 0, 0.04 and 0.08 queued, 0.05 seconds yields the second and
    // leaves the third.
    for (; !pictures.empty() && pictures.front().seconds <= seconds; pictures.pop_front())
        latest = std::move(pictures.front().pixels);
    roomMade.notify_one();
    return latest;
}

bool Movie::IsOver(double seconds) const
{
    const std::lock_guard lock(mutex);
    return isDecoded && pictures.empty() && seconds >= length;
}

std::string Movie::Error() const
{
    const std::lock_guard lock(mutex);
    return error;
}
