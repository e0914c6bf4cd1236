#pragma once

#include <set>
#include <string>
#include <vector>

// Hears what the mixer puts out, frame by frame and so faster than real time, and finds what a player's ear would.
class Ear {
public:
    // Where a screen's loudness belongs, in LUFS: two of them are never more than 3 dB apart.
    static constexpr float Quietest = -25.5f, Loudest = -22.5f;

    // Opens the mixer, before anything sounds.
    Ear();

    // What has sounded in the frame that has just passed.
    void Listen(double seconds);

    // By the gated measure of ITU-R BS.1770, in LUFS; -70 for silence.
    float Loudness() const;
    // In dB. Above 0 a device has to hold it down or cut it off.
    float Peak() const;
    const std::set<std::string>& Music() const { return music; }
    std::vector<std::string> Faults() const;

    // As a sound file.
    void Write(const std::string& file) const;

private:
    std::vector<float> samples; // left and right in turn
    double seconds = 0, nextLook = 0;
    std::set<std::string> music;
    std::set<std::string> clashes;
};
