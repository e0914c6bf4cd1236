#pragma once

#include "content/texts/language.h"
#include "engine/platform/window.h"

#include <span>

// What the viewer is asked to do.
struct CommandLine {
    struct Step {
        enum class Kind {
            Wait,
            Press,
            With,
            Row,
            Hold,
            Release,
            DragBy,
            Type,
            Back,
            Go,
            Frames,
            Cut,
            Late,
            Refusal,
            Days,
            Background,
            Missing,
            SignIn,
            Compare,
            Out,
            Strip
        };

        Kind kind;
        std::string text = {};
        float seconds = 0;
        Vec2 way = {};              // of a drag, in pixels to the right and down
        int count = 0;              // of a strip's frames, of days, or of taps
        bool isBeforeStrip = false; // which shows the reaction from its start

        // As a shell would hand it to the viewer; not for pictures.
        std::string ToWords() const;
    };

    static const std::string_view usage;

    // Throws std::invalid_argument, with the reason.
    static CommandLine Parse(std::span<const std::string> arguments);

    // "640,360"; none for any other text.
    static std::optional<Vec2> ParsePoint(std::string_view text);

    std::string name;
    bool isSheet = false; // then the name is a pattern
    std::vector<Step> steps;
    Language language = Language::English;
    Window::Options window{.offscreen = true, .isSeen = false};
    bool isNewPlayer = false;
    bool isSlow = false;                  // most of the content is still to be downloaded, over a bad line
    std::optional<std::uint32_t> tapSeed; // the tapper chooses the steps
    double tapMinutes = 1;
    bool meets = false;    // then the name is a pattern, and each press on those screens meets what can come between
    bool listens = false;  // then the name is a pattern, and those screens are heard
    std::string soundFile; // what the view sounds like
    bool listsNames = false;
    bool isVerbose = false;
};
