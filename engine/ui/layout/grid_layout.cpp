#include "engine/ui/layout/grid_layout.h"

#include "engine/core/numbers.h"
#include "engine/ui/interface_parts.h"
#include "engine/ui/layout/fitter.h"

COMPONENT(GridLayout)

void GridLayout::SetCellSize(Vec2 value)
{
    cellSize = value;
    Changed();
}

void GridLayout::SetSpacing(Vec2 value)
{
    spacing = value;
    Changed();
}

void GridLayout::SetColumns(std::int32_t count)
{
    columns = count;
    Changed();
}

std::int32_t GridLayout::FreeCells(std::int32_t taken, float height) const
{
    const int cellsInLine = columns > 0 ? columns : ColumnsThatFit();
    const int takenLines = (taken + cellsInLine - 1) / cellsInLine;
    const int linesInSight = Truncate((height - PaddingAlong(1) + spacing.y) / (cellSize.y + spacing.y));
    return std::max(takenLines, linesInSight) * cellsInLine - taken;
}

float GridLayout::Preferred(int axis) const
{
    return LengthOf(LineCount(axis), axis) + PaddingAlong(axis);
}

void GridLayout::Arrange(int axis)
{
    const int count = ChildCount();
    const int fillAxis = rows > 0 ? 1 : 0;
    const int cellsInLine = LineCount(fillAxis);
    const int lines = LineCount(axis);

    int index = 0;
    for (SceneObject* child : Object()->ChildList()) {
        if (!Counts(*child))
            continue;
        const int line = index / cellsInLine;
        const int cell = axis == fillAxis ? index % cellsInLine : line;
        const int cells = axis == fillAxis && alignEachRow ? std::min(cellsInLine, count - line * cellsInLine) : lines;
        const float start = AlignedStart(axis, LengthOf(cells, axis)) + float(cell) * (cellSize[axis] + spacing[axis]);
        Place(*child, axis, start, cellSize[axis]);
        ++index;
    }
}

int GridLayout::LineCount(int axis) const
{
    const int count = ChildCount();
    if (count == 0)
        return 0;
    const int fillAxis = rows > 0 ? 1 : 0;
    const int cellsInLine = std::min(count, rows > 0 ? rows : columns > 0 ? columns : ColumnsThatFit());
    return axis == fillAxis ? cellsInLine : (count + cellsInLine - 1) / cellsInLine;
}

// A grid whose width follows its content has room for any number.
int GridLayout::ColumnsThatFit() const
{
    constexpr float tolerance = 0.01f;
    const Fitter* fitter = InterfaceParts::Peek(*Object()).fitter;
    const float step = cellSize.x + spacing.x;
    if (step <= 0 || (fitter && fitter->Fits(0)))
        return std::numeric_limits<int>::max();
    return std::max(1, Truncate((Room(0) + spacing.x + tolerance) / step));
}

float GridLayout::LengthOf(int cells, int axis) const
{
    return cells > 0 ? float(cells) * (cellSize[axis] + spacing[axis]) - spacing[axis] : 0;
}
