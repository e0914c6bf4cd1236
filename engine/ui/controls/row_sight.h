#pragma once
#include "engine/core/geometry.h"
#include "engine/scene/component.h"

// Beside a scroll area whose content has a layout group: lets the rows that are out of sight rest, so that a list of
// thousands costs little more than what is seen of it.
class RowSight : public Component {
public:
    // How far, in units, a row may reach beyond its rectangle (badges, rims) without being cut off early.
    static constexpr float overhang = 64;

    FIELDS_OF(Component)

    // Goes before each settling of the layout.
    static void ReviewAll();

protected:
    void Shown() override;
    void Hidden() override;

private:
    void Review();

    // What the last review went by.
    Rect reviewedSight;
    std::int64_t reviewedArrangement = -1;
};
