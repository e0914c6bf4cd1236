/*
 * Works out which parties make up a tag arena side, how strong they are together and at what level
 * a hero fights. A side is named by its first party, and OfRound derives the others from it.
 */
#include "data/rules/arenas/tag_arena_teams.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/parties.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"

namespace TagArenaTeams {

PartyType OfRound(PartyType first, std::int32_t round)
{
    // This relies on a side's parties having consecutive enum values: TagArenaAttack1 with round 2
    // gives TagArenaAttack3.
    return static_cast<PartyType>(ToInt(first) + round);
}

PartyType Attackers()
{
    return BMUserInfo::CheckEmptyParty(PartyType::TagArenaAttack1) ? PartyType::TagArenaDefense1 : PartyType::TagArenaAttack1;
}

std::int32_t PowerOf(PartyType first, std::int32_t teams)
{
    // The sum is kept in 64 bits, so that adding large powers cannot overflow before the result is
    // narrowed to 32.
    std::int64_t power = 0;
    for (std::int32_t round = 0; round < teams; ++round)
        power += Truncate(BMUnit::GetLocalUserTotalPower(ToInt(OfRound(first, round))));
    return Saturate32(power);
}

Ref<BRUnitInfo> AtEventLevel(const Ref<BRUnitInfo>& hero)
{
    const std::int32_t level = BMEvent::CheckTagArenaMaxLevel5022().value_or(0);
    if (!hero || level <= 0)
        return hero;
    // The level is set on a copy, so the player's own hero keeps his. The copy is given the same
    // UID, so that it can still be matched to him.
    const auto copy = hero->CopyInfo();
    copy->UID = hero->UID;
    copy->Level = level;
    return copy;
}

} // namespace TagArenaTeams
