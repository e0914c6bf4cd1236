/*
 * Finds the card that it stands on or below, draws the hero shown there and redraws whenever the
 * card reports another one. A PositionCard is looked for first, then a UnitProfile. The figures
 * come from CarriedBy, which a derived class supplies.
 */
#include "widgets/team/carried_state_bars.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/br_local_data.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "widgets/heroes/unit_profile.h"
#include "widgets/team/position_card.h"

template<class Card> void CarriedStateBars::Follow(Card& card, const Ref<BRUnitInfo>& shown)
{
    Draw(shown);
    card.onChangeUnit.Subscribe(this, [this](const Ref<BRUnitInfo>& hero) { Draw(hero); });
}

void CarriedStateBars::Start()
{
    if (const auto position = Object()->GetAbove<PositionCard>())
        return Follow(*position, position->unitInfo);
    const auto cell = Object()->GetAbove<UnitProfile>();
    Follow(*cell, cell->info);
}

// An emptied card fades with the face that it had.
void CarriedStateBars::Draw(const Ref<BRUnitInfo>& hero)
{
    // Without a hero both shares are 0, so the bars empty, while the return below leaves portrait
    // and fallen mark as they were.
    const Carried carried = hero ? CarriedBy(*hero) : Carried{.hp = 0};
    hpBar->SetFillAmount(carried.hasFallen ? 0 : carried.hp);
    if (spBar)
        spBar->SetFillAmount(carried.hasFallen ? 0 : carried.sp);
    if (!hero)
        return;
    profileImage->SetMaterial(carried.hasFallen ? BRLocalData::grayScale() : nullptr);
    ShowPart(fallenObj, carried.hasFallen);
}
