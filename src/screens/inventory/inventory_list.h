#pragma once

#include "engine/ui/layout/grid_layout.h"
#include "screens/inventory/inventory_item.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/cells/scene_card_scroll_view.h"
#include "widgets/items/item_scroll_views.h"

// An item, and the cell or card that shows it at present.
struct InventoryCell {
    InventoryItem item;
    Link<SceneObject> object;
};

// A grid of items of any kind. Four lists share its scroll area. Only the rows in sight and those next to them have cells, and
// the grid's padding stands in for the rest, so that a thousand items cost no more than forty.
class InventoryList : public Component {
public:
    struct GridShape {
        Vec2 cellSize, spacing;
        Padding padding;
        FIELDS(cellSize, spacing, padding)
    };

    Link<ResourceRewardScrollView> resourceScrollView;
    Link<ArtifactScrollView> artifactScrollView;
    Link<SceneCardScrollView> sceneCardScrollView;
    Link<AccessoryScrollView> accessoryScrollView;
    GridShape standardGrid, sceneCardGrid;
    FIELDS_OF(Component, resourceScrollView, artifactScrollView, sceneCardScrollView, accessoryScrollView, standardGrid,
              sceneCardGrid)

    // Stays where it is scrolled to, as far as the new list reaches.
    void SetItemList(InventoryItems list);
    void ScrollToTop();

    const InventoryItems& Items() const { return items; }
    const std::vector<InventoryCell>& Cells() const { return cells; }

    Stream<InventoryCell> OnItemSelect() const { return touches; }
    // After a filling or a scroll has made the cells anew: whoever marks cells does so again.
    Stream<> OnCellsMade() const { return fillings; }

protected:
    void Start() override;
    void LateUpdate() override;

private:
    // The rows that have cells: from `first` up to, but without, `end`.
    struct Rows {
        std::int32_t columns = 1, first = 0, end = 0;
    };

    Link<ScrollArea> Area() const { return Object()->Get<ScrollArea>(); }
    const GridShape& Shape() const;
    std::int32_t RowCount(std::int32_t columns) const;
    Rows RowsInSight(std::int32_t spareRows) const;
    void Fill();
    void ShapeGrid();
    template<class Record, class View> void FillView(Link<View> view, std::span<const InventoryItem> part);
    template<class View> void PassOnTouches(Link<View> view);

    InventoryItems items;
    std::vector<InventoryCell> cells;
    Rows filled;
    Subject<InventoryCell> touches;
    Subject<> fillings;
};
