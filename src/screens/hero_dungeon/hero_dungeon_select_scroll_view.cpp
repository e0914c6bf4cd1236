/*
 * Shows a hero's stages as pages that fold, and scrolls the list to them. Pages are found by their
 * Stage_index, not by their place in the list. Scroll positions are depths below the content's
 * upper edge, the same measure that TopOf returns.
 */
#include "screens/hero_dungeon/hero_dungeon_select_scroll_view.h"

#include "data/rules/dungeons/dungeon_data.h"
#include "engine/ui/layout/layout.h"

void HeroDungeonSelectScrollView::InitItem(Link<HeroDungeonStageItem2> page, const Ref<const DungeonData>& stage, std::int32_t)
{
    page->stageInfoSc = stage;
    page->Init();
    page->OnClickSubtitle().Subscribe(this, [this, page](std::int32_t stageIndex) {
        // The page has just changed its height, so positions are stale until the layout is
        // rebuilt. Only an opened page is then brought into view.
        Layout::RebuildNow(scrollRect->content);
        if (page->IsFold())
            FitPageInView(stageIndex);
    });
}

void HeroDungeonSelectScrollView::OpenPage(std::int32_t stageIndex)
{
    if (const auto page = FindPage(stageIndex)) {
        page->SetFold(true);
        Layout::RebuildNow(scrollRect->content);
    }
}

void HeroDungeonSelectScrollView::PinPageToTop(std::int32_t stageIndex)
{
    if (const auto page = FindPage(stageIndex))
        ScrollTo(TopOf(*page));
}

void HeroDungeonSelectScrollView::FitPageInView(std::int32_t stageIndex)
{
    const auto page = FindPage(stageIndex);
    if (!page)
        return;
    const float scrolled = scrollRect->ContentPosition().y;
    const float top = TopOf(*page);
    // The scroll position at which the page's lower edge meets the view's. In a view 600 high, a
    // page at depth 700 with a height of 300 gives 700 + 300 - 600 = 400.
    const float showingItsFoot = top + page->Object()->transform.Height() - Object()->transform.Height();
    if (top < scrolled)
        ScrollTo(top);
    else if (showingItsFoot > scrolled)
        ScrollTo(showingItsFoot);
}

Link<HeroDungeonStageItem2> HeroDungeonSelectScrollView::FindPage(std::int32_t stageIndex) const
{
    const auto page = std::ranges::find(item, stageIndex, [](const auto& one) { return one->stageInfoSc->Stage_index; });
    return page != item.end() ? *page : nullptr;
}

float HeroDungeonSelectScrollView::TopOf(const HeroDungeonStageItem2& page) const
{
    const Transform& place = page.Object()->transform;
    // The local position is the pivot's, and y grows upwards. With y at -250, a pivot of 0.5 and a
    // height of 100, the top lies at 250 - 50 = 200.
    return -place.LocalPosition().y - (1 - place.Pivot().y) * place.Height();
}

void HeroDungeonSelectScrollView::ScrollTo(float depth)
{
    scrollRect->SetContentPosition({scrollRect->ContentPosition().x, depth});
}

COMPONENT(HeroDungeonSelectScrollView)
