#pragma once

#include "engine/flow/clock.h"
#include "engine/ui/controls/scroll_area.h"

// Beside a scroll area whose content has one child for each page: brings it to rest on a page. A flick turns one page, a slow
// drag settles on the nearest. The content must be long enough for the last page to reach the place of the first.
class ScrollSnapRect : public PointerHandler {
public:
    float fastSwipeThresholdTime = 0.3f;           // a flick is shorter than this,
    std::int32_t fastSwipeThresholdDistance = 100; // and moves the content further than this, but less than the area's length
    float decelerationRate = 10;                   // the share of the remaining way that a glide covers in a second
    bool dragLock = false;                         // leaves drags to the scroll area alone
    FIELDS_OF(PointerHandler, fastSwipeThresholdTime, fastSwipeThresholdDistance, decelerationRate, dragLock)

    Reactive<std::int32_t> pageCount;
    Reactive<std::int32_t> currentPage;
    Reactive<bool> dragable; // while a drag moves the content

    // Measures the pages at the end of the frame and goes to the first, or the given one. Call it when the pages have changed.
    void Init();
    void Init(std::int32_t page);
    void SetPagePositions();

    // A jump, and a glide. The index is kept within the pages.
    void SetPage(std::int32_t aPageIndex);
    void LerpToPage(std::int32_t aPageIndex);
    void NextItem();
    void PrevItem();
    METHODS(SetPage, LerpToPage, NextItem, PrevItem)

    bool IsLastPage() const;
    std::int32_t GetNearestPage() const;

    // The page on which a glide has ended; and the beginning of a drag.
    Stream<Link<SceneObject>> OnFocusObject() const { return focusObject; }
    Stream<> OnDetachFocus() const { return detachFocusObject; }

    bool Takes(Gesture gesture) const override;
    bool SuitsDrag(Vec2 direction) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

protected:
    explicit ScrollSnapRect(int axis) : axis(axis) {}

    void Shown() override;
    void Hidden() override;
    void Update() override;

    // In each frame after the set-up in which it does not glide.
    virtual void UpdateAtRest() {}
    // Whether the content has left the place of the current page.
    bool IsOffPage() const;

private:
    void BeginSetUp();
    Sequence SetUp();
    bool HasPages() const;
    // Makes the page the goal of glides, and gives its index, kept within the pages. None when there are no pages.
    std::optional<std::int32_t> AimAt(std::int32_t page);
    Vec2 PlaceOf(std::int32_t page) const;
    void Glide();

    int axis;
    Link<ScrollArea> _scrollRectComponent;
    Link<SceneObject> _container;
    std::vector<float> pagePositions; // the content's anchored position that shows each page
    std::int32_t _fastSwipeThresholdMaxLimit = 0;

    RunSlot setUp;
    std::optional<std::int32_t> pageOfInit; // the set-up ends on it, whatever is asked meanwhile
    bool _init = false;
    bool _lerp = false;
    Vec2 _lerpTo;

    std::optional<std::int32_t> dragger; // the pointer that the content follows
    Micros heldBefore = 0;               // the drag
    Vec2 _startPosition;

    Subject<Link<SceneObject>> focusObject;
    Subject<> detachFocusObject;
};

class HorizontalScrollSnapRect : public ScrollSnapRect {
public:
    HorizontalScrollSnapRect() : ScrollSnapRect(0) {}
    FIELDS_OF(ScrollSnapRect)
};

// A flick down turns to the next page, so pages that follow each other downwards want `dragLock`. Its current page also follows
// free scrolling.
class VerticalScrollSnapRect : public ScrollSnapRect {
public:
    VerticalScrollSnapRect() : ScrollSnapRect(1) {}
    FIELDS_OF(ScrollSnapRect)

protected:
    void UpdateAtRest() override;
};
