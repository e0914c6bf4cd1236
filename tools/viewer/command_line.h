#pragma once

#include "content/texts/language.h"
#include "engine/platform/window.h"

#include <span>

// What the viewer is asked to do.
struct CommandLine {
    struct Step {
        enum class Kind { Wait, Press, Type, Back, Out };

        Kind kind;
        std::string text = {};
        float seconds = 0;
    };

    static const std::string_view usage;

    // Throws std::invalid_argument, with the reason.
    static CommandLine Parse(std::span<const std::string> arguments);

    std::string name;
    std::vector<Step> steps;
    Language language = Language::English;
    Window::Options window{.offscreen = true};
    bool listsNames = false;
    bool isVerbose = false;
};
