#pragma once

#include "engine/scene/scene_object.h"

// Fills a list, or shows the note that stands in its place while there is nothing to list.
template<class List, class Rows> void ShowRowsOr(Link<SceneObject> note, Link<List> list, const Rows& rows)
{
    note->Show(rows.empty());
    list->Object()->Show(!rows.empty());
    list->SetItemList(rows);
}
