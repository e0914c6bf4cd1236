#pragma once

#include "data/rules/heroes/role_stats.h"
#include "engine/core/ref.h"

#include <optional>

struct BRUnitInfo;

// The one number by which heroes and teams are compared.
namespace BMUnit {

struct PowerTerms {
    std::optional<std::int32_t> level;    // in place of each hero's own
    std::optional<RoleStatMap> roleStats; // of the heroes' owner; without them the local player's count
};

// A hero that is none counts 0, and one that carries its resolved items keeps them.
double GetTotalPower(const Ref<BRUnitInfo>& hero, const PowerTerms& terms = {});

template<class Hero> double GetTotalPower(const std::vector<Ref<Hero>>& team, const PowerTerms& terms = {})
{
    double power = 0;
    for (const auto& hero : team)
        power += GetTotalPower(hero, terms);
    return power;
}

// The power of the player's party of that PartyType, under the tag arena's level cap where that applies.
double GetLocalUserTotalPower(std::int32_t partyType);

} // namespace BMUnit
