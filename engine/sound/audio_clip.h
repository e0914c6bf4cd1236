#pragma once

#include "engine/flow/load.h"
#include "engine/scene/pack.h"

#include <cstdint>
#include <functional>
#include <future>
#include <vector>

// A sound. It is decoded on another thread, and only when there is a device to play it.
class AudioClip {
public:
    struct Samples {
        std::vector<std::int16_t> values; // the channels of each moment side by side
        int channels = 2;                 // 1 or 2
        int rate = 44100;
    };

    // The entry of that name with .wav, .mp3 or .ogg.
    static Ref<AudioClip> Read(Pack& pack, std::string_view name);
    static Ref<AudioClip> Resolve(Json address) { return ResolveAsset<AudioClip>(address); }
    // Gives the clip once it can play without delay; none for none.
    static Load<Ref<AudioClip>> WhenDecoded(Ref<AudioClip> clip);

    AudioClip(std::string name, Samples samples);
    // On any thread, and once for each device that it is played on.
    AudioClip(std::string name, double seconds, std::function<Samples()> decode);
    AudioClip(const AudioClip&) = delete;
    ~AudioClip();

    const std::string& Name() const { return name; }
    double Length() const { return seconds; }
    // The device's buffer; 0 while the decoding, which this begins, still runs.
    unsigned Buffer();

private:
    std::string name;
    double seconds;
    std::function<Samples()> decode;
    std::future<Samples> decoding;
    unsigned buffer = 0;
    unsigned device = 0; // the mixer's number for the one that has the buffer
};
