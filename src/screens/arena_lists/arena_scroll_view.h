#pragma once

#include "data/rules/arenas/arena_kinds.h"
#include "framework/lists/base_scroll_view.h"

// A list that serves all arenas: each row is told whose list it stands in.
template<class Row, class Info> class ArenaScrollView : public BaseScrollView<Row, Info> {
    using List = BaseScrollView<Row, Info>;

public:
    Link<SceneObject> obj;   // the row that is copied
    Link<SceneObject> empty; // explains a list without rows
    FIELDS_OF(List, obj, empty)

    void ShowList(ArenaKind kind, std::vector<Info> records)
    {
        arena = kind;
        empty->Show(records.empty());
        this->SetItemList(std::move(records));
    }

protected:
    void Created() override { obj->Show(false); }
    const SceneObject& CreateItemAsset(const Info&) override { return *obj; }
    void InitItem(Link<Row> row, const Info& info, std::int32_t index) override { row->initInfo(arena, index, info); }

private:
    ArenaKind arena = ArenaKind::Arena;
};
