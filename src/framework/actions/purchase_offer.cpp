/*
 * Carries out a commander rule's shop offer by passing the cost to the direct-buy popup.
 */
#include "data/rules/commanders/commander_checks.h"
#include "framework/popups/purchase_popups.h"

bool BMCommander::OfferInShop(const Ref<BRResourceInfo>& cost)
{
    return BMPopupBox::ShowDirectBuyGoods(*cost);
}
