#pragma once

#include "engine/flow/stream.h"
#include "framework/popups/popup_box_arg.h"

// For the popups that play a scenario, a webtoon or a movie.
struct PBStory : PopupBoxArg {
    explicit PBStory(EPopupboxType popup) : popup(popup) {}
    EPopupboxType Popup() const override { return popup; }

    const EPopupboxType popup;
    bool editorMode = false;
    std::int32_t storyValue = 0;      // which one to play
    Subject<std::int32_t> subjectEnd; // once, when it has ended
};

// For the title of a chapter, before its story.
struct PBScenarioIntro : PopupBoxArg {
    OPENS(PopupboxScenarioIntro)

    std::int32_t scenarioIndex = 0;
    std::int32_t scenarioNameID = -1;
    std::int32_t scenarioChapterImageID = 0;
    Subject<std::int32_t> subjectComplete; // once, when it has been shown
};
