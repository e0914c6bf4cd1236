#pragma once

#include "tools/viewer/command_line.h"

#include <set>

// Lets an ear hear screens, battles and stories as they come to a player.
namespace Listening {

struct Impression {
    float loudness = 0; // LUFS
    float peak = 0;     // dB
    std::set<std::string> music;
    std::vector<std::string> faults; // of the ear, and each sound that was asked for and is missing

    std::string ToRow(std::string_view name) const;
};

// The story's sets, which are no screens of their own: "story.1" and further.
std::vector<std::string> StoryNames();

// A battle is fought on auto play, and a story plays by itself; anything else is heard for some seconds after the line's steps.
Impression Hear(const CommandLine& line, const std::string& name);

} // namespace Listening
