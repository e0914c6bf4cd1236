/*
 * Keeps at most one raid unfolded and tells which. A row that turns to Detail folds the others in
 * Focus and is then published, whether a press or OpenNextPlayDungeon unfolded it.
 */
#include "screens/world_raid/world_raid_single_play_room_scroll_view.h"

COMPONENT(WorldRaidSinglePlayRoomScrollView)

void WorldRaidSinglePlayRoomScrollView::InitItem(Link<Item> view, const Ref<const DungeonData>& dungeon, std::int32_t)
{
    view->Init(dungeon);
    view->OnChangeState().Subscribe(this, [this, view](Item::State state) {
        if (state == Item::State::Detail)
            Focus(view);
    });
}

void WorldRaidSinglePlayRoomScrollView::Focus(Link<Item> unfolded)
{
    for (const auto& view : item)
        if (view != unfolded)
            view->SetState(Item::State::Simple);
    focuses.Publish(unfolded);
}

void WorldRaidSinglePlayRoomScrollView::OpenNextPlayDungeon()
{
    Link<Item> next;
    for (const auto& view : item)
        if (view->IsOpen() && (!next || view->GetGroupID() > next->GetGroupID()))
            next = view;
    if (!next)
        return;
    next->SetState(Item::State::Detail);
    Run(ScrollTo(next));
}

Sequence WorldRaidSinglePlayRoomScrollView::ScrollTo(Link<Item> view)
{
    // Waits a frame so that the row's new size can reach the layout; the row may be gone by then.
    co_await NextFrame();
    if (!view || !scrollRect)
        co_return;
    const Transform& place = view->Object()->transform;
    // The distance of the row's top edge below the content's top: y = -300, pivot 0.5 and height
    // 100 give 300 - 50 = 250.
    const float above = -place.LocalPosition().y - (1 - place.Pivot().y) * place.Height();
    scrollRect->SetContentPosition({scrollRect->ContentPosition().x, above});
}
