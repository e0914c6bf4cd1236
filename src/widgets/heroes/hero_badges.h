#pragma once

#include "engine/scene/component.h"
#include "widgets/cells/cell_parts.h"

// Shows a card's grade stars or class letters; none hides them. `badge`, a field of `card`, is made from the template `name`
// at `place` when it is first needed. The load goes into `load`.
template<class Badge, class Value> void ShowBadge(Component& card, Link<Badge>& badge, std::string_view name,
                                                  Link<SceneObject> place, std::optional<Value> value, Slot& load)
{
    load.End();
    ShowPart(badge, value.has_value());
    if (value && badge) {
        badge->Init(*value);
    } else if (value && place) {
        load = CellParts::Make(name, place).Subscribe(&card, [&badge, value](Link<SceneObject> made) {
            badge = made->Get<Badge>();
            badge->Init(*value);
        });
    }
}
