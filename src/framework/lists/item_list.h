#pragma once

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/scroll_area.h"

// What lists of every kind of view share. A list stands on the object of its scroll area, whose content holds the views.
// Views that are scrolled out of sight rest: they are not drawn, not laid out inside, and get no per-frame hooks.
class ItemListBase : public Component {
public:
    Link<ScrollArea> scrollRect;  // looked up at each filling
    bool ImmediateRefresh = true; // false spreads a filling over time
    float refreshTime = 0.05f;    // seconds between its steps
    FIELDS_OF(Component, ImmediateRefresh, refreshTime)

    // The number of views, after each filling.
    Stream<std::int32_t> OnItemListReplace() const { return itemListReplaceSubject; }

    // For other records, or another order of theirs.
    void ScrollToStart();

protected:
    // Wires a new view, once.
    virtual void InitFirstItem(Link<SceneObject>) {}

    void FindScrollRect();
    // A shown and wired copy, as the last child of the content.
    Link<SceneObject> CopyIntoContent(const SceneObject& original);
    // Whether one step of a paced filling has made as many views as a frame has time for.
    bool IsStepFull(std::int32_t viewsMade) const;
    // Lasts `refreshTime`, and at least until the next frame.
    Sequence PauseAfterStep();

    Subject<std::int32_t> itemListReplaceSubject;
};

// A list with one view `T` for each record `TInfo`. Screens derive from BaseScrollView or AddressableBaseScrollView.
template<class T, class TInfo> class ItemList : public ItemListBase {
public:
    using Views = std::vector<Link<T>>;

    Views item; // in the order of the records
    FIELDS_OF(ItemListBase)

    // The view that the player has touched.
    Stream<Link<T>> OnItemSelect() const { return itemClickSubject; }
    // Each view, right after it was given its record.
    Stream<Link<T>> OnItemInit() const { return itemInitSubject; }

protected:
    // Makes a view, new or used, show a record.
    virtual void InitItem(Link<T> obj, const TInfo& info, std::int32_t index) = 0;
    // Chooses a view of the last filling to show this record; none has a new one made.
    virtual Link<T> RecycleItem(const Views& /*items*/, const TInfo& /*info*/) { return {}; }

    // The subclass's choice, which is taken out of the leftovers.
    Link<T> TakeRecycled(Views& leftovers, const TInfo& info)
    {
        const auto view = RecycleItem(leftovers, info);
        if (const auto place = view ? std::ranges::find(leftovers, view) : leftovers.end(); place != leftovers.end())
            leftovers.erase(place);
        return view;
    }

    // A record that can't be shown is logged and keeps its view, so that the list stays whole.
    void Fill(Link<T> view, const TInfo& info, std::int32_t index)
    {
        Guard("filling a list", [&] { InitItem(view, info, index); });
    }

    void Append(Link<T> view)
    {
        item.push_back(view);
        itemInitSubject.Publish(view);
    }

    // From the last to the first, so that the content need not close a gap each time.
    static void DestroyViews(Views& views)
    {
        const Views doomed = std::exchange(views, {});
        for (auto view = doomed.rbegin(); view != doomed.rend(); ++view)
            if (*view)
                (*view)->Object()->Destroy();
    }

    Subject<Link<T>> itemClickSubject; // for the subclass to publish on

private:
    Subject<Link<T>> itemInitSubject;
};
