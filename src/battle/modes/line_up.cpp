/*
 * Turns party slots into units one by one, keeping the order of the slots and skipping those that
 * can't be placed.
 */
#include "battle/modes/line_up.h"

#include "base/play_unit_info.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/records/br_unit_info_and_item.h"

std::vector<PlayUnitInfo> LineUp(const std::vector<Ref<BRPartyInfo>>& slots, const std::vector<Ref<BRUnitInfo>>& heroes,
                                 UnitTeam team)
{
    std::vector<PlayUnitInfo> units;
    for (const auto& slot : slots) {
        // The commander's index is itself excluded, and EBack_5 is the last one accepted. Testing
        // the raw number first means that the cast below only sees values within the range.
        if (slot->SlotIndex <= ToInt(EUnitPosition::ECommander) || slot->SlotIndex > ToInt(EUnitPosition::EBack_5))
            continue;
        const auto position = static_cast<EUnitPosition>(slot->SlotIndex);
        const auto hero = BRUnitInfoAndItem::CreateUnitInfo(FindBy(heroes, &BRUnitInfo::UID, slot->UnitUID));
        // When two slots claim one position, the first that yielded a unit keeps it.
        if (!hero || std::ranges::count(units, position, &PlayUnitInfo::pos) > 0)
            continue;
        hero->skillOnOff = slot->SkillOnOff;
        units.push_back({.team = team, .pos = position, .unitInfo = hero});
    }
    return units;
}
