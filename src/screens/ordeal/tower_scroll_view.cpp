/*
 * Makes three pages pass for a whole tower. SkipMove sets the goal and BeginMove takes the first
 * Step; whenever a glide ends, CameToRest returns to the middle page and steps again until
 * CurrentPage equals nextPage. From floor 4 to 7 that makes three glides.
 */
#include "screens/ordeal/tower_scroll_view.h"

#include "engine/ui/graphics/image.h"
#include "framework/pagers/scroll_snap_rect.h"

COMPONENT(TowerScrollView)

namespace {

constexpr std::int32_t MiddlePage = 1;
constexpr float PageHeight = 720;
constexpr float StepRate = 15, ClimbRate = 25;

} // namespace

void TowerScrollView::Created()
{
    snapRect = Object()->Get<VerticalScrollSnapRect>();
}

void TowerScrollView::Start()
{
    snapRect->Init(MiddlePage);
    snapRect->OnFocusObject().Subscribe(this, [this] { CameToRest(); });
    Object()->Get<ScrollArea>()->content->transform.SetAnchoredPosition({0, PageHeight});
}

void TowerScrollView::InitPage(std::int32_t page)
{
    // Stops a first step still waiting for the end of the frame, which could otherwise set off
    // after the reset.
    move.Stop();
    bMove = false;
    nextPage = page;
    CurrentPage.Set(page);
}

void TowerScrollView::towerPainting(std::int32_t group)
{
    const std::array towers{tower0, tower1, tower2, tower3, tower4};
    // Group 4 takes tower4, while 0, 5 or -1 takes tower0.
    const auto sprite = towers[group > 0 && group < std::ssize(towers) ? group : 0]->GetSprite();
    for (const auto& segment : towerParent->Children())
        if (const auto image = segment->Get<Image>())
            image->SetSprite(sprite);
}

void TowerScrollView::SkipMove(std::int32_t page)
{
    if (IsOnItsWay())
        return;
    bMove = true;
    snapRect->decelerationRate = std::abs(page - CurrentPage.Value()) == 1 ? StepRate : ClimbRate;
    nextPage = page;
    move = Run(BeginMove());
}

void TowerScrollView::TowerUP()
{
    CurrentPage.Set(CurrentPage.Value() + 1);
    // A higher floor lies above, which is the pager's previous page.
    snapRect->PrevItem();
}

void TowerScrollView::TowerDown()
{
    CurrentPage.Set(CurrentPage.Value() - 1);
    snapRect->NextItem();
}

Sequence TowerScrollView::BeginMove()
{
    co_await EndOfFrame();
    Step();
}

void TowerScrollView::CameToRest()
{
    // Back in the middle, the next step has a page on either side.
    snapRect->SetPage(MiddlePage);
    if (CurrentPage.Value() != nextPage)
        return Step();
    snapRect->decelerationRate = StepRate;
    bMove = false;
}

void TowerScrollView::Step()
{
    if (CurrentPage.Value() < nextPage)
        TowerUP();
    else if (CurrentPage.Value() > nextPage)
        TowerDown();
}
