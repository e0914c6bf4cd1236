#pragma once

#include "engine/core/date_time.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRDimensionGachaSummon;

// A shop of summon slots that renew on a timer.
struct BRDimensionGacha {
    std::int32_t ID = -1;
    DateTime tmRenewLastGacha;
    std::vector<Ref<BRDimensionGachaSummon>> vecSummon;

    FIELDS(ID, tmRenewLastGacha, vecSummon)

    std::int32_t GetGachaCount() const { return static_cast<std::int32_t>(vecSummon.size()); }
    // When it may renew, at the latest when its event ends; the least date without an event. Defined with the player's summons.
    DateTime GetGachaEndTime() const;
};
