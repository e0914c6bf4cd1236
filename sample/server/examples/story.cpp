#include "framework/popup_args/story.h"
#include "engine/core/text_id.h"
#include "sample/server/examples/examples.h"

namespace Examples {
namespace {

template<std::int32_t Number, EPopupboxType Type = PopupboxScenario> Ref<PopupBoxArg> Story()
{
    const auto story = Ref<PBStory>::Make(Type);
    story->storyValue = Number;
    return story;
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
    {PopupboxScenario, Story<1>},
    {PopupboxScenario, Story<2>, "pass"},
    {PopupboxScenario, Story<3>, "plains"},
    {PopupboxScenario, Story<4>, "peaks"},
    {PopupboxScenario, Story<5>, "fen"},
    {PopupboxScenario, Story<6>, "keep"},
    {PopupboxScenario, Story<7>, "banner"},
    {PopupboxWebtoon, Story<1, PopupboxWebtoon>},
    {PopupboxMovie, Story<1, PopupboxMovie>},
    {PopupboxScenarioIntro, Chapter},
};

} // namespace
} // namespace Examples
