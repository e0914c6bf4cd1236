#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

class UnitProfile;
struct BRUnitInfo;

// Cells and cards come in many templates. Each template has only the parts that it needs, and rare parts are made on first use.
namespace CellParts {

// Gives each cell its record. Cells without one are hidden, and records without a cell are dropped.
template<class Cells, class Records> void Deal(const Cells& cells, const Records& records)
{
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->Object()->Show(i < records.size());
        if (i < records.size())
            cells[i]->Init(records[i]);
    }
}

// A new part from a template of the shared pack, as the last child of `parent`. A missing template gives no value.
Stream<Link<SceneObject>> Make(std::string_view name, Link<SceneObject> parent);

// Shows `part`, a field of `cell`, which is first made from that template if there is none. The load goes into `load`.
void ShowOrMake(Component& cell, Link<SceneObject>& part, std::string_view name, Slot& load);

// Shows the face of an item's wearer in `thumbnail`, a field of `cell`, which is made at `place` when it is first needed.
// Without a wearer or a place it is hidden.
void ShowWearer(Component& cell, Link<UnitProfile>& thumbnail, Link<SceneObject> place, Ref<BRUnitInfo> wearer, Slot& load);

// The point of the screen at which an object stands, in pixels; none for one that is on no canvas.
std::optional<Vec3> ScreenPointOf(const SceneObject& object);

} // namespace CellParts
