/*
 * Remembers which heroes gave way to a dungeon's limits and puts them back when a party is next
 * opened. DisplacedHeroes holds, for each such place, the slot as it was and, once the player has
 * settled the place, the UID sent for it. KeepDisplaced writes these entries; Restored reads them.
 */
#include "widgets/team/own_party.h"

#include "base/record_lists.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/possessions/displaced_heroes.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/dungeons/dungeon_data.h"

using BMUserInfo::DisplacedHeroes;

namespace {

// None where nobody gave way, or where the player has put somebody since.
Ref<BRPartyInfo> SlotBefore(const BRPartyInfo& saved)
{
    const auto displaced = DisplacedHeroes().Find(Type3Key::GetKey(saved));
    // An entry without a settled UID matches no saved hero, so it stays in force until a start
    // settles the place.
    return displaced && displaced->settled != saved.UnitUID ? displaced->slot : nullptr;
}

Rows<SlotLimitInfo> LimitsOf(const DungeonData& dungeon)
{
    return BMContents::GetSlotLimitInfo(dungeon.SlotLimitID());
}

// -1 for nobody.
std::int32_t HeroIn(const BRPartyInfo& slot)
{
    const auto hero = BMUserInfo::GetUnitInfo(slot.UnitUID);
    return hero ? hero->ID : -1;
}

// The place, unless its hero may stay there, or the hero in it: one whom the dungeon lends elsewhere leaves his own place.
bool Takes(const Rows<SlotLimitInfo>& limits, const BRPartyInfo& slot)
{
    return std::ranges::any_of(limits, [&, hero = BMUserInfo::GetUnitAndItemInfo(slot.UnitUID)](const auto& rule) {
        const auto verdict = BMContents::CheckLimitSlot(rule, rule->SlotID, hero);
        const auto& lent = verdict.baseUnit;
        // If the dungeon lends hero 12 for place 2 and the player's own 12 stands in place 4, both
        // places count as taken.
        return rule->SlotID == slot.SlotIndex ? lent || verdict.rejected : lent && lent->ID == HeroIn(slot);
    });
}

// Whether the hero of that place has moved to one that the dungeon limits.
bool HelpsOut(const Rows<SlotLimitInfo>& limits, const BRPartyInfo& slot, const PartySlots& sent)
{
    // Empty places are left out first, since they would all match one another by UID.
    return slot.UnitUID != NoHeroUID && std::ranges::any_of(limits, [&](const auto& rule) {
               const auto there = FindBy(sent, &BRPartyInfo::SlotIndex, rule->SlotID);
               return rule->SlotID != slot.SlotIndex && there && there->UnitUID == slot.UnitUID;
           });
}

// Whom the dungeon ahead takes stays away, and so does who stands elsewhere by now.
PartySlots Restored(PartyType party, const Rows<SlotLimitInfo>& limits)
{
    const PartySlots saved = BMUserInfo::GetPartyInfo(party);
    PartySlots own;
    for (const auto& slot : saved) {
        const auto before = SlotBefore(*slot);
        const bool comesBack = before && HeroIn(*before) != -1 && !Takes(limits, *before);
        // The remembered slot is cloned, so changing the result leaves the entry as it was.
        own.push_back(comesBack ? before.Clone() : slot);
    }
    // A restored slot gives way if its hero now stands twice. With heroes 1, 2, 3 saved and 2, 3
    // remembered for the first two places, this starts from 2, 3, 3. The second place goes back to
    // 2, which makes the first a double, so the scan restarts and ends at 1, 2, 3. A reverted slot
    // isn't tested again, so the loop ends.
    for (std::size_t i = 0; i < own.size();) {
        const auto isSame = [hero = HeroIn(*own[i])](const auto& slot) { return HeroIn(*slot) == hero; };
        const bool isTwice = own[i] != saved[i] && std::ranges::count_if(own, isSame) > 1;
        if (isTwice)
            own[i] = saved[i];
        i = isTwice ? 0 : i + 1;
    }
    return own;
}

} // namespace

PartySlots OwnParty(PartyType party)
{
    // Without limits no place counts as taken.
    return Restored(party, {});
}

PartySlots OwnPartyFor(const DungeonData& dungeon)
{
    return Restored(BMUserInfo::ConvertPartyInfo(dungeon.ModeType()), LimitsOf(dungeon));
}

void KeepDisplaced(const DungeonData& dungeon, const PartySlots& sent)
{
    const auto limits = LimitsOf(dungeon);
    for (const auto& saved : BMUserInfo::GetPartyInfo(BMUserInfo::ConvertPartyInfo(dungeon.ModeType()))) {
        const auto key = Type3Key::GetKey(*saved);
        const auto before = SlotBefore(*saved);
        // The check is made on the hero who stood here before, if one is remembered, and not on
        // the one saved since.
        if (const BRPartyInfo& held = before ? *before : *saved; !Takes(limits, held) && !HelpsOut(limits, held, sent)) {
            const auto own = FindBy(sent, &BRPartyInfo::SlotIndex, saved->SlotIndex);
            if (const auto displaced = DisplacedHeroes().Find(key); displaced && own)
                *displaced = {before ? before : saved, own->UnitUID};
        } else if (!before) {
            // An entry still in force is not overwritten, so after several such dungeons in a row
            // the first displaced hero is the one that returns.
            DisplacedHeroes().Set(key, {saved, std::nullopt});
        }
    }
}
