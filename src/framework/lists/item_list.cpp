/*
 * Holds the steps of filling a list that don't depend on the type of its views. FindScrollRect
 * must run before CopyIntoContent, which puts its copies under the content found there;
 * ScrollToStart looks it up by itself. A paced filling asks IsStepFull when to stop and waits in
 * PauseAfterStep.
 */
#include "framework/lists/item_list.h"

#include "account/auth.h"
#include "engine/flow/clock.h"
#include "engine/ui/controls/row_sight.h"

void ItemListBase::ScrollToStart()
{
    FindScrollRect();
    if (scrollRect->horizontal)
        scrollRect->SetHorizontalPosition(0);
    if (scrollRect->vertical)
        scrollRect->SetVerticalPosition(1);
}

void ItemListBase::FindScrollRect()
{
    scrollRect = Object()->Get<ScrollArea>();
    if (!scrollRect || !scrollRect->content)
        throw std::logic_error(fmt::format("the list {} needs a ScrollArea with a content", Object()->Path()));
    Object()->GetOrAdd<RowSight>();
}

Link<SceneObject> ItemListBase::CopyIntoContent(const SceneObject& original)
{
    const auto copy = original.Copy(scrollRect->content);
    copy->Show(true);
    InitFirstItem(copy);
    return copy;
}

bool ItemListBase::IsStepFull(std::int32_t viewsMade) const
{
    const float frameTime = 1 / float(BMAuth::State().FpsValue);
    // With the default `refreshTime` of 0.05 and 30 frames a second, one view already fills a
    // step, as 0.05 is more than 0.033.
    return float(viewsMade) * refreshTime > frameTime;
}

// Several waits can fall into one long frame, and their steps would make it longer still.
Sequence ItemListBase::PauseAfterStep()
{
    const std::int64_t frame = Clock::FrameCount();
    co_await Seconds(refreshTime);
    if (Clock::FrameCount() == frame)
        co_await NextFrame();
}
