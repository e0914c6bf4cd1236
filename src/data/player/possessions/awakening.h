#pragma once

#include "data/rules/heroes/role_stats.h"
#include "engine/core/ref.h"

struct BRAwakenStat;

// How far the player is with a role stat: it can be learned when it is due.
namespace RoleStatState {
inline constexpr std::int32_t Locked = 0;
inline constexpr std::int32_t Due = 1;
inline constexpr std::int32_t Learned = 2;
} // namespace RoleStatState

// Role stats: bonuses for the whole account, learned by awakening heroes.
namespace BMUserInfo {

void AddAwakenStat(const std::vector<Ref<BRAwakenStat>>& stats);
// Replaces all of them.
void SetAwakenStat(const std::vector<Ref<BRAwakenStat>>& stats);

// Whether the role stat can be learned now, and whether it has been.
bool CheckOpenUnitAwakenRoleStat(std::int32_t awakenRoleStatID);
bool CheckLeanUnitAwakenRoleStat(std::int32_t awakenRoleStatID);
// One of RoleStatState.
std::int32_t CheckStateUnitAwakenRoleStat(std::int32_t awakenRoleStatID);

// How many awakenings of the player's hero with that table id count towards role stats.
std::int32_t GetLeanUnitAwakenNeedRoleStat(std::int32_t unitID);

// The bonuses of all learned role stats.
RoleStatMap GetLocalUserUnitAwakenRoleStat();

// Whether the role stat is learned that the hero's next rareness asks for.
bool CheckUpgradeRareness(std::int32_t unitID);

} // namespace BMUserInfo
