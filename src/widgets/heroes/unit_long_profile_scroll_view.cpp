#include "widgets/heroes/unit_long_profile_scroll_view.h"

#include "engine/ui/controls/button.h"

COMPONENT(UnitLongProfileScrollView)

Link<UnitProfileLong> UnitLongProfileScrollView::GetUnit(std::int64_t uid) const
{
    const auto found = std::ranges::find(item, uid, [](const auto& card) { return card->unitInfo->UID; });
    return found != item.end() ? *found : nullptr;
}

void UnitLongProfileScrollView::AllActiveChild()
{
    for (const auto& card : item)
        card->Object()->Show(true);
}

void UnitLongProfileScrollView::SetGrayScaleNoneUID()
{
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
    const auto found = std::ranges::find(cards, hero.Get(), [](const auto& card) { return card->unitInfo.Get(); });
    return found != cards.end() ? *found : nullptr;
}
