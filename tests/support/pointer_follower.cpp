#include "support/pointer_follower.h"

#include "engine/ui/input/simulated_input.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_common_scene.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_pointer.h"

namespace PointerFollower {

namespace {

// "Touch" lies over a guide's words.
constexpr std::array WaysOn{"Buttons/skip", "PopupboxMovie/skip", "Touch",        "ConfirmBtn",
                            "Confirm",      "Continue",           "BtnReconnect", "CloseBtn"};

Link<TutorialPointer> OfPresentStep()
{
    const auto steps = BMTutorial::common();
    const auto step = steps && !BMScene::isMoveScene() ? steps->currentTutorialStep : nullptr;
    return step && step->IsShown() && !step->IsComplete() ? step->Object()->Get<TutorialPointer>() : nullptr;
}

} // namespace

bool IsTaught()
{
    return bool(OfPresentStep());
}

Link<TutorialPointer> Pointer()
{
    const auto pointer = OfPresentStep();
    return pointer && !pointer->IsCovered() ? pointer : nullptr;
}

bool Follow()
{
    const auto pointer = Pointer();
    if (!pointer)
        return std::ranges::any_of(WaysOn, SimulatedInput::TapNamed);
    const auto targets = pointer->Targets();
    const auto touch = pointer->Object()->Get<TutorialItem>()->skipBtn;
    if (targets.size() > 1)
        SimulatedInput::Drag(SimulatedInput::CenterOf(targets[0]), SimulatedInput::CenterOf(targets[1]));
    else if (!targets.empty())
        SimulatedInput::Tap(SimulatedInput::CenterOf(targets[0]));
    else if (touch)
        SimulatedInput::Tap(SimulatedInput::CenterOf(touch->Object()));
    return !targets.empty() || touch;
}

bool IsFreeInHub()
{
    return BMScene::CurrentScene() == SceneType::EMenu && !BMTutorial::IsPlaying() && !BMScene::isMoveScene();
}

} // namespace PointerFollower
