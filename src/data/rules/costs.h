#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BRResourceInfo;

// Whether the player holds a cost. None costs nothing.
bool CanPay(const Ref<BRResourceInfo>& cost);
// Each cost is tested by itself.
bool CanPayEach(const std::vector<Ref<BRResourceInfo>>& costs);

// The first cost that the player lacks names the error: the codes follow one another as the costs do.
BMError CheckCosts(const std::vector<Ref<BRResourceInfo>>& costs, BMError ofFirst);

// The last of the costs in hero pieces that the player can't pay, or none.
Ref<BRResourceInfo> LackingPieces(const std::vector<Ref<BRResourceInfo>>& costs);

// What is taken where whoever lacks the cost pays nothing.
Ref<BRResourceInfo> ChargedIfHeld(const Ref<BRResourceInfo>& cost);
