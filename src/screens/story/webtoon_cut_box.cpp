/*
 * Brings a panel into view. ActionInit notes its place and moves it aside, and Steps then moves
 * the page to it and lets it come in.
 */
#include "screens/story/webtoon_cut_box.h"

#include "engine/ui/tweens.h"

COMPONENT(WebtoonCutBox)

namespace {

Vec2 OffsetOf(WebtoonCutBox::AppearAction type)
{
    using enum WebtoonCutBox::AppearAction;
    switch (type) {
    case LeftIn: return StorySides::Left;
    case RightIn: return StorySides::Right;
    case TopIn: return {0, 720};
    case BottomIn: return {0, -720};
    case None: return {};
    }
    return {};
}

} // namespace

void WebtoonCutBox::ActionInit(Link<SceneObject> player)
{
    WebtoonBaseAction::ActionInit(player);
    // Read before the offset is added, since Steps needs the true place for both the page and the
    // panel.
    posOriginal = Object()->transform.AnchoredPosition();
    Object()->transform.SetAnchoredPosition(posOriginal + OffsetOf(actionType));
    Object()->Show(actionType == AppearAction::None);
}

Sequence WebtoonCutBox::Steps()
{
    // For a panel at (300, -200) the page goes to (-300, 200), so the two cancel out.
    co_await Tweens::MoveAnchored(rootBox, -posOriginal, cameraActionTime);
    Object()->Show(true);
    // Not awaited: the wait below lasts just as long, also for a panel that does not slide.
    if (actionType != AppearAction::None)
        Tweens::MoveAnchored(Object(), posOriginal, actionTime);
    co_await Seconds(actionTime);
    co_await Seconds(endWaitTime);
}
