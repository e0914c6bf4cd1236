#pragma once

#include "data/player/records/br_client_chat_info.h"
#include "engine/scene/template.h"
#include "framework/lists/base_scroll_view.h"

// A list of chat lines, oldest first.
class IChatScrollView {
public:
    using Line = Ref<BRClientChatInfo>;

    virtual Link<ScrollArea> GetScrollRect() = 0;
    // Appends one row.
    virtual void SetItem(const Line& line) = 0;
    // Shows the newest of these lines, and no others.
    virtual void SetItems(std::vector<Line> lines) = 0;
    virtual std::int32_t GetCount() const = 0;

protected:
    ~IChatScrollView() = default;
};

// The base of such lists. A `Row` has `Init(line)`, and keeps the line in `chatInfo`.
template<class Row> class ChatList : public BaseScrollView<Row, Ref<BRClientChatInfo>>, public IChatScrollView {
    using List = BaseScrollView<Row, Line>;

public:
    Ref<Template> createItem;
    std::uint32_t chatDisplayCount; // the rows that it keeps; a line that is appended comes on top of them
    FIELDS_OF(List, createItem, chatDisplayCount)

    Link<ScrollArea> GetScrollRect() override
    {
        this->FindScrollRect();
        return this->scrollRect;
    }

    void SetItem(const Line& line) override
    {
        DropOldestRows();
        const auto row = this->CopyIntoContent(createItem->Root())->template Get<Row>();
        this->Fill(row, line, GetCount());
        this->Append(row);
    }

    void SetItems(std::vector<Line> lines) override
    {
        if (lines.size() > chatDisplayCount)
            lines.erase(lines.begin(), lines.end() - chatDisplayCount);
        this->SetItemList(std::move(lines));
    }

    std::int32_t GetCount() const override { return std::int32_t(this->item.size()); }

protected:
    explicit ChatList(std::uint32_t rowsKept) : chatDisplayCount(rowsKept) {}

    const SceneObject& CreateItemAsset(const Line&) override { return createItem->Root(); }
    void InitItem(Link<Row> row, const Line& line, std::int32_t) override { row->Init(line); }

    Link<Row> RecycleItem(const List::Views& rows, const Line& line) override
    {
        const auto found = std::ranges::find(rows, line->uid, [](const Link<Row>& row) { return row->chatInfo->uid; });
        return found != rows.end() ? *found : nullptr;
    }

private:
    // What the player is reading stays where it is.
    void DropOldestRows()
    {
        const auto area = GetScrollRect();
        auto& rows = this->item;
        while (rows.size() > chatDisplayCount) {
            const float height = area->content->transform.Height();
            rows.front()->Object()->Destroy();
            rows.erase(rows.begin());
            const float lost = height - area->content->transform.Height();
            area->ShiftContent({0, -std::min(lost, area->ContentPosition().y)});
        }
    }
};
