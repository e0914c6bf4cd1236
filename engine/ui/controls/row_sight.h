#pragma once

#include "engine/core/geometry.h"
#include "engine/scene/component.h"

// Beside a scroll area whose content has a layout group: lets the rows that are out of sight rest, so that a list of
// thousands costs little more than what is seen of it.
class RowSight : public Component {
public:
    // How far, in units, a row may reach beyond its rectangle (badges, rims) without being cut off early.
    static constexpr float Overhang = 64;

    FIELDS_OF(Component)

    // Goes before each settling of the layout.
    static void ReviewAll();

protected:
    void Shown() override;
    void Hidden() override;

private:
    struct Row {
        Link<SceneObject> object;
        Rect place; // in the content; empty for one that never rests
        bool rests;
    };

    void Review();
    void MeasureRows(const SceneObject& content);

    std::vector<Row> rows;
    std::int64_t measuredArrangement = -1;
};
