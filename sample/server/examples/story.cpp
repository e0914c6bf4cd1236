/*
 * Opens the scenario, webtoon, movie and chapter popups at chosen numbers. The first three share
 * one argument type, so their popup type has to be handed over when the argument is made.
 */
#include "framework/popup_args/story.h"
#include "engine/core/text_id.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

Ref<PopupBoxArg> Story(EPopupboxType popup, std::int32_t number)
{
    // The popup type given here should match the one in the table, which is why the entries below
    // write it twice.
    const auto story = Ref<PBStory>::Make(popup);
    story->storyValue = number;
    return story;
}

// Turns the number into part of the function, so that seven scenarios fit the table without a
// lambda each.
template<std::int32_t Number> Ref<PopupBoxArg> Scenario()
{
    return Story("PopupboxScenario"_popup, Number);
}

Ref<PopupBoxArg> Chapter()
{
    const auto chapter = Ref<PBScenarioIntro>::Make();
    chapter->scenarioIndex = 5;
    chapter->scenarioNameID = "story.chapter5"_text;
    chapter->scenarioChapterImageID = 5;
    return chapter;
}

const Popups popups{
    {"PopupboxScenario"_popup, Scenario<1>},
    {"PopupboxScenario"_popup, Scenario<2>, "pass"},
    {"PopupboxScenario"_popup, Scenario<3>, "plains"},
    {"PopupboxScenario"_popup, Scenario<4>, "peaks"},
    {"PopupboxScenario"_popup, Scenario<5>, "fen"},
    {"PopupboxScenario"_popup, Scenario<6>, "keep"},
    {"PopupboxScenario"_popup, Scenario<7>, "banner"},
    {"PopupboxWebtoon"_popup, [] { return Story("PopupboxWebtoon"_popup, 1); }},
    {"PopupboxMovie"_popup, [] { return Story("PopupboxMovie"_popup, 1); }},
    {"PopupboxScenarioIntro"_popup, Chapter},
};

} // namespace
} // namespace Examples
