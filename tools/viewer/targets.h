#pragma once

#include "engine/core/geometry.h"

#include <string>
#include <vector>

// What a finger can touch on the present screen.
struct Target {
    std::string path; // one for all cells of a list
    Vec2 point;       // pixels from the upper left, as the viewer takes them
    bool takesDrags = false;
    bool takesText = false;
    bool isMainAction = false;

    // As a step names it.
    std::string Pixel() const;

    static std::vector<Target> FindAll();
};

// The scene, and the popups on it.
std::vector<std::string> OpenScreens();
