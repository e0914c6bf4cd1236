/*
 * Moves the content of a scroll area so that it stops on a page. Init or Shown starts SetUp, which
 * measures the pages, jumps to the wanted one and then lets Update work. A finished drag picks a
 * page for LerpToPage; AimAt stores its place in `_lerpTo`, and Glide goes there frame by frame
 * and publishes the page on arrival. `currentPage` names the goal from the start of a glide, not
 * from its end.
 */
#include "framework/pagers/scroll_snap_rect.h"

#include "base/record_lists.h"
#include "engine/core/numbers.h"

COMPONENT(HorizontalScrollSnapRect)
COMPONENT(VerticalScrollSnapRect)

namespace {

// Content that is nearer to a page than this, in units, is on it.
constexpr float PageTolerance = 1;

} // namespace

void ScrollSnapRect::Init()
{
    pageOfInit = 0;
    BeginSetUp();
}

void ScrollSnapRect::Init(std::int32_t page)
{
    // The page is published as given; it is brought within the pages later, when the set-up calls
    // SetPage.
    currentPage.Set(page);
    pageOfInit = page;
    BeginSetUp();
}

void ScrollSnapRect::SetPagePositions()
{
    if (!HasPages())
        return;
    _fastSwipeThresholdMaxLimit = Truncate(Object()->transform.Size()[axis]);
    const auto pages = _container->ChildList();
    const float first = pages.front()->transform.LocalPosition()[axis];
    pagePositions.clear();
    // The content moves against its pages: pages at 0, 300 and 600 give the positions 0, -300 and
    // -600.
    for (const SceneObject* page : pages)
        pagePositions.push_back(first - page->transform.LocalPosition()[axis]);
    pageCount.Set(CountOf(pages));
}

void ScrollSnapRect::SetPage(std::int32_t aPageIndex)
{
    if (const auto page = AimAt(aPageIndex)) {
        // The jump itself announces no focus. A glide still under way has the same goal from now
        // on, so it ends here and announces this page.
        _container->transform.SetAnchoredPosition(_lerpTo);
        currentPage.Set(*page);
    }
}

void ScrollSnapRect::LerpToPage(std::int32_t aPageIndex)
{
    if (const auto page = AimAt(aPageIndex)) {
        _lerp = true;
        currentPage.Set(*page);
    }
}

void ScrollSnapRect::NextItem()
{
    LerpToPage(currentPage.Value() + 1);
}

void ScrollSnapRect::PrevItem()
{
    LerpToPage(currentPage.Value() - 1);
}

bool ScrollSnapRect::IsLastPage() const
{
    return currentPage.Value() + 1 == pageCount.Value();
}

std::int32_t ScrollSnapRect::GetNearestPage() const
{
    if (!HasPages())
        return 0;
    if (pagePositions.empty())
        return currentPage.Value();
    const float now = _container->transform.AnchoredPosition()[axis];
    // The first of equal distances wins, so content halfway between two pages goes to the earlier
    // one.
    const auto nearest = std::ranges::min_element(pagePositions, {}, [now](float place) { return std::abs(place - now); });
    return std::int32_t(nearest - pagePositions.begin());
}

bool ScrollSnapRect::Takes(Gesture gesture) const
{
    return gesture == Gesture::Drag;
}

bool ScrollSnapRect::SuitsDrag(Vec2 direction) const
{
    return _scrollRectComponent && _scrollRectComponent->SuitsDrag(direction);
}

// As the scroll area, it follows only the first of several fingers.
void ScrollSnapRect::OnBeginDrag(const PointerEvent& event)
{
    if (dragLock || dragger || !event.IsPrimary())
        return;
    dragger = event.pointerId;
    detachFocusObject.Publish();
    // Otherwise Glide would go on pulling the content away from the finger.
    _lerp = false;
    dragable.Set(false);
}

void ScrollSnapRect::OnDrag(const PointerEvent& event)
{
    // Only the first movement of a drag gets past this. The time held until then is kept and taken
    // off at the end, so a finger that rested before it swiped can still flick.
    if (dragger != event.pointerId || dragable.Value())
        return;
    dragable.Set(true);
    heldBefore = event.heldFor;
    _startPosition = _container->transform.AnchoredPosition();
}

void ScrollSnapRect::OnEndDrag(const PointerEvent& event)
{
    if (dragger != event.pointerId)
        return;
    dragger.reset();
    // Positive when the content's position has fallen: from -300 to -450 gives 150, which as a
    // flick turns to the next page.
    const float way = (_startPosition - _container->transform.AnchoredPosition())[axis];
    const bool isQuick = event.heldFor - heldBefore < ToMicros(fastSwipeThresholdTime);
    const bool isFlick = isQuick && std::abs(way) > fastSwipeThresholdDistance && std::abs(way) < _fastSwipeThresholdMaxLimit;
    if (!isFlick)
        LerpToPage(GetNearestPage());
    else if (way > 0)
        NextItem();
    else
        PrevItem();
    dragable.Set(false);
}

// Pages that stand in the template need no Init.
void ScrollSnapRect::Shown()
{
    BeginSetUp();
}

// Nobody tells a hidden pager the end of its drag.
void ScrollSnapRect::Hidden()
{
    dragger.reset();
    dragable.Set(false);
}

void ScrollSnapRect::Update()
{
    if (!_init)
        return;
    if (_lerp)
        Glide();
    else
        UpdateAtRest();
}

bool ScrollSnapRect::IsOffPage() const
{
    const std::int32_t page = currentPage.Value();
    if (page < 0 || page >= std::ssize(pagePositions))
        return false;
    return std::abs(_container->transform.AnchoredPosition()[axis] - pagePositions[page]) > PageTolerance;
}

void ScrollSnapRect::BeginSetUp()
{
    _scrollRectComponent = Object()->Get<ScrollArea>();
    _container = _scrollRectComponent->content;
    setUp = Run(SetUp());
}

// It ends in a glide of no length, which announces the first page.
Sequence ScrollSnapRect::SetUp()
{
    co_await EndOfFrame();
    SetPagePositions();
    // The request is used up here, so a pager that is hidden and shown again stays on its current
    // page instead of going back to the one once asked for.
    SetPage(std::exchange(pageOfInit, std::nullopt).value_or(currentPage.Value()));
    co_await NextFrame();
    _lerp = true;
    _init = true;
}

bool ScrollSnapRect::HasPages() const
{
    return _container && !_container->ChildList().empty();
}

std::optional<std::int32_t> ScrollSnapRect::AimAt(std::int32_t page)
{
    if (!HasPages())
        return std::nullopt;
    if (pagePositions.empty())
        SetPagePositions();
    page = std::clamp(page, 0, CountOf(pagePositions) - 1);
    _lerpTo = PlaceOf(page);
    return page;
}

Vec2 ScrollSnapRect::PlaceOf(std::int32_t page) const
{
    Vec2 place;
    place[axis] = pagePositions[page];
    return place;
}

// The scroll area's own momentum would carry the content past the page.
void ScrollSnapRect::Glide()
{
    Transform& content = _container->transform;
    // At a rate of 10, a frame of 0.02 seconds covers a fifth of the remaining way, so 300 units
    // become 240. The cap at 1 keeps a long frame from carrying the content past the goal.
    const Vec2 next = Lerp(content.AnchoredPosition(), _lerpTo, std::min(decelerationRate * Clock::DeltaTime(), 1.0f));
    _lerp = (next - _lerpTo).Length() >= PageTolerance;
    content.SetAnchoredPosition(_lerp ? next : _lerpTo);
    _scrollRectComponent->SetVelocity({});

    const auto pages = _container->ChildList();
    if (const std::int32_t page = currentPage.Value(); !_lerp && page >= 0 && page < std::ssize(pages))
        focusObject.Publish(pages[page]);
}

void VerticalScrollSnapRect::UpdateAtRest()
{
    // This runs during a drag as well, since no glide is on then, so the current page changes as
    // soon as another one is nearer.
    if (IsOffPage())
        currentPage.Set(GetNearestPage());
}
