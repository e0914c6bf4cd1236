/*
 * Looks up the tutorial step that waits for the player and turns it into one touch. If a pointer
 * is in the open, its targets are touched; if there is none or a popup covers it, a known button
 * that leads on is looked for instead. Follow does one such touch and is meant to be called again
 * and again, with time passing in between.
 */
#include "support/pointer_follower.h"

#include "engine/ui/input/simulated_input.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_common_scene.h"
#include "framework/story/tutorial_item.h"
#include "framework/story/tutorial_pointer.h"

#include <ranges>

namespace PointerFollower {

namespace {

// "Touch" lies over a guide's words.
constexpr std::array WaysOn{"Buttons/skip", "PopupboxMovie/skip", "Touch",        "ConfirmBtn",
                            "Confirm",      "Continue",           "BtnReconnect", "CloseBtn"};

Link<TutorialPointer> OfPresentStep()
{
    // No step counts while the scene changes, nor one that is hidden or complete.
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

std::vector<Vec2> NextTouch()
{
    std::vector<Vec2> points;
    const auto pointer = Pointer();
    if (!pointer) {
        // The order of the names decides: with both "Confirm" and "CloseBtn" to be found,
        // "Confirm" is tapped.
        for (const char* name : WaysOn)
            if (const auto point = SimulatedInput::PointOfNamed(name))
                return {*point};
        return points;
    }
    for (const auto& target : pointer->Targets() | std::views::take(2))
        points.push_back(SimulatedInput::CenterOf(target));
    // A step without targets is left by its own skip button, if it has one.
    if (const auto touch = pointer->Object()->Get<TutorialItem>()->skipBtn; points.empty() && touch)
        points.push_back(SimulatedInput::CenterOf(touch->Object()));
    return points;
}

bool Follow()
{
    const auto points = NextTouch();
    SimulatedInput::Aim();
    if (points.size() > 1)
        SimulatedInput::Drag(points[0], points[1]);
    else if (!points.empty())
        SimulatedInput::Tap(points[0]);
    return !points.empty();
}

bool IsFreeInHub()
{
    return BMScene::CurrentScene() == SceneType::EMenu && !BMTutorial::IsPlaying() && !BMScene::isMoveScene();
}

} // namespace PointerFollower
