#pragma once

#include "data/rules/heroes/role_stats.h"
#include "engine/core/ref.h"

struct BRAwakenStat;
struct BRUnitInfo;

// The one number by which heroes and teams are compared. The role stats are those of the heroes' owner, as his purchases or
// summed up; without them the local player's count. A `level` of 1 or more replaces each hero's own. A hero that is none
// counts 0, and one that carries its resolved items keeps them.
namespace BMUnit {

double GetTotalPower(const Ref<BRUnitInfo>& hero, std::int32_t level = -1);
double GetTotalPower(const Ref<BRUnitInfo>& hero, const std::vector<Ref<BRAwakenStat>>& purchases, std::int32_t level = -1);
double GetTotalPower(const Ref<BRUnitInfo>& hero, const RoleStatMap& roleStats, std::int32_t level = -1);
// {} would be level 0, where nobody's role stats are meant: this makes it ambiguous.
double GetTotalPower(const Ref<BRUnitInfo>& hero, std::nullptr_t) = delete;

// A team's takes the same behind it.
template<class Hero, class... Terms> double GetTotalPower(const std::vector<Ref<Hero>>& team, const Terms&... terms)
{
    double power = 0;
    for (const auto& hero : team)
        power += GetTotalPower(hero, terms...);
    return power;
}

// The power of the player's party of that PartyType, under the tag arena's level cap where that applies.
double GetLocalUserTotalPower(std::int32_t partyType);

} // namespace BMUnit
