#pragma once

#include "framework/lists/base_scroll_view.h"

// The usual list: it copies one hidden row for each record, and gives the record to the copy's `Init`.
//
//   class MailScrollView : public RowScrollView<MailRow, Ref<BRPostInfo>> {};
//   COMPONENT(MailScrollView)
//
// Where news from others draws the list anew, `bool Shows(const TInfo&)` lets a row stay for what it has shown before: a finger
// that is on one of its buttons goes on pressing that.
template<class T, class TInfo> class RowScrollView : public BaseScrollView<T, TInfo> {
    using List = BaseScrollView<T, TInfo>;

public:
    Link<SceneObject> origin; // the row that is copied
    FIELDS_OF(List, origin)

protected:
    void Created() override { origin->Show(false); }
    const SceneObject& CreateItemAsset(const TInfo&) override { return *origin; }

    // A row that wants to know its place takes that too.
    void InitItem(Link<T> row, const TInfo& info, std::int32_t index) override
    {
        if constexpr (requires { row->Init(info, index); })
            row->Init(info, index);
        else
            row->Init(info);
    }

    Link<T> RecycleItem(const typename List::Views& rows, const TInfo& info) override
    {
        if constexpr (requires { rows.front()->Shows(info); })
            for (const auto& row : rows)
                if (row->Object()->IsOn() && row->Shows(info))
                    return row;
        return {};
    }
};
