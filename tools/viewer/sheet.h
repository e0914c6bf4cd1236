#pragma once

#include "engine/draw/pixels.h"

#include <string>

// Small pictures of the screen in rows, each below its caption.
class Sheet {
public:
    static constexpr std::size_t Capacity = 12;

    // Draws the caption, and so paints over the window's frame.
    void Add(const Pixels& picture, std::string_view caption, bool isFaulty = false);
    // What doesn't fit on one picture goes on in "name-2.png" and further. Throws when a file can't be written.
    void Write(const std::filesystem::path& file) const;

private:
    std::vector<Pixels> tiles;
};

// Draws the screen as it stands.
Pixels TakePicture();
void WritePicture(const Pixels& picture, const std::filesystem::path& file);
