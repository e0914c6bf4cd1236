#include "data/rules/heroes/total_power.h"

#include "data/player/possessions/awakening.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/abilities.h"

namespace BMUnit {

namespace {

// The share with which precision and the effect of blocking count, and the HP that is worth one point.
constexpr double ChanceWeight = 0.67f;
constexpr double HPPerPoint = 6;

constexpr std::int32_t OwnLevel = -1;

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

// A record with resolved items has no equipment slots from which they could be rebuilt.
Ref<BRUnitInfoAndItem> WithItems(const Ref<BRUnitInfo>& hero, std::int32_t level)
{
    const auto resolved = hero.As<BRUnitInfoAndItem>();
    if (!resolved)
        return BRUnitInfoAndItem::CreateUnitInfo(hero, level);
    if (level < 1)
        return resolved;
    const auto copy = Ref<BRUnitInfoAndItem>::Of(*resolved);
    copy->Level = level;
    return copy;
}

} // namespace

double GetTotalPower(const Ref<BRUnitInfo>& hero, const PowerTerms& terms)
{
    const auto equipped = WithItems(hero, terms.level.value_or(OwnLevel));
    return terms.roleStats ? Power(equipped, *terms.roleStats) : Power(equipped, BMUserInfo::GetLocalUserUnitAwakenRoleStat());
}

double GetLocalUserTotalPower(std::int32_t partyType)
{
    const bool tagArena = TagArenaTeams::Include(static_cast<PartyType>(partyType));
    return GetTotalPower(BMUserInfo::GetPartyUnitInfo(partyType),
                         {.level = tagArena ? BMEvent::CheckTagArenaMaxLevel5022() : std::nullopt});
}

} // namespace BMUnit
