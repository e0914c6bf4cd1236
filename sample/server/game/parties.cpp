/*
 * Stores changed party slots and keeps the saved parties sound: heroes stand only where the mode
 * allows, belong to the player, and none stands twice. MergeParty checks and writes slot by slot,
 * then reads the whole party back, so its rules also cover slots that the request left alone. The
 * merges before a battle build on it with rules for one dungeon or several teams. The rest copies
 * teams out for others to meet, and fills those of made accounts.
 */
#include "sample/server/game/parties.h"

#include "base/enums/battle/e_unit_position.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/heroes/total_power.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/dungeons.h"
#include "widgets/team/party_map.h"

namespace Server {

namespace {

// These two stand in UnitUID in place of a hero's own UID, and pass the ownership check without a
// lookup.
constexpr std::int64_t Empty = ToInt(BRUnitInfo::ETYPE::NONE);
constexpr std::int64_t Supplied = ToInt(BRUnitInfo::ETYPE::TEMP);
constexpr std::int32_t SlotLimitBroken = -9013;
// Has to agree with the number of heroes that SetTeam takes from the front of a list.
constexpr std::size_t TeamSize = 4;

// Where a hero may stand. The stages of some modes say how many do, which those check as a battle starts.
std::span<const EUnitPosition> PlacesOf(std::int32_t partyType)
{
    const auto type = static_cast<PartyType>(partyType);
    // The range takes in every value between the two names, so a new PartyType placed there gets
    // these positions too.
    const bool isSizedByStage =
        type == PartyType::OrdealTower || (type >= PartyType::BossDungeon1 && type <= PartyType::OrdealTower5);
    return PositionsOf(isSizedByStage ? ToInt(PartyType::WorldArena) : partyType);
}

void RequireSound(const BRPartyInfo& slot, std::int32_t partyType)
{
    const auto position = static_cast<EUnitPosition>(slot.SlotIndex);
    Require(slot.SlotType == partyType);
    // The cast accepts any number, so the position is looked for among the real ones; negative
    // ones are refused even if named.
    Require(slot.SlotIndex >= 0 && std::ranges::count(EnumValues<EUnitPosition>(), position) > 0);
    // An empty slot may name a place that the mode doesn't use.
    Require(slot.UnitUID == Empty || std::ranges::count(PlacesOf(partyType), position) > 0);
    Require(slot.UnitUID == Empty || slot.UnitUID == Supplied || BMUserInfo::GetUnitInfo(slot.UnitUID), NotOwned);
}

// IDs name the hero and not the owned copy, so two copies with different UIDs still count as the
// same one.
std::vector<std::int32_t> HeroIDsOf(std::int32_t partyType)
{
    std::vector<std::int32_t> ids;
    for (const auto& hero : BMUserInfo::GetPartyUnitInfo(partyType))
        if (hero)
            ids.push_back(hero->ID);
    return ids;
}

} // namespace

PartySlots MergeParty(std::int32_t partyType, const PartySlots& changed)
{
    Require(std::ranges::count(EnumValues<PartyType>(), static_cast<PartyType>(partyType)) > 0);
    std::vector<std::int32_t> positions;
    for (const auto& slot : changed) {
        RequireSound(*Require(slot), partyType);
        positions.push_back(slot->SlotIndex);
        // A clone is stored because the request's own slots go back in the reply.
        BMUserInfo::AddParty(slot.Clone(), /*update=*/false);
    }
    // Two changes to one position would leave the result to their order.
    RequireDistinct(positions);

    // If hero 7 is saved in position 1 and the request only puts him in position 2, he stands
    // twice and is refused; position 1 must be changed along with it.
    const auto ids = HeroIDsOf(partyType);
    Require(std::set(ids.begin(), ids.end()).size() == ids.size(), BMError::Error_ChangePartyDuplicateUnit);
    return changed;
}

PartySlots MergePartyFor(std::int32_t dungeonID, std::int32_t partyType, const PartySlots& changed)
{
    MergeParty(partyType, changed);
    // Who has no hero yet fights with those that the tutorial lends.
    Require(!HeroIDsOf(partyType).empty() || BMUserInfo::GetUnitList().empty());
    // Goes through all saved slots, changed or not, since the limits belong to this dungeon and
    // the party may have been saved for another.
    for (const auto& slot : BMUserInfo::GetPartyInfo(partyType))
        if (const auto hero = BMUserInfo::GetUnitAndItemInfo(slot->UnitUID))
            Require(!BMContents::CheckLimitSlot(dungeonID, slot->SlotIndex, hero).rejected, SlotLimitBroken);
    return changed;
}

PartySlots MergeParties(const std::vector<std::int32_t>& partyTypes, const PartySlots& changed, BMError whenEmpty)
{
    std::size_t merged = 0;
    std::vector<std::int32_t> heroIDs;
    for (const std::int32_t party : partyTypes) {
        merged +=
            MergeParty(party, Filtered(changed, [party](const BRPartyInfo& slot) { return slot.SlotType == party; })).size();
        const auto team = BMUserInfo::GetPartyUnitInfo(party);
        Require(!team.empty(), whenEmpty);
        // HeroIDsOf skips a null entry, but here it refuses the request.
        for (const auto& hero : team)
            heroIDs.push_back(Require(hero, NotOwned)->ID);
    }
    // A slot of a party that isn't listed is never merged: with 5 changes of which 4 fit, the sum
    // is 4 and the request is refused.
    Require(merged == changed.size());
    Require(std::set(heroIDs.begin(), heroIDs.end()).size() == heroIDs.size(), BMError::Error_DuplicateHeroExtiatParties);
    return changed;
}

// Slots and heroes are added in pairs, so the same index in both lists means the same place.
Teams TeamsIn(const std::vector<std::int32_t>& partyTypes)
{
    Teams teams;
    for (const std::int32_t party : partyTypes)
        for (const auto& slot : BMUserInfo::GetPartyInfo(party))
            if (const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID)) {
                teams.slots.push_back(slot);
                teams.heroes.push_back(hero.Clone());
            }
    return teams;
}

void SetStrongestTeams(const std::vector<std::int32_t>& partyTypes)
{
    auto heroes = BMUserInfo::GetUnitList();
    // The minus sign puts the strongest first.
    SortBy(heroes, [](const Ref<BRUnitInfo>& hero) { return -BMUnit::GetTotalPower(hero); });
    for (const std::int32_t party : partyTypes) {
        SetTeam(party, heroes);
        // Ten heroes fill three parties with 4, 4 and 2; the minimum keeps the erase within the
        // list.
        heroes.erase(heroes.begin(), heroes.begin() + static_cast<std::ptrdiff_t>(std::min(heroes.size(), TeamSize)));
    }
}

// For the skill switches of a party as it stands. Only the boss dungeons' teams are also set by it; all others have a request of
// their own, which knows when and at what price they may change.
HANDLER(ChangeParty, std::int32_t partyType, PartySlots changed)
{
    const auto type = static_cast<PartyType>(partyType);
    if (type < PartyType::BossDungeon1 || type > PartyType::BossDungeon5)
        for (const auto& slot : changed) {
            const auto stored = State().UserUnitPartyInfo.Get(Type3Key::GetKey(*Require(slot)));
            // The hero must be the one already saved there, so only the slot's other fields can
            // change; a slot never saved is refused.
            Require(stored && stored->UnitUID == slot->UnitUID);
        }
    Reply(MergeParty(partyType, changed));
}

} // namespace Server
