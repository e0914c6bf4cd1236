/*
 * Turns an opponent's record into units that can fight and into a power figure. A content is first
 * converted to its party; PlacedIn then pairs that party's filled slots with the record's heroes,
 * and each query builds its answer from those pairs. Nothing is cached, so answers follow the
 * record that SetInfo last put in place.
 */
#include "data/player/records/arena_match_user.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"

namespace {

struct PlacedHero {
    Ref<BRPartyInfo> slot;
    Ref<BRUnitInfo> hero;
};

// Of the parties from the first to the last. The commander's slot holds no hero.
std::vector<PlacedHero> PlacedIn(const BRArenaMatchUser& user, PartyType first, PartyType last)
{
    std::vector<PlacedHero> placed;
    for (std::int32_t party = ToInt(first); party <= ToInt(last); ++party)
        for (const auto& slot : user.vceUnitPartyInfo) {
            // A commander's slot is dropped here, so asking for the ECommander position further
            // down yields none.
            if (slot->SlotType != party || slot->SlotIndex == ToInt(EUnitPosition::ECommander))
                continue;
            // A slot whose uid matches no hero in the record is skipped, so the result can be
            // shorter than the party.
            if (const auto hero = FindBy(user.vecUnitInfo, &BRUnitInfo::UID, slot->UnitUID))
                placed.push_back({slot, hero});
        }
    return placed;
}

} // namespace

void ArenaMatchUser::SetInfo(const BRArenaMatchUser& info)
{
    // The base assignment overwrites every field of the record, so the group is put aside first
    // and restored after it.
    const std::int32_t group = UserMatchGroup;
    BRArenaMatchUser::operator=(info);
    UserMatchGroup = group;
}

std::vector<PlayUnitInfo> ArenaMatchUser::GetPartyUnitInfo(std::int32_t partyType) const
{
    const auto party = static_cast<PartyType>(partyType);
    // Without an event level, -1 is passed on below, and CreateUnitInfo replaces the hero's own
    // level only from 1 upwards.
    const auto eventLevel = TagArenaTeams::Include(party) ? BMEvent::CheckTagArenaMaxLevel5022() : std::nullopt;

    std::vector<PlayUnitInfo> units;
    for (const auto& [slot, hero] : PlacedIn(*this, party, party))
        if (const auto unit = BRUnitInfoAndItem::CreateUnitInfo(hero, eventLevel.value_or(-1))) {
            unit->skillOnOff = slot->SkillOnOff;
            units.push_back({.pos = static_cast<EUnitPosition>(slot->SlotIndex), .unitInfo = unit});
        }
    return units;
}

std::vector<PlayUnitInfo> ArenaMatchUser::GetPartyUnitInfo(ContentsType content) const
{
    return GetPartyUnitInfo(ToInt(BMUserInfo::ConvertPartyInfo(content)));
}

Ref<BRUnitInfoAndItem> ArenaMatchUser::GetPartyUnitInfo(ContentsType content, EUnitPosition position) const
{
    const PartyType party = BMUserInfo::ConvertPartyInfo(content);
    for (const auto& [slot, hero] : PlacedIn(*this, party, party))
        if (slot->SlotIndex == ToInt(position))
            return BRUnitInfoAndItem::CreateUnitInfo(hero);
    return nullptr;
}

std::int32_t ArenaMatchUser::GetTotalPower(ContentsType content) const
{
    const PartyType party = BMUserInfo::ConvertPartyInfo(content);
    // The three defence teams go into one list, so the power is cut to an integer once and not
    // once per team.
    const auto placed = content == ContentsType::TagArenaDefense
                            ? PlacedIn(*this, PartyType::TagArenaDefense1, PartyType::TagArenaDefense3)
                            : PlacedIn(*this, party, party);
    std::vector<Ref<BRUnitInfo>> heroes;
    for (const auto& entry : placed)
        heroes.push_back(entry.hero);
    return Truncate(BMUnit::GetTotalPower(heroes));
}
