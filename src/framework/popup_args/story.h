#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// For the popups that play a scenario, a webtoon or a movie.
struct PBStory : PopupBoxArg {
    bool editorMode = false;
    std::int32_t storyValue = 0;      // which one to play
    Subject<std::int32_t> subjectEnd; // once, when it has ended
};
