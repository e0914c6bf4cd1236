#pragma once

#include "engine/core/log.h"
#include "framework/lists/item_list.h"

// A list whose views are copies of objects that it chooses for each record. Most lists need no more than RowScrollView.
template<class T, class TInfo> class BaseScrollView : public ItemList<T, TInfo> {
    using List = ItemList<T, TInfo>;

public:
    FIELDS_OF(List)

    // Replaces all views by one for each record. A paced filling reuses none, and goes on while the list is hidden.
    void SetItemList(std::vector<TInfo> list)
    {
        refreshFunc.Stop();
        if (this->ImmediateRefresh)
            Refresh(list);
        else
            refreshFunc = RunWith(this, DelayRefresh(std::move(list)));
    }

    // Also stops a paced filling. Publishes nothing.
    void ClearItem()
    {
        refreshFunc.Stop();
        List::DestroyViews(this->item);
    }

protected:
    // The object to copy for this record's view: one of the scene, or the Root of a template.
    virtual const SceneObject& CreateItemAsset(const TInfo& current) = 0;

private:
    Link<T> MakeView(const TInfo& info) { return this->CopyIntoContent(CreateItemAsset(info))->template Get<T>(); }

    void Refresh(const std::vector<TInfo>& list)
    {
        this->FindScrollRect();
        auto leftovers = std::exchange(this->item, {});
        std::erase(leftovers, nullptr);

        // All take their places before the first is filled, or each that reads its size while it is filled would have the whole
        // content laid out again.
        typename List::Views views;
        for (const TInfo& info : list) {
            const auto used = this->TakeRecycled(leftovers, info);
            if (used)
                used->Object()->MoveToLast();
            views.push_back(used ? used : MakeView(info));
        }
        for (std::int32_t index = 0; index < std::ssize(list); ++index) {
            this->Fill(views[index], list[index], index);
            this->Append(views[index]);
        }
        List::DestroyViews(leftovers);
        this->itemListReplaceSubject.Publish(std::int32_t(list.size()));
    }

    Sequence DelayRefresh(std::vector<TInfo> list)
    {
        List::DestroyViews(this->item);
        co_await NextFrame();
        this->FindScrollRect();
        std::int32_t index = 0;
        std::int32_t madeInStep = 0;
        for (const TInfo& info : list) {
            const auto view = MakeView(info);
            this->Fill(view, info, index++);
            this->Append(view);
            if (!this->IsStepFull(++madeInStep))
                continue;
            madeInStep = 0;
            co_await this->PauseAfterStep();
        }
        co_await NextFrame();
        this->itemListReplaceSubject.Publish(index);
        Log::Info("UpdateRefresh");
    }

    RunSlot refreshFunc;
};
