/*
 * Builds lines of stats by copying a template row, and removes them again. The two functions share
 * one rule: a child that is on is a copy, and one that is off is a template, so Add has to turn
 * each copy on for Clear to find it.
 */
#include "widgets/items/stat_rows.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/label.h"
#include "framework/element_holders.h"

namespace StatRows {

Link<Pair3TextUI> Add(const Pair3TextUI& origin, Link<SceneObject> parent, const StatText& stat)
{
    const auto row = origin.Object()->Copy(parent)->Get<Pair3TextUI>();
    row->Object()->Show(true);
    row->text1->SetText(stat.Key);
    row->text2->SetText(stat.Value);
    // A passive's description has no value, and takes the whole row.
    ShowPart(row->text2, !stat.Value.empty());
    // Hidden by default; the returned link lets a caller show it again, as a comparison does.
    ShowPart(row->text3, false);
    return row;
}

void Clear(SceneObject& parent)
{
    for (const auto& child : parent.Children())
        if (child->IsOn())
            child->Destroy();
}

} // namespace StatRows
