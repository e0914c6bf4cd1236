#pragma once

#include "framework/lists/row_scroll_view.h"
#include "screens/world_raid/world_raid_single_play_room_scroll_view_item.h"

// The raids to fight alone. At most one is unfolded.
class WorldRaidSinglePlayRoomScrollView : public RowScrollView<WorldRaidSinglePlayRoomScrollViewItem, Ref<const DungeonData>> {
public:
    using Item = WorldRaidSinglePlayRoomScrollViewItem;
    FIELDS_OF(RowScrollView)

    // Unfolds the highest raid that is open.
    void OpenNextPlayDungeon();
    // The one that was just unfolded.
    Stream<Link<Item>> OnFocusItem() const { return focuses; }

protected:
    void InitItem(Link<Item> view, const Ref<const DungeonData>& dungeon, std::int32_t index) override;

private:
    void Focus(Link<Item> unfolded);
    Sequence ScrollTo(Link<Item> view);

    Subject<Link<Item>> focuses;
};
