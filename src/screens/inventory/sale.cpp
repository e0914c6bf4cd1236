/*
 * Works out what a selection would sell for and opens the matching confirmation popup. Both
 * functions sort the mixed item type into lists by record type, so callers need not know which
 * kind they hold.
 */
#include "screens/inventory/sale.h"

#include "data/rules/items/accessories.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/resources.h"
#include "framework/popup_args/inventory.h"
#include "framework/popups/bm_popup_box.h"

namespace Sale {

// Three of the four parts are nothing.
std::int64_t Price(const InventoryItems& items)
{
    std::vector<std::int32_t> accessoryIDs;
    // The price of accessories is asked for by ID, unlike the others, which take the records.
    for (const auto& accessory : RecordsOf<BRAccessoryInfo>(items))
        accessoryIDs.push_back(accessory->ID);
    return BMResource::GetSellPrice(RecordsOf<BRResourceInfo>(items)) +
           BMUnit::GetSellArtifactPrice(RecordsOf<BRArtifactInfo>(items)) +
           BMUnit::GetSellSceneCardPrice(RecordsOf<BRSceneCard>(items)) + BMUnit::GetAccessorySellPrice(accessoryIDs);
}

void Ask(const InventoryItems& items)
{
    // The first item decides for all, so the list must not be empty or mix resources with cards.
    // The three card kinds share one popup, in which the lists of the other two stay empty.
    if (items.front().Is<BRResourceInfo>()) {
        const auto amounts = Ref<PBWeaponSell>::Make();
        amounts->weapons = RecordsOf<BRResourceInfo>(items);
        BMPopupBox::ShowPopupBox(amounts);
        return;
    }
    const auto cards = Ref<PBSceneCardSell>::Make();
    cards->artifact = RecordsOf<BRArtifactInfo>(items);
    cards->sceneCard = RecordsOf<BRSceneCard>(items);
    cards->accessory = RecordsOf<BRAccessoryInfo>(items);
    BMPopupBox::ShowPopupBox(cards);
}

} // namespace Sale
