#pragma once

#include "engine/core/ref.h"

class Owner;
class RequestGuard;
struct BRResourceInfo;

namespace BMUserInfo {

// Finishes a cube summon at once, or tells the player why not. With ask, the summon's own cost is confirmed first;
// diamonds always are. The screen's guard keeps a second summon back until the first is answered: only then is its price known.
void SendDimensionGachaInstantSummon(Owner* screen, RequestGuard& guard, std::int32_t gachaID, bool ask,
                                     std::int32_t summonCount);

// For a summon that the player can't pay: a question that leads to the store, and the way there.
void OfferShopForSummon(const Ref<BRResourceInfo>& cost);
void GoToStore();

} // namespace BMUserInfo
