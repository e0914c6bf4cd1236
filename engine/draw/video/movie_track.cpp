/*
 * Reads one stream of an MP4 from memory and decodes it with FFmpeg. The container fetches its
 * bytes through Read and Seek, which work on the viewed data. Next asks the codec for a frame and
 * feeds it packets until one comes out. The reader holds a pointer to the track, so the track must
 * stay at its address.
 */
#include "engine/draw/video/movie_track.h"

#include <algorithm>

namespace {

constexpr int ReadBufferSize = 64 * 1024;

} // namespace

MovieTrack::MovieTrack(std::string_view data, AVMediaType kind) : data(data)
{
    // Failures reach the log through the player.
    static std::once_flag silenced;
    // The level holds for the whole process, while movies open their tracks on threads of their
    // own.
    std::call_once(silenced, av_log_set_level, AV_LOG_QUIET);

    OpenContainer();
    const AVCodec* decoder = nullptr;
    const int index = av_find_best_stream(container.get(), kind, -1, -1, &decoder, 0);
    // A missing stream is no error: the track stays empty and Next returns null. Other failures
    // throw in Check.
    if (index == AVERROR_STREAM_NOT_FOUND)
        return;
    stream = container->streams[Check(index)];
    codec.reset(avcodec_alloc_context3(decoder));
    Check(avcodec_parameters_to_context(codec.get(), stream->codecpar));
    // Makes the decoder refuse larger pictures before it allocates them.
    codec->max_pixels = Pixels::LargestSide * Pixels::LargestSide;
    Check(avcodec_open2(codec.get(), decoder, nullptr));
}

// The format is named, never guessed: a downloaded file must not turn out to be a list of other files or addresses.
void MovieTrack::OpenContainer()
{
    AVFormatContext* opened = avformat_alloc_context();
    auto* buffer = static_cast<unsigned char*>(av_malloc(ReadBufferSize));
    reader.reset(avio_alloc_context(buffer, ReadBufferSize, 0, this, Read, nullptr, Seek));
    opened->pb = reader.get();
    // On failure FFmpeg frees the context itself, so the container takes it over only afterwards.
    Check(avformat_open_input(&opened, nullptr, av_find_input_format("mp4"), nullptr));
    container.reset(opened);
}

AVFrame* MovieTrack::Next()
{
    if (!Exists())
        return nullptr;
    for (;;) {
        const int received = avcodec_receive_frame(codec.get(), frame.get());
        if (received == AVERROR_EOF)
            return nullptr;
        if (received == AVERROR(EAGAIN))
            FeedDecoder();
        else if (IsReadable(received))
            return frame.get();
    }
}

// Sends at most one packet; those of other streams are dropped, and Next simply asks again. At the
// end a null packet makes the codec give out the frames it still holds back.
void MovieTrack::FeedDecoder()
{
    av_packet_unref(packet.get());
    const int read = av_read_frame(container.get(), packet.get());
    if (read == AVERROR_EOF)
        IsReadable(avcodec_send_packet(codec.get(), nullptr));
    else if (Check(read); packet->stream_index == stream->index)
        IsReadable(avcodec_send_packet(codec.get(), packet.get()));
}

double MovieTrack::Seconds() const
{
    const std::int64_t stamp = frame->best_effort_timestamp;
    // A stamp of 7680 in units of 1/15360 is 0.5 seconds.
    return stamp == AV_NOPTS_VALUE ? 0 : double(stamp) * av_q2d(stream->time_base);
}

double MovieTrack::FrameSeconds() const
{
    return stream->avg_frame_rate.num > 0 ? 1 / av_q2d(stream->avg_frame_rate) : 0;
}

// A damaged packet costs a moment of the movie, and not the rest of it.
bool MovieTrack::IsReadable(int result)
{
    // The order matters: damaged data must be caught before Check, which throws on every error.
    return result != AVERROR_INVALIDDATA && Check(result) >= 0;
}

int MovieTrack::Check(int result)
{
    if (result >= 0)
        return result;
    char reason[AV_ERROR_MAX_STRING_SIZE] = {};
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(reason);
}

void MovieTrack::FreeReader(AVIOContext** reader)
{
    // Freeing the context leaves the buffer behind. FFmpeg may have replaced the first one, so the
    // present one is taken from the context.
    av_freep(&(*reader)->buffer);
    avio_context_free(reader);
}

int MovieTrack::Read(void* track, std::uint8_t* into, int size)
{
    auto& self = *static_cast<MovieTrack*>(track);
    const std::size_t count = self.data.copy(reinterpret_cast<char*>(into), std::size_t(size), self.position);
    self.position += count;
    return count > 0 ? int(count) : AVERROR_EOF;
}

std::int64_t MovieTrack::Seek(void* track, std::int64_t offset, int whence)
{
    auto& self = *static_cast<MovieTrack*>(track);
    if (whence & AVSEEK_SIZE)
        return std::ssize(self.data);
    // Only absolute positions are taken. The end itself is allowed, where Read reports the end of
    // the file; anything beyond would make its copy throw.
    if ((whence & ~AVSEEK_FORCE) != SEEK_SET || offset < 0 || offset > std::ssize(self.data))
        return AVERROR(EINVAL);
    self.position = std::size_t(offset);
    return offset;
}
