#pragma once

#include "base/enums/battle/e_unit_position.h"
#include "base/records/fwd.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

// The damage that the monsters have taken in a battle, by their positions. Whole numbers stop at their type's limits.
class DamageTally {
public:
    // Below 0 for healing.
    void Add(EUnitPosition position, double damage) { taken[position] += damage; }

    std::int32_t Total() const;
    std::int64_t LongTotal() const;
    // Position and damage, in the order in which the positions were first added to.
    std::vector<Ref<BRPairIntInt64>> Report() const;

private:
    OrderedMap<EUnitPosition, double> taken;
};
