#pragma once

#include "framework/lists/item_list.h"

// A list whose views come from asset packs, one load after another.
template<class T, class TInfo> class AddressableBaseScrollView : public ItemList<T, TInfo> {
    using List = ItemList<T, TInfo>;

public:
    FIELDS_OF(List)

    // Hides the present views and builds the list anew. A build ends early, without a word on OnItemListReplace, when a
    // load fails, when the list is hidden, or when a newer build takes its place.
    void SetItemList(std::vector<TInfo> list)
    {
        build.Stop();
        // A build that had nothing to wait for is over already, and its listener may have begun the next.
        if (const Running begun = this->Run(Build(std::move(list))); begun.IsRunning())
            build = begun;
    }

    // Also stops a build, and its load with it.
    void ClearItem()
    {
        build.Stop();
        List::DestroyViews(this->item);
        List::DestroyViews(leftovers);
    }

protected:
    // Gives one new object for the record, and completes.
    virtual Stream<Link<SceneObject>> NewObservableAsyncAsset(std::int32_t index, const TInfo& info) = 0;

private:
    Sequence Build(std::vector<TInfo> list)
    {
        this->FindScrollRect();
        SetViewsAside();
        for (std::int32_t index = 0; index < std::ssize(list); ++index) {
            const TInfo& info = list[index];
            if (const auto view = this->TakeRecycled(leftovers, info))
                Reuse(view, info, index);
            else
                co_await ForEach(NewObservableAsyncAsset(index, info), [&](Link<SceneObject> made) { Adopt(made, info, index); });
            if (!this->ImmediateRefresh)
                co_await this->PauseAfterStep();
        }
        List::DestroyViews(leftovers);
        this->itemListReplaceSubject.Publish(std::int32_t(this->item.size()));
    }

    void SetViewsAside()
    {
        leftovers.insert(leftovers.begin(), this->item.begin(), this->item.end());
        this->item.clear();
        std::erase(leftovers, nullptr);
        for (const auto& view : leftovers)
            view->Object()->Show(false);
    }

    void Reuse(Link<T> view, const TInfo& info, std::int32_t index)
    {
        this->Fill(view, info, index);
        view->Object()->Show(true);
        view->Object()->SetSiblingIndex(index);
        this->Append(view);
    }

    void Adopt(Link<SceneObject> made, const TInfo& info, std::int32_t index)
    {
        const auto view = made->Get<T>();
        made->SetParent(this->scrollRect->content);
        made->Show(true);
        made->SetSiblingIndex(index);
        this->InitFirstItem(made);
        this->Fill(view, info, index);
        this->Append(view);
    }

    RunSlot build;
    typename List::Views leftovers; // hidden; they outlast a build that is stopped, for the next one to reuse or destroy
};
