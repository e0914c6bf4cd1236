#pragma once

#include "engine/ui/layout/layout_group.h"

// Children in cells of one size, row by row; with a number of rows, column by column.
class GridLayout : public LayoutGroup {
public:
    Vec2 CellSize() const { return cellSize; }
    void SetCellSize(Vec2 value);
    Vec2 Spacing() const { return spacing; }
    void SetSpacing(Vec2 value);
    void SetColumns(std::int32_t count);
    // How many more cells fill the last row, and the rows below it down to this height.
    std::int32_t FreeCells(std::int32_t taken, float height) const;

    float Preferred(int axis) const override;
    void Arrange(int axis) override;

private:
    // Of the columns (axis 0) or the rows.
    int LineCount(int axis) const;
    int ColumnsThatFit() const;
    float LengthOf(int cells, int axis) const;

    Vec2 cellSize{100, 100};
    Vec2 spacing{0, 0};
    std::int32_t columns = 0;  // 0: as many as fit
    std::int32_t rows = 0;     // for grids that grow sideways
    bool alignEachRow = false; // a short row is aligned by itself, instead of keeping to the columns
    FIELDS_OF(LayoutGroup, cellSize, spacing, columns, rows, alignEachRow)
};
