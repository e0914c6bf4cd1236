/*
 * Shows fallen heroes as cards and keeps the uid of the chosen one, by which the revival animation
 * later finds its card.
 */
#include "screens/heart_heater/heart_heater_resurrection_scroll_view.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "engine/ui/controls/button.h"
#include "screens/heart_heater/effects.h"
#include "widgets/heroes/unit_profile.h"

COMPONENT(HeartHeaterResurrectionScrollViewItem)
COMPONENT(HeartHeaterResurrectionScrollView)

void HeartHeaterResurrectionScrollViewItem::Init(std::int64_t uid)
{
    unitUID = uid;
    unitProfile->Init(BMUserInfo::GetUnitInfo(uid));
    // The block marks the hero as fallen until PlayResurrectionAnimation lifts it.
    unitProfile->SetBlock(true);
}

Link<Button> HeartHeaterResurrectionScrollViewItem::GetButton() const
{
    return unitProfile->Object()->Get<Button>();
}

void HeartHeaterResurrectionScrollViewItem::PlayResurrectionAnimation()
{
    select->Show(false);
    HeartHeater::PlayEffect(resurrectionAnis, particle);
    unitProfile->SetBlock(false);
}

void HeartHeaterResurrectionScrollView::InitFirstItem(Link<SceneObject> view)
{
    const auto card = view->Get<HeartHeaterResurrectionScrollViewItem>();
    // The uid is read at the press and not at the subscription, so a card that Init has filled
    // anew reports its present hero.
    card->GetButton()->OnPress().Subscribe(this, [this, card] {
        // The marks are set before the choice is published, so its subscribers find the cards up
        // to date.
        for (const auto& each : item)
            each->select->Show(each == card);
        selectUnitUID.Set(card->GetUnitUID());
    });
}

void HeartHeaterResurrectionScrollView::PlayResurrectionAnimation()
{
    for (const auto& card : item)
        if (card->GetUnitUID() == GetSelectUnitUID())
            card->PlayResurrectionAnimation();
}
