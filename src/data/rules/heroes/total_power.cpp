#include "data/rules/heroes/total_power.h"

#include "base/enums/modes/party_type.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/abilities.h"

namespace BMUnit {

namespace {

// The share with which precision and the effect of blocking count, and the HP that is worth one point.
constexpr double ChanceWeight = 0.67f;
constexpr double HPPerPoint = 6;

double Power(const Ref<const BRUnitInfoAndItem>& hero, const RoleStatMap& roleStats)
{
    if (!hero)
        return 0;
    using enum EUnitAbilityType;
    const HeroAbilities abilities(*hero, roleStats);
    const auto shown = [&](EUnitAbilityType type) { return abilities.Displayed(type); };

    const double attack = shown(AP);
    const double levelDivisor = static_cast<float>(hero->Level) * GetArmorR2 + GetArmorR1;
    const double breaking = shown(ArmorBreak) * (shown(Armor) / levelDivisor);
    const double critical = (attack * shown(CriticalRatio)) * (shown(CriticalBaseDamage) + shown(CriticalDamage));
    const double offence = (attack + attack * shown(SkillDamage)) + critical;
    const double defence =
        (shown(HP) / HPPerPoint) * ((shown(BlockEffect) * ChanceWeight + (shown(DamageReduction) + breaking)) + 1);
    return offence * (shown(Precision) * ChanceWeight + (breaking + 1)) + defence;
}

// Such a record has no equipment slots to be rebuilt from, so it keeps the items that it carries.
Ref<const BRUnitInfoAndItem> AtLevel(const Ref<BRUnitInfoAndItem>& hero, std::int32_t level)
{
    if (!hero || level < 1)
        return hero;
    const auto copy = Ref<BRUnitInfoAndItem>::Of(*hero);
    copy->Level = level;
    return copy;
}

double TeamPower(const std::vector<Ref<BRUnitInfo>>& team, const RoleStatMap& roleStats, std::int32_t level)
{
    double power = 0;
    for (const auto& hero : team)
        power += Power(BRUnitInfoAndItem::CreateUnitInfo(hero, level), roleStats);
    return power;
}

double TeamPower(const std::vector<Ref<BRUnitInfoAndItem>>& team, const RoleStatMap& roleStats, std::int32_t level)
{
    double power = 0;
    for (const auto& hero : team)
        power += Power(AtLevel(hero, level), roleStats);
    return power;
}

} // namespace

double GetTotalPower(const Ref<const BRUnitInfoAndItem>& hero)
{
    return Power(hero, BMUserInfo::GetLocalUserUnitAwakenRoleStat());
}

double GetTotalPower(const Ref<const BRUnitInfoAndItem>& hero, const std::vector<Ref<BRAwakenStat>>& purchases)
{
    return Power(hero, GetUnitAwakenRoleStat(purchases));
}

double GetTotalPower(const Ref<const BRUnitInfoAndItem>& hero, const RoleStatMap& roleStats)
{
    return Power(hero, roleStats);
}

double GetTotalPower(const Ref<BRUnitInfo>& hero, std::int32_t level)
{
    return GetTotalPower(BRUnitInfoAndItem::CreateUnitInfo(hero, level));
}

double GetTotalPower(const Ref<BRUnitInfo>& hero, const std::vector<Ref<BRAwakenStat>>& purchases, std::int32_t level)
{
    return GetTotalPower(BRUnitInfoAndItem::CreateUnitInfo(hero, level), purchases);
}

double GetTotalPower(const std::vector<Ref<BRUnitInfo>>& team, std::int32_t level)
{
    return TeamPower(team, BMUserInfo::GetLocalUserUnitAwakenRoleStat(), level);
}

double GetTotalPower(const std::vector<Ref<BRUnitInfo>>& team, const std::vector<Ref<BRAwakenStat>>& purchases,
                     std::int32_t level)
{
    return TeamPower(team, GetUnitAwakenRoleStat(purchases), level);
}

double GetTotalPower(const std::vector<Ref<BRUnitInfoAndItem>>& team, std::int32_t level)
{
    return TeamPower(team, BMUserInfo::GetLocalUserUnitAwakenRoleStat(), level);
}

double GetTotalPower(const std::vector<Ref<BRUnitInfoAndItem>>& team, const std::vector<Ref<BRAwakenStat>>& purchases,
                     std::int32_t level)
{
    return TeamPower(team, GetUnitAwakenRoleStat(purchases), level);
}

double GetLocalUserTotalPower(std::int32_t partyType)
{
    const bool tagArena = partyType >= ToInt(PartyType::TagArenaDefense1) && partyType <= ToInt(PartyType::TagArenaAttack3);
    const std::int32_t level = tagArena ? BMEvent::CheckTagArenaMaxLevel5022().value_or(-1) : -1;
    return GetTotalPower(BMUserInfo::GetPartyUnitInfo(partyType), level);
}

} // namespace BMUnit
