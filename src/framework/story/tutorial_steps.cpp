/*
 * Shows the steps below a holder one at a time. Play does not hide those still to come, so HideAll
 * has to run first.
 */
#include "framework/story/tutorial_steps.h"

#include "framework/story/tutorial_item.h"

namespace TutorialSteps {

void HideAll(const SceneObject& holder)
{
    for (const auto& child : holder.Children())
        child->Show(false);
}

Sequence Play(Link<SceneObject> holder, std::function<void(Link<TutorialItem>)> begun)
{
    Link<TutorialItem> previous;
    for (const auto& child : holder->Children()) {
        const auto step = child->Get<TutorialItem>();
        if (!step)
            continue;
        child->Show(true);
        ShowPart(previous, false);
        begun(step);
        step->Play();
        // A step that is destroyed also ends the wait, else the sequence would hang.
        co_await Until([step] { return !step || step->IsComplete(); });
        previous = step;
    }
    ShowPart(previous, false);
}

} // namespace TutorialSteps
