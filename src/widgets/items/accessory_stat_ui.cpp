/*
 * Fills a panel with an accessory's name, type, card, wearer and stats. Init draws everything at
 * once and keeps the filled rows in statRows; InitWithAnimation runs Init first and then reveals
 * just those rows in turn.
 */
#include "widgets/items/accessory_stat_ui.h"

#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_accessory_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/accessories.h"
#include "data/rules/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"

COMPONENT(AccessoryStatUI)

void AccessoryStatUI::Init(Ref<BRAccessoryInfo> accessory, bool bViewMode)
{
    // A reveal still under way would go on switching rows that are about to be filled for another
    // accessory.
    revealing.Stop();
    nameText->SetText(BMResource::GetResourceName(ToInt(ResourceType::Accessory), accessory->ID, -1));
    if (typeText)
        typeText->SetText(BMUnit::GetAccessoryItemTypeName(accessory->ID));
    accessoryProfile->Init(accessory, /*bDrawEquipedHero=*/false);
    // The card is for display here, so its button is turned off if it has one.
    if (const auto button = accessoryProfile->Object()->Get<Button>())
        button->SetEnabled(false);

    const auto wearer = bViewMode ? nullptr : BMUserInfo::GetUnitInfo(accessory->EquipUnitUID);
    // View mode and an accessory whose wearer isn't found both end here with a null wearer, which
    // hides the profile.
    ShowPart(equipUnitProfile, bool(wearer));
    if (equipUnitProfile && wearer)
        equipUnitProfile->Init(wearer);

    statRows = AccessoryStatRows::Show(*statListObj, *accessory, BMUnit::GetAccessoryGrade(accessory->ID));
}

void AccessoryStatUI::InitWithAnimation(Ref<BRAccessoryInfo> accessory)
{
    Init(std::move(accessory), /*bViewMode=*/false);
    revealing = Run(AccessoryStatRows::Reveal(statRows));
}
