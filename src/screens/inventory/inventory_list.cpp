/*
 * Gives cells to the rows in sight and one spare row on either side, and refills when scrolling or
 * a new width needs others. Fill works out the rows, pads the grid for those left out and hands
 * the matching part of the items to four views, one for each record type. Each cell is kept with
 * its item, which is how a touch finds what was touched.
 */
#include "screens/inventory/inventory_list.h"

#include "base/record_lists.h"

COMPONENT(InventoryList)

namespace {

// Above and below those in sight.
constexpr std::int32_t SpareRows = 1;

} // namespace

void InventoryList::Start()
{
    PassOnTouches(resourceScrollView);
    PassOnTouches(artifactScrollView);
    PassOnTouches(sceneCardScrollView);
    PassOnTouches(accessoryScrollView);
}

template<class View> void InventoryList::PassOnTouches(Link<View> view)
{
    view->OnItemSelect().Subscribe(this, [this](const typename View::Views::value_type& touched) {
        if (const auto cell = std::ranges::find(cells, touched->Object(), &InventoryCell::object); cell != cells.end())
            touches.Publish(*cell);
    });
}

void InventoryList::SetItemList(InventoryItems list)
{
    items = std::move(list);
    Fill();
    if (!Area()->IsDragged())
        Area()->SetContentPosition(Area()->ContentPosition());
}

void InventoryList::ScrollToTop()
{
    Area()->SetVerticalPosition(1);
}

void InventoryList::LateUpdate()
{
    // Measured without spare rows. With rows 3 to 9 filled, the sight moves freely over them, and
    // a refill comes when row 2 or row 10 is needed.
    const Rows needed = RowsInSight(0);
    if (needed.columns != filled.columns || needed.first < filled.first || needed.end > filled.end)
        Fill();
}

const InventoryList::GridShape& InventoryList::Shape() const
{
    return !items.empty() && items.front().Is<BRSceneCard>() ? sceneCardGrid : standardGrid;
}

std::int32_t InventoryList::RowCount(std::int32_t columns) const
{
    return (CountOf(items) + columns - 1) / columns;
}

InventoryList::Rows InventoryList::RowsInSight(std::int32_t spareRows) const
{
    const auto& [cellSize, spacing, padding] = Shape();
    const Vec2 pitch = cellSize + spacing;
    const Vec2 sight = Object()->transform.Size();
    // The last column has no spacing after it, so one is added back: a width of 340, less 20 of
    // padding, plus 10, over a pitch of 110 gives 3 columns.
    const std::int32_t columns = std::max(Truncate((sight.x - padding.left - padding.right + spacing.x) / pitch.x), 1);
    const std::int32_t rows = RowCount(columns);

    // Keeps overscroll from asking for rows that do not exist. The inner maximum holds the upper
    // bound at 0 when all rows fit.
    const float top = std::clamp(Area()->ContentPosition().y, 0.f, std::max(float(rows) * pitch.y - sight.y, 0.f));
    return {.columns = columns,
            .first = std::max(Truncate((top - padding.top) / pitch.y) - spareRows, 0),
            .end = std::min(Truncate((top + sight.y) / pitch.y) + 1 + spareRows, rows)};
}

void InventoryList::Fill()
{
    filled = RowsInSight(SpareRows);
    const std::span part(items.begin() + filled.first * filled.columns,
                         items.begin() + std::min(filled.end * filled.columns, CountOf(items)));
    ShapeGrid();
    cells.clear();
    FillView<BRResourceInfo>(resourceScrollView, part);
    FillView<BRArtifactInfo>(artifactScrollView, part);
    FillView<BRSceneCard>(sceneCardScrollView, part);
    FillView<BRAccessoryInfo>(accessoryScrollView, part);
    fillings.Publish();
}

void InventoryList::ShapeGrid()
{
    // A copy, so the padding grows for this filling alone: 4 rows left out above, at 110 each, add
    // 440.
    auto [cellSize, spacing, padding] = Shape();
    padding.top += float(filled.first) * (cellSize.y + spacing.y);
    padding.bottom += float(RowCount(filled.columns) - filled.end) * (cellSize.y + spacing.y);

    const auto grid = Area()->content->Get<GridLayout>();
    grid->SetCellSize(cellSize);
    grid->SetSpacing(spacing);
    grid->SetColumns(filled.columns);
    grid->SetPadding(padding);
}

// The lists of the other kinds come out empty.
template<class Record, class View> void InventoryList::FillView(Link<View> view, std::span<const InventoryItem> part)
{
    // Places in the view match places in `part` because a list holds one kind of record.
    view->SetItemList(RecordsOf<Record>(part));
    for (std::size_t place = 0; place < view->item.size(); ++place)
        cells.push_back({part[place], view->item[place]->Object()});
}
