#pragma once

#include "data/rules/heroes/role_stats.h"
#include "engine/core/ref.h"

struct BRAwakenStat;
struct BRUnitInfo;
struct BRUnitInfoAndItem;

// The one number by which heroes and teams are compared. `purchases` are the role stats of the heroes' owner; without
// them the local player's count. A `level` of 1 or more replaces each hero's own. A hero that is none counts 0.
namespace BMUnit {

double GetTotalPower(const Ref<const BRUnitInfoAndItem>& hero);
double GetTotalPower(const Ref<const BRUnitInfoAndItem>& hero, const std::vector<Ref<BRAwakenStat>>& purchases);
double GetTotalPower(const Ref<const BRUnitInfoAndItem>& hero, const RoleStatMap& roleStats);

double GetTotalPower(const Ref<BRUnitInfo>& hero, std::int32_t level);
// Would build the record anew, without its items.
double GetTotalPower(const Ref<BRUnitInfoAndItem>& hero, std::int32_t level) = delete;
double GetTotalPower(const Ref<BRUnitInfo>& hero, const std::vector<Ref<BRAwakenStat>>& purchases, std::int32_t level);

double GetTotalPower(const std::vector<Ref<BRUnitInfo>>& team, std::int32_t level);
double GetTotalPower(const std::vector<Ref<BRUnitInfo>>& team, const std::vector<Ref<BRAwakenStat>>& purchases,
                     std::int32_t level);

double GetTotalPower(const std::vector<Ref<BRUnitInfoAndItem>>& team, std::int32_t level);
double GetTotalPower(const std::vector<Ref<BRUnitInfoAndItem>>& team, const std::vector<Ref<BRAwakenStat>>& purchases,
                     std::int32_t level);

// The power of the player's party of that PartyType, under the tag arena's level cap where that applies.
double GetLocalUserTotalPower(std::int32_t partyType);

} // namespace BMUnit
