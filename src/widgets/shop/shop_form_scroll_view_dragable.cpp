#include "engine/ui/controls/scroll_area.h"

// On a vertical list inside a cell: hands the outer list the drags that go sideways, or that go on beyond the inner list's end.
class ShopFormScrollViewDragable : public PointerHandler {
public:
    Link<ScrollArea> childScrollView;
    float minThrehold = 0.01f;
    float maxThrehold = 0.99f;
    FIELDS_OF(PointerHandler, childScrollView, minThrehold, maxThrehold)

    bool Takes(Gesture gesture) const override { return gesture == Gesture::Drag; }

    void OnBeginDrag(const PointerEvent& event) override
    {
        allow = parentScrollView && parentScrollView->Takes(Gesture::Drag) && IsAllow(event);
        if (allow)
            parentScrollView->OnBeginDrag(event);
    }

    void OnDrag(const PointerEvent& event) override
    {
        if (allow)
            parentScrollView->OnDrag(event);
    }

    void OnEndDrag(const PointerEvent& event) override
    {
        if (std::exchange(allow, false))
            parentScrollView->OnEndDrag(event);
    }

protected:
    void Start() override { parentScrollView = Object()->Parent()->GetAbove<ScrollArea>(); }

private:
    bool IsAllow(const PointerEvent& event) const
    {
        // A list that fits is at both of its ends.
        const bool fits = childScrollView->content->transform.Height() <= childScrollView->Object()->transform.Height();
        const float position = childScrollView->NormalizedPosition().y;
        return std::abs(event.delta.x) > std::abs(event.delta.y) || (event.delta.y > 0 && (fits || position < minThrehold)) ||
               (event.delta.y < 0 && position > maxThrehold);
    }

    Link<ScrollArea> parentScrollView;
    bool allow = false; // the present drag
};
COMPONENT(ShopFormScrollViewDragable)
