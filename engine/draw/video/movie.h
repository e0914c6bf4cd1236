#pragma once

#include "engine/draw/pixels.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <string>
#include <thread>

// A movie that another thread decodes, a few pictures ahead of the one that is shown.
class Movie {
public:
    // The whole sound track, left and right in turn.
    struct Sound {
        static constexpr int channels = 2;
        static constexpr int rate = 44100;
        std::vector<std::int16_t> samples;
    };

    // The whole of an MP4 file.
    explicit Movie(std::string data);

    // Whether the sound and the first picture are there, or all that will ever come.
    bool IsReady() const;
    Sound TakeSound();
    // The latest picture that is due after so many seconds, if it is a new one.
    std::optional<Pixels> TakePicture(double seconds);
    // Whether the last picture has been taken and has had its time.
    bool IsOver(double seconds) const;
    // Empty unless decoding has failed.
    std::string Error() const;

private:
    struct Picture {
        double seconds;
        Pixels pixels;
    };

    void Decode(const std::string& data, const std::stop_token& stop);

    mutable std::mutex mutex;
    std::condition_variable_any roomMade;
    std::deque<Picture> pictures;
    Sound sound;
    std::string error;
    double length = 0;
    bool isDecoded = false;
    std::jthread decoder; // last, so that it ends before the rest
};
