/*
 * Turns an account's awakening purchases into bonuses for each role and reads them back for a
 * hero. Purchases are summed into points by role stat point type, then multiplied by the worth of
 * one point. The play lookup rebuilds the same type number from a role and an ability, so the
 * order of RoleStatAbilities has to match the numbering in the table.
 */
#include "data/rules/heroes/role_stats.h"

#include "base/records/heroes/br_awaken_stat.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/heroes/tables.h"

namespace BMUnit {

namespace {

// The stats of a role, in the order of their numbers.
constexpr std::array RoleStatAbilities{EUnitAbilityType::AP, EUnitAbilityType::Armor, EUnitAbilityType::HP,
                                       EUnitAbilityType::CriticalRatio, EUnitAbilityType::CriticalDamage};
// From this stat on, the table counts thousandths.
constexpr std::int32_t FirstPerMilleStat = 3;

} // namespace

Ref<const UnitAwakenRoleStat> GetUnitAwakenRoleStat(std::int32_t awakenRoleStatID)
{
    return heroTables->unitAwakenRoleStatByID.Get(awakenRoleStatID);
}

std::vector<Ref<const UnitAwakenRoleStat>> GetUnitAwakenRoleStatList(std::int32_t unitID)
{
    return Filtered(heroTables->unitAwakenRoleStat, [&](const auto& row) { return row.checkOpenUnit == unitID; });
}

RoleStatMap GetUnitAwakenRoleStat(const std::vector<Ref<BRAwakenStat>>& purchases)
{
    RoleStatMap roleStats;
    for (const auto& purchase : purchases) {
        // Purchases with State 0 count for nothing, and neither do those whose ID has no row.
        const auto row = purchase->State != 0 ? GetUnitAwakenRoleStat(purchase->AwakenStatID) : nullptr;
        if (!row)
            continue;
        const auto type = static_cast<RoleStatPointType>(row->roleStatPointType);
        Ref<AwakenRoleStatInfo>& stat = roleStats[type];
        if (!stat)
            stat = Ref<AwakenRoleStatInfo>::Of({.roleStatPointType = type});
        stat->roleStatPoint += row->roleStatPoint;
    }
    // Values are worked out after the loop because they depend on the complete point sums.
    for (const auto& [type, stat] : roleStats)
        stat->roleStatValue = GetUnitAwakenRoleStatValue(*stat);
    return roleStats;
}

float GetUnitAwakenRoleStatValue(RoleStatPointType type)
{
    const auto row = heroTables->unitAwakenRoleStatInfo.Get(ToInt(type));
    // Type 203 leaves 3, the critical ratio of role 2. A negative type leaves a remainder of zero
    // or less, hence the lower bound in the next check.
    const std::int32_t stat = ToInt(type) % RoleStatTypesPerRole;
    if (!row || stat < 0 || stat >= std::ssize(RoleStatAbilities))
        return 0;
    const auto value = static_cast<float>(row->roleStatValue);
    // A table value of 15 stays 15 for type 200 but becomes 0.015 for type 203.
    return stat < FirstPerMilleStat ? value : value / 1000.0f;
}

float GetUnitAwakenRoleStatValue(const AwakenRoleStatInfo& stat)
{
    return GetUnitAwakenRoleStatValue(stat.roleStatPointType) * static_cast<float>(stat.roleStatPoint);
}

float GetPlayUnitAwakenRoleStat(EUnitRoleplayType role, EUnitAbilityType type, const RoleStatMap& roleStats)
{
    using enum EUnitRoleplayType;
    // An ability outside the five listed ones gets no role bonus.
    const auto stat = std::ranges::find(RoleStatAbilities, type);
    if (stat == RoleStatAbilities.end() || role < RoleplayType0 || role > RoleplayType5)
        return 0;

    // The last two roles share their stats.
    const std::int32_t roleNumber = ToInt(std::min(role, RoleplayType4)) + 1;
    // The position in RoleStatAbilities is the stat number: role number 2 with CriticalDamage, at
    // position 4, gives 204.
    const auto key = static_cast<RoleStatPointType>(roleNumber * RoleStatTypesPerRole + (stat - RoleStatAbilities.begin()));
    const auto* bought = roleStats.Find(key);
    return bought ? (*bought)->roleStatValue : 0;
}

} // namespace BMUnit
