#include "screens/story/played_story_popup.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/input/input.h"
#include "framework/story/bm_tutorial.h"
#include "screens/story/story_player.h"

void PlayedStoryPopup::Start()
{
    StoryPopup::Start();
    for (const auto& [button, change] : {std::pair(playBtn, &StoryPlayer::PauseStory),
                                         {puaseBtn, &StoryPlayer::PauseStory},
                                         {touchPlayBtn, &StoryPlayer::TouchPlayStory}})
        button->OnPress().Subscribe(this, [this, change] {
            (*Player().*change)();
            ShowMode();
        });
    ShowMode();
    EndByBackKey();

    Player()->Steps().Where([](std::int32_t step) { return step == 1; }).Subscribe(this, [this] { CloseSelf(); });
    LoadScript().Subscribe(this, [this](const std::optional<std::string>& script) { Begin(script); });
}

void PlayedStoryPopup::Begin(const std::optional<std::string>& script)
{
    if (!script)
        return PassOver("it is missing");
    try {
        ReadScript(*script);
    } catch (const JsonError& error) {
        return PassOver(error.what());
    }
    Player()->editorMode = arg->editorMode;
    Player()->Object()->Show(true);
}

// The manager's rule leaves these popups alone. A key that has been held since an earlier story doesn't count.
void PlayedStoryPopup::EndByBackKey()
{
    if (BMTutorial::IsPlaying())
        return;
    // The same stroke may just have closed what lay over the story.
    EveryFrame().Subscribe(this, [this, wasHeld = Input::IsBackHeld(), wasInFront = true]() mutable {
        const bool isHeld = Input::IsBackHeld();
        const bool isStroke = !std::exchange(wasHeld, isHeld) && isHeld;
        const bool isInFront = Object()->Parent()->ChildList().back() == Object().Get();
        if (std::exchange(wasInFront, isInFront) && isInFront && isStroke)
            CloseSelf();
    });
}

void PlayedStoryPopup::ShowMode()
{
    playBtn->Object()->Show(!Player()->puase && !Player()->touchPlay);
    touchPlayBtn->Object()->Show(Player()->puase);
    puaseBtn->Object()->Show(Player()->touchPlay);
}

// Whoever waits for the end may set a speed of his own.
void PlayedStoryPopup::ClosePopup()
{
    Player()->EndStory();
    StoryPopup::ClosePopup();
}
