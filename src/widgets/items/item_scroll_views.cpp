/*
 * Tells the artifact and accessory lists whether to show wearers, from the player's stored choice,
 * and greys worn artifacts.
 */
#include "widgets/items/item_scroll_views.h"

#include "data/player/local_settings.h"
#include "data/player/records/inventory_filters.h"

COMPONENT(ArtifactScrollView)
COMPONENT(AccessoryScrollView)

void ArtifactScrollView::ArtifactEquipGrayScale()
{
    for (const auto& card : item) {
        const bool isWorn = card->GetInfo() && card->GetInfo()->EquipUnitUID != -1;
        card->SetGrayScale(isWorn);
        // Ignores the player's choice, which UpdateEquipHeroVisible would apply again.
        card->SetVisibleEquipedHero(isWorn);
    }
}

bool ArtifactScrollView::ShowsWearers() const
{
    const auto choice = BMUserInfo::GetInventoryEquipedHeroVisibleData();
    // Without a stored choice, wearers stay hidden.
    return choice && choice->artifact;
}

bool AccessoryScrollView::ShowsWearers() const
{
    const auto choice = BMUserInfo::GetInventoryEquipedHeroVisibleData();
    return choice && choice->accessory;
}
