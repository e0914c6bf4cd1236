#pragma once

#include "engine/draw/video/movie.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
}

#include <memory>

template<class T, void (*release)(T**)> struct FfmpegRelease {
    void operator()(T* owned) const { release(&owned); }
};
template<class T, void (*release)(T**)> using FfmpegOwned = std::unique_ptr<T, FfmpegRelease<T, release>>;

// The decoded frames of the picture track or the sound track of an MP4 movie. Damaged ones are left out; other failures are
// thrown.
class MovieTrack {
public:
    // The data must outlast the track.
    MovieTrack(std::string_view data, AVMediaType kind);
    MovieTrack(const MovieTrack&) = delete;

    bool Exists() const { return stream != nullptr; }
    // Null behind the last. Valid until the next call.
    AVFrame* Next();
    // When the present frame begins, and how long a picture lasts.
    double Seconds() const;
    double FrameSeconds() const;

    // Passes on a result of FFmpeg, unless it is an error.
    static int Check(int result);

private:
    static void FreeReader(AVIOContext** reader);
    static int Read(void* track, std::uint8_t* into, int size);
    static std::int64_t Seek(void* track, std::int64_t offset, int whence);
    static bool IsReadable(int result);
    void OpenContainer();
    void FeedDecoder();

    std::string_view data;
    std::size_t position = 0;
    FfmpegOwned<AVIOContext, FreeReader> reader;

    FfmpegOwned<AVFormatContext, avformat_close_input> container;
    FfmpegOwned<AVCodecContext, avcodec_free_context> codec;
    FfmpegOwned<AVPacket, av_packet_free> packet{av_packet_alloc()};
    FfmpegOwned<AVFrame, av_frame_free> frame{av_frame_alloc()};
    AVStream* stream = nullptr;
};
