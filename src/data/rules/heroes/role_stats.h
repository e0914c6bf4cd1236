#pragma once

#include "base/enums/heroes/e_unit_ability_type.h"
#include "base/enums/heroes/e_unit_roleplay_type.h"
#include "base/enums/heroes/role_stat_point_type.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct AwakenRoleStatInfo;
struct BRAwakenStat;
struct UnitAwakenRoleStat;

// What an account has bought for all its heroes of a role.
using RoleStatMap = OrderedMap<RoleStatPointType, Ref<AwakenRoleStatInfo>>;

// A role stat point type is 100 times its role's number, plus the number of its stat.
inline constexpr std::int32_t RoleStatTypesPerRole = 100;

namespace BMUnit {

Ref<const UnitAwakenRoleStat> GetUnitAwakenRoleStat(std::int32_t awakenRoleStatID);
// The role stats that this hero's awakening opens.
std::vector<Ref<const UnitAwakenRoleStat>> GetUnitAwakenRoleStatList(std::int32_t unitID);
// Sums an account's purchases.
RoleStatMap GetUnitAwakenRoleStat(const std::vector<Ref<BRAwakenStat>>& purchases);

// The worth of one point, and of all points of an entry.
float GetUnitAwakenRoleStatValue(RoleStatPointType type);
float GetUnitAwakenRoleStatValue(const AwakenRoleStatInfo& stat);
// What the map adds to one ability of a hero of that role.
float GetPlayUnitAwakenRoleStat(EUnitRoleplayType role, EUnitAbilityType type, const RoleStatMap& roleStats);

} // namespace BMUnit
