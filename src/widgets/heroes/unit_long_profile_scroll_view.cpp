/*
 * Fills a scroll view with hero cards, either through the base list or, for long lists, in
 * portions. SetLongItemList lists the first 32 heroes, then a sequence adds the others as the end
 * comes near. The size of item is both the number of cards made and the index of the next hero, so
 * cards must stay in list order.
 */
#include "widgets/heroes/unit_long_profile_scroll_view.h"

#include "engine/ui/controls/button.h"

COMPONENT(UnitLongProfileScrollView)

namespace {

constexpr std::ptrdiff_t FirstCards = 32; // fill the widest screen
constexpr float Lookahead = 600;
constexpr std::int32_t CardsInFrame = 4;

} // namespace

void UnitLongProfileScrollView::SetLongItemList(std::vector<Ref<BRUnitInfo>> heroes)
{
    SetItemList({heroes.begin(), heroes.begin() + std::min(std::ssize(heroes), FirstCards)});
    ScrollToStart();
    following = Run(FollowScrolling(std::move(heroes)));
}

// The list is taken by value because it has to outlive the waits between frames.
Sequence UnitLongProfileScrollView::FollowScrolling(std::vector<Ref<BRUnitInfo>> heroes)
{
    while (item.size() < heroes.size()) {
        co_await NextFrame();
        // Content 3000 high, scrolled by 1500 in a view of 1000, leaves 500 unseen; that is below
        // Lookahead, so cards are made. The value isn't updated within the frame, which is why
        // CardsInFrame bounds the loop.
        const float unseen =
            scrollRect->content->transform.Height() - scrollRect->ContentPosition().y - Object()->transform.Height();
        for (std::int32_t made = 0; unseen < Lookahead && made < CardsInFrame && item.size() < heroes.size(); ++made) {
            const auto card = CopyIntoContent(*obj)->Get<UnitProfileLong>();
            card->Init(heroes[item.size()]);
            Append(card);
        }
    }
}

Link<UnitProfileLong> UnitLongProfileScrollView::GetUnit(std::int64_t uid) const
{
    const auto found = std::ranges::find(item, uid, [](const auto& card) { return card->unitInfo->UID; });
    return found != item.end() ? *found : nullptr;
}

void UnitLongProfileScrollView::SetGrayScaleNoneUID()
{
    // Sets the grey both on and off, so a card used again for an owned hero loses it.
    for (const auto& card : item)
        card->SetGrayScale(card->unitInfo->UID == ToInt(BRUnitInfo::ETYPE::NONE));
}

void UnitLongProfileScrollView::InitFirstItem(Link<SceneObject> view)
{
    if (const auto button = view->Get<Button>())
        button->OnPress().Subscribe(this, [this, card = view->Get<UnitProfileLong>()] { itemClickSubject.Publish(card); });
}

void UnitLongProfileScrollView::InitItem(Link<UnitProfileLong> card, const Ref<BRUnitInfo>& hero, std::int32_t index)
{
    card->Init(hero);
    card->PlayAnimation(index);
}

Link<UnitProfileLong> UnitLongProfileScrollView::RecycleItem(const Views& cards, const Ref<BRUnitInfo>& hero)
{
    // Compares the records themselves and not their UIDs, since heroes that aren't owned share the
    // UID NONE and would be mistaken for one another.
    const auto found = std::ranges::find(cards, hero.Get(), [](const auto& card) { return card->unitInfo.Get(); });
    return found != cards.end() ? *found : nullptr;
}
