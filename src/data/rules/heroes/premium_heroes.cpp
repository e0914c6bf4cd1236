/*
 * Hands out the premium creation rows by reference to the loaded list, without copying.
 */
#include "data/rules/heroes/premium_heroes.h"

#include "content/rows/summon_rows.h"
#include "data/rules/heroes/tables.h"

namespace BMUnit {

const std::vector<Ref<const PremiumUnitCreateInfo>>& GetPremiumUnitList()
{
    return heroTables->premiumUnitCreateInfoList;
}

} // namespace BMUnit
